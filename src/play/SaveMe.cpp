/*
 * Compares the share left with limits from the settings, each raised by the same bonus. The first
 * limit that holds names the reason, so their order matters. After too many dismissals only the
 * plain percentage limit is left.
 */
#include "play/SaveMe.h"

#include <algorithm>

#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "play/LevelStats.h"

static bool CanPay()
{
	const DataManager &data = *DataManager::Instance();
	const InGameItem *saveMe = data.GetInGameItem(InGameItemKeys::GetSaveMeKey());
	if(!saveMe)
		return false;
	const InGameItemCost &cost = saveMe->settings()->cost;
	// A price in another coin counts as one that cannot be paid.
	return cost.coinType == CoinType::Hard && data.userData().hardCoin() >= cost.cost;
}

SaveMeOfferReason SaveMe::ShouldOffer(float leftPercent, const StageStats &stage, float playTime)
{
	using enum SaveMeOfferReason;
	const auto rules = DataManager::Instance()->saveMeSettings();
	if(!rules->isEnabled)
		return NoOffered;
	const int dismissed = DataManager::Instance()->userData().saveMeOfferDismissCountAfterLastUse();
	// A cap of 0 or less never applies.
	if(rules->capDismissCount > 0 && dismissed >= rules->capDismissCount)
		return leftPercent <= rules->maxLeftPercentageToOffer ? Percentage : NoOffered;

	const bool isHitOften = stage.hits >= rules->minFailByCollideCountToModifyPercentage;
	// The larger one counts, not the sum: .05 and .1 raise the limits by .1.
	const float more = std::max(
		CanPay() ? rules->hasEnoughCoinModifier : 0.f, isHitOften ? rules->levelFailByCollideCountModifier : 0.f);
	if(leftPercent <= rules->maxLeftPercentageToOffer + more)
		return Percentage;
	if(stage.boostersUsed.Total() > 0 && leftPercent <= rules->maxLeftPercentageToOfferIfBoosterUsed + more)
		return BoosterUsed;
	const bool isLongEnough = std::ranges::any_of(rules->timeLimits, [&](const SaveMeSettings::TimeLimit &limit) {
		return playTime > limit.minTime && leftPercent <= limit.maxLeftPercentage + more;
	});
	return isLongEnough ? LevelTime : NoOffered;
}
