/*
 * Keeps the display of lives up to date and runs the two ways to get more. Data events lead to
 * OnCountChanged, which refreshes count, price and free state and then calls UpdateContent for the
 * subclass; Update only writes the countdown. Init must set the item first, as both work from its
 * key. A refill goes through Request, Delivery and OnPurchased, while a video gives its life in
 * the callback of the ad. SetPurchasing marks the time in which either is under way.
 */
#include "ui/popups/EnergyBuyBasePopupContent.h"

#include <algorithm>
#include <cstdio>

#include "core/EventManager.h"
#include "core/Localization.h"
#include "core/MainTimer.h"
#include "core/Timer.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "engine/base/Random.h"
#include "online/AchievementManager.h"
#include "services/AnalyticsManager.h"
#include "stagecraft/SoundManager.h"
#include "ui/popups/ItemBuyInfoPopupContent.h"

namespace {

// The good that a paid refill is until its lives are there.
constexpr const char *REFILL = "EnergyRefill";

// Raises the lives to the size of the refill but never lowers them: with 7 lives and a refill of
// 5, the count asked for stays 7. The coins are reported as spent only if the change comes out
// above zero.
void FillEnergy()
{
	DataManager &data = *DataManager::Instance();
	InGameItem &energy = *data.userData().energyItem();
	const InGameItemCost &cost = energy.settings()->cost;
	GSManager::Instance()->EnergyRefillUsed();
	if(data.ChangeInGameItemCount(energy, std::max(energy.count(), cost.itemCount), true) > 0)
		AnalyticsManager::LoseResource(AnalyticsManager::ResourceCurrency::HardCoin, cost.cost,
			AnalyticsManager::ResourceItemType::Energy, "Refill");
}

// Counts the video as watched even if no life could be added. Analytics hears of a gain only when
// there was one.
void GiveLifeForVideo()
{
	DataManager &data = *DataManager::Instance();
	UserData &user = data.userData();
	InGameItem &energy = *user.energyItem();
	user.IncreaseEnergyRefillVideoShowCount(false);
	const int gain = data.ChangeInGameItemCount(energy, energy.count() + 1, false);
	user.Save();
	if(gain > 0)
		AnalyticsManager::GainResource(
			AnalyticsManager::ResourceCurrency::Energy, gain, AnalyticsManager::ResourceItemType::Reward, "VideoAd");
}

}

void EnergyBuyBasePopupContent::Describe(Description<EnergyBuyBasePopupContent> &d)
{
	d.Base<CoinPurchaseContent>();
	d.Field("descLabel", &EnergyBuyBasePopupContent::descLabel);
	d.Field("refillButton", &EnergyBuyBasePopupContent::refillButton);
	d.Field("energyCountLabel", &EnergyBuyBasePopupContent::energyCountLabel);
	d.Field("timeCounterLabel", &EnergyBuyBasePopupContent::timeCounterLabel);
	d.Field("infinitySymbol", &EnergyBuyBasePopupContent::infinitySymbol);
	d.Field("animator", &EnergyBuyBasePopupContent::animator);
}

// The order matters: until SetItem has given the item key, OnCountChanged returns without doing
// anything. The calls at the end fill the labels at once instead of waiting for the first event or
// frame.
void EnergyBuyBasePopupContent::Init(
	const std::string &title, const std::string &aRefererInfo, const std::string &analyticsName, bool useSpecialCost)
{
	refererInfo = aRefererInfo;
	popupNameForAnalytics = analyticsName;
	popup().SetTitleText(title);
	SetItem(InGameItemKeys::GetEnergyKey(), useSpecialCost);
	OnCountChanged();
	Update();
}

// An event may come before Init has set the item; the check for an empty key in OnCountChanged
// covers that.
void EnergyBuyBasePopupContent::Enabled()
{
	CoinPurchaseContent::Enabled();
	Listen(EventManager::OnInGameItemChanged, [this](InGameItem *changed) {
		if(changed == DataManager::Instance()->userData().energyItem())
			OnCountChanged();
	});
	Listen(EventManager::OnUserChanged, [this](auto &&...) { OnCountChanged(); });
	Listen(EventManager::OnVGoodsChanged, [this](const std::vector<std::string> &) { OnCountChanged(); });
	Listen(EventManager::OnGameSettingsChanged, &EnergyBuyBasePopupContent::OnCountChanged);
	Listen(AdManager::OnRewardedVideoReady, &EnergyBuyBasePopupContent::OnCountChanged);
}

int EnergyBuyBasePopupContent::energyCount() const
{
	return DataManager::Instance()->userData().energyItem()->count();
}

// The limit is where the automatic filling stops, not the maxAmount that the label shows. With
// limits of 5 and 8, a player with 5 lives reads 5/8 and still counts as full.
bool EnergyBuyBasePopupContent::IsFull() const
{
	return energyCount() >= item()->settings()->timeCost.maxAutoFillCount;
}

bool EnergyBuyBasePopupContent::hasInfiniteEnergy() const
{
	return DataManager::Instance()->userData().hasInfiniteEnergy();
}

void EnergyBuyBasePopupContent::OnCountChanged()
{
	if(itemKey().empty())
		return;
	// shownCount starts at -1, so the first display is silent. After that only a rise is
	// celebrated: from 3 to 4 plays the effect, from 4 to 3 does not.
	if(shownCount >= 0 && energyCount() > shownCount) {
		animator->SetTrigger("EnergyCountChanged");
		if(SoundManager *sounds = SoundManager::Instance())
			sounds->Play("Energy Refill");
	}
	shownCount = energyCount();
	infinitySymbol->SetActive(hasInfiniteEnergy());
	energyCountLabel->SetText(hasInfiniteEnergy() ? ""
												  : std::to_string(shownCount) + "<#ff9572>/</color>" +
														std::to_string(item()->settings()->maxAmount));
	// A refill that was paid for but never arrived is still his.
	if(!isPurchasing())
		SetFree(DataManager::Instance()->userData().GetVGoodCount(REFILL) > 0);
	// Price and layout come after the free state is settled. UpdateContent is last, so that an
	// override works with the new count and may change what was set here.
	refillButton->SetPrice(cost().cost, cost().coinType);
	UpdateContent();
}

void EnergyBuyBasePopupContent::UpdateContent()
{
}

void EnergyBuyBasePopupContent::Update()
{
	const auto timer = MainTimer::Instance()->GetTimer(itemKey());
	// There may be no timer for the item, so the pointer is tested before anything is asked of it.
	const bool isRunning = timer && timer->isRunning() && !hasInfiniteEnergy() && !IsFull();
	if(!isRunning)
		return timeCounterLabel->SetText("");
	const Utils::HoursMinutesSeconds left = timer->GetTime();
	char minutes[16], seconds[16];
	// Hours are folded into the minutes, as the text has only two places: 1 hour, 5 minutes and 9
	// seconds become 65 and 09.
	std::snprintf(minutes, sizeof minutes, "%02d", left.hours * 60 + left.minutes);
	std::snprintf(seconds, sizeof seconds, "%02d", left.seconds);
	timeCounterLabel->SetText(Localization::Get("LIFE/MORE_IN_XX_YY", std::string(minutes), std::string(seconds)));
}

bool EnergyBuyBasePopupContent::Request(const InGameItemCost &cost, Answer success, Answer failure)
{
	return GSManager::Instance()->BuyEnergyRefillWithHardCoins(cost.cost, std::move(success), std::move(failure));
}

// A free function that holds no reference to this popup, so the lives can be filled even if the
// popup is gone by then.
std::function<void()> EnergyBuyBasePopupContent::Delivery() const
{
	return FillEnergy;
}

void EnergyBuyBasePopupContent::OnPurchased(const InGameItemCost &, Popup *infoPopup)
{
	// Without an info popup there is no receipt to fill. With one, its content has to be an
	// ItemBuyInfoPopupContent, because the cast does not check it.
	if(infoPopup)
		static_cast<ItemBuyInfoPopupContent *>(infoPopup->content())
			->AddItem(Localization::Translate("LIFE/FULL_CHARGE"), "EnergyNew Item Icon", {IconBadgeType::Ok, 1}, true);
	SetPurchasing(false);
}

// With showRandom each call rolls anew, so two calls can disagree; whoever needs a steady answer
// must keep the first one. At a chance of .3 a roll of .2 passes and .5 does not, and a chance of
// zero or less never passes. The watch limit is exclusive: with a limit of 3, counts 0 to 2 still
// allow a video.
bool EnergyBuyBasePopupContent::IsAvailableEnergyRefillVideo(bool showRandom) const
{
	const DataManager &data = *DataManager::Instance();
	const auto settings = data.energySettings();
	const float chance = settings->refillVideoOfferAppearChance;
	if(showRandom && (chance <= 0.f || Random::Range(0.f, 1.f) > chance))
		return false;
	return AdManager::IsRewardedVideoReady(AdManager::RewardedVideoLocation::EnergyRefill) &&
		   data.userData().energyRefillVideoShowCount() < settings->refillVideoMaxWatchCount;
}

void EnergyBuyBasePopupContent::ShowEnergyRefillVideo()
{
	const std::string head = "Reward:" + popupNameForAnalytics + ":WatchVideo:";
	// Set before the ad is asked for, so that a callback which comes at once is not overwritten
	// afterwards.
	SetPurchasing(true);
	const bool isShown = AdManager::ShowRewardedVideo(AdManager::RewardedVideoLocation::EnergyRefill,
		[self = Ref(this), head](AdManager::RewardedVideoStatus status) {
			// Only a video watched to its end earns the life. It is given whether or not the popup
			// still exists; self is tested just for the popup's own state.
			if(status == AdManager::RewardedVideoStatus::Finished) {
				GiveLifeForVideo();
				AchievementManager::ReportAchievement(Achievement::ENERGIZER);
				AnalyticsManager::LogEvent(head + "Complete");
			}
			if(self)
				self->SetPurchasing(false);
		});
	// If no ad was shown, the purchasing state is taken back here instead of by the callback.
	if(isShown)
		AnalyticsManager::LogEvent(head + "Start");
	else
		SetPurchasing(false);
}

void EnergyBuyBasePopupContent::Log(const std::string &event) const
{
	// The name given to Init picks the branch: Energy logs as Refill, every other name as
	// OutOfEnergy. The brackets below make kind and event a string first, since two bare char
	// pointers cannot be added.
	const char *kind = popupNameForAnalytics == "Energy" ? "Refill:" : "OutOfEnergy:";
	AnalyticsManager::LogEvent("Purchase:Energy:" + (kind + event) + ":" + refererInfo);
}
