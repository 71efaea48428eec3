/*
 * Offers to save a stage that is about to fail, for coins, for free or for a video, and hands the
 * outcome to the level. Init decides once whether the offer is free and whether the video button
 * appears, then reports the offer. Purchase and video both leave UseSaveMe to be called on
 * closing, a refusal leaves LevelFailedBySaveMeHelperPopup. Refusals and the time of the last
 * purchase are kept in UserData, where IsFree finds them for the next offer.
 */
#include "ui/popups/SaveMeContent.h"

#include "data/Booster.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "engine/base/Random.h"
#include "online/AdManager.h"
#include "services/AnalyticsManager.h"

using AdManager::RewardedVideoLocation;

namespace {

// Beside each other, video and price stand here. The price takes more room.
constexpr float VIDEO_X = -1.55f, PRICE_X = 1.2f;

// By SaveMeOfferReason.
constexpr const char *TITLES[] = {"", "GAME_HELPER/SAVE_ME/SO_CLOSE", "GAME_HELPER/SAVE_ME/TITLE_BOOSTER_USED",
	"GAME_HELPER/SAVE_ME/TITLE_LEVEL_TIME"};

void LogVideo(const std::string &event)
{
	AnalyticsManager::LogEvent("Reward:SaveMe:WatchVideo:" + event);
}

}

void SaveMeContent::Describe(Description<SaveMeContent> &d)
{
	d.Base<GameHelperContent>();
	d.Field("rewardVideoButton", &SaveMeContent::rewardVideoButton);
	d.Field("imageRenderer", &SaveMeContent::imageRenderer);
}

bool SaveMeContent::IsFree()
{
	DataManager &data = *DataManager::Instance();
	const UserData &user = data.userData();
	const BoosterSettings settings = Booster::Settings();
	// OnItemPurchaseDismissed raises this count, and OnItemSuccesfulyPurchased sets it back to 0.
	const int dismissed = user.saveMeOfferDismissCountAfterLastUse();
	// One that was paid for and never used is still his.
	const InGameItem *owned = data.GetInGameItem(InGameItemKeys::GetSaveMeKey());
	// With a limit of 3, the third refusal makes the next offer free. The test for more than 0
	// keeps a limit of 0 from doing so before anything was refused.
	return (owned && owned->count() > 0) || (user.saveMeLastPurchaseTime() == 0 && settings.saveMeFistTimeIsFree) ||
		   (dismissed > 0 && dismissed >= settings.saveMeFreeOfferDismissCount);
}

bool SaveMeContent::ShouldShowRewardVideoButton(float leftPercent, int saveMeCount)
{
	const DataManager &data = *DataManager::Instance();
	const auto settings = data.saveMeSettings();
	// A cap below 1 is no limit: cap 0 stops nothing, cap 2 stops the video from a count of 2 on.
	const auto isReached = [](int count, int cap) { return cap >= 1 && count >= cap; };
	if(!AdManager::IsRewardedVideoReady(RewardedVideoLocation::SaveMe) ||
		leftPercent < settings->rewardedVideoMinNeededPercentageToShow ||
		isReached(data.userData().saveMeRewardVideoLastDayShowCount(), settings->rewardedVideoDailyCap) ||
		isReached(saveMeCount, settings->rewardedVideofailBeforeLevelCap))
		return false;
	const float chance = settings->rewardedVideoOfferAppearChance;
	// A chance of 0 is ruled out first, since a draw of exactly 0 would pass the comparison.
	return chance > 0.f && Random::Range(0.f, 1.f) <= chance;
}

void SaveMeContent::Init(PlayedLevel &level, SaveMeOfferReason reason)
{
	const StageProgress progress = level.Progress();
	// Report needs the reason, and below it is the index into TITLES, so a new reason needs an
	// entry there.
	offerReason = reason;
	GameHelperContent::Init(level, {.itemKey = InGameItemKeys::GetSaveMeKey(),
									   .title = TITLES[int(reason)],
									   .purchaseButtonText = "GAME_HELPER/SAVE_ME/NAME",
									   .skipButtonText = "BUTTON/SKIP",
									   .isFree = IsFree(),
									   .showTargetPercentBar = true});
	imageRenderer->SetSprite(level.levelMode() == LevelMode::Ninja ? "Save Me Ninja" : "Save Me Master");
	// With a cost of 0 a video could save the player nothing, and the chance is not even drawn.
	isRewardedVideoActive = cost().cost > 0 && ShouldShowRewardVideoButton(progress.leftPercent, progress.saveMeCount);
	rewardVideoButton->Owner().SetActive(isRewardedVideoActive);
	// Has to follow the choice about the video, which is part of the report. The empty result
	// stands for the offer itself.
	Report("");
	if(!isRewardedVideoActive) {
		// When a video is ready but a cap or chance held the button back, nothing is logged.
		if(!AdManager::IsRewardedVideoReady(RewardedVideoLocation::SaveMe))
			LogVideo("VideoNotReady");
		return;
	}
	// The purchase button leaves its place only when it has to share the row.
	const vec3 place = purchaseButton->Owner().Position();
	purchaseButton->Owner().SetPosition({PRICE_X, place.y, place.z});
	rewardVideoButton->Owner().SetPosition({VIDEO_X, place.y, place.z});
	LogVideo("ButtonAppear");
}

void SaveMeContent::Report(const std::string &result) const
{
	const StageProgress progress = gameController->Progress();
	// Both reports take these facts in this order; the result only adds one more at the end.
	const auto facts = std::tuple(std::string(NameOf(offerReason)), progress.leftPercent,
		DataManager::Instance()->userData().hardCoin() >= cost().cost, cost().cost, isRewardedVideoActive,
		progress.hits, progress.playTime, std::string(NameOf(gameController->levelMode())), gameController->level());
	if(result.empty())
		std::apply(GSManager::SaveMeOfferShow, facts);
	else
		std::apply(GSManager::SaveMeOfferResult, std::tuple_cat(facts, std::tuple(result)));
}

void SaveMeContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "PlayRewardedVideo")
		ShowRewardedVideo();
	else
		GameHelperContent::On_ButtonUp(button);
}

void SaveMeContent::ShowRewardedVideo()
{
	// A video that is not finished or cannot be shown sets this back to false.
	SetPurchasing(true);
	// The popup may be gone when the video ends, so the callback holds a Ref it can test. The end
	// is logged even then.
	const bool isShown = AdManager::ShowRewardedVideo(
		RewardedVideoLocation::SaveMe, [self = Ref(this)](AdManager::RewardedVideoStatus status) {
			const bool isFinished = status == AdManager::RewardedVideoStatus::Finished;
			LogVideo(isFinished ? "Complete" : "NotComplete");
			if(!self)
				return;
			if(isFinished)
				self->OnRewardedVideoDidFinish();
			else
				self->SetPurchasing(false);
		});
	if(isShown) {
		LogVideo("Start");
		Report("adWatch");
	} else
		SetPurchasing(false);
}

void SaveMeContent::OnRewardedVideoDidFinish()
{
	// Unlike a purchase, a video leaves the count of refusals and the time of the last purchase as
	// they are.
	DataManager::Instance()->userData().IncreaseSaveMeRewardVideoShowCount(true);
	AnalyticsManager::GainResource(
		AnalyticsManager::ResourceCurrency::SaveMe, 1, AnalyticsManager::ResourceItemType::Reward, "VideoAd");
	CallWhenClosed(&PlayedLevel::UseSaveMe);
	ClosePopup();
}

bool SaveMeContent::Request(const InGameItemCost &cost, Answer success, Answer failure)
{
	return GSManager::Instance()->BuySaveMeWithHardCoins(cost.cost, std::move(success), std::move(failure));
}

void SaveMeContent::OnItemSuccesfulyPurchased()
{
	Report("bought");
	CallWhenClosed(&PlayedLevel::UseSaveMe);
	UserData &user = DataManager::Instance()->userData();
	user.SaveMeOfferDismissCountAfterLastUse(0, false);
	user.SaveMeLastPurchaseTime(Utils::GetGMTInSeconds(), true);
}

void SaveMeContent::OnItemPurchaseDismissed()
{
	Report("reject");
	CallWhenClosed(&PlayedLevel::LevelFailedBySaveMeHelperPopup);
	UserData &user = DataManager::Instance()->userData();
	user.SaveMeOfferDismissCountAfterLastUse(user.saveMeOfferDismissCountAfterLastUse() + 1, true);
}
