/*
 * Joins each kind of popup to its name and its content class. Most functions pass the name and the
 * content's arguments on to PopupController::Create and return what it gives, so the caller
 * decides when to show the popup. Popups without arguments of their own go by name alone. The
 * exceptions do more: the level popups also get a strip with friends' scores, and HasEnergyFor
 * shows its popup itself.
 */
#include "ui/popups/PopupManager.h"

#include "data/Booster.h"
#include "data/DataManager.h"
#include "engine/scene/Template.h"
#include "online/GSManager.h"
#include "ui/PopupController.h"
#include "ui/popups/AchievementsContent.h"
#include "ui/popups/AppUpdatePopupContent.h"
#include "ui/popups/BoosterBuyPopupContent.h"
#include "ui/popups/BoosterUnlockPopupContent.h"
#include "ui/popups/BossBoosterHelperPopupContent.h"
#include "ui/popups/BossBoosterPopupContent.h"
#include "ui/popups/CollectRewardContent.h"
#include "ui/popups/DailyChallengeContent.h"
#include "ui/popups/EnergyBuyBigPopupContent.h"
#include "ui/popups/EnergyBuyPopupContent.h"
#include "ui/popups/ExtraSlashBuyContent.h"
#include "ui/popups/ExtraSwordBuyContent.h"
#include "ui/popups/FacebookConnectContent.h"
#include "ui/popups/FriendInviteContent.h"
#include "ui/popups/FriendInviteRewardContent.h"
#include "ui/popups/FriendListContent.h"
#include "ui/popups/LeaderboardPopup.h"
#include "ui/popups/LevelCompletePopupContent.h"
#include "ui/popups/LevelFailedContent.h"
#include "ui/popups/LevelModeContent.h"
#include "ui/popups/LevelStartPopupContent.h"
#include "ui/popups/MessagesContent.h"
#include "ui/popups/NewsContent.h"
#include "ui/popups/PausePopupContent.h"
#include "ui/popups/PracticePurchaseContent.h"
#include "ui/popups/PreboosterContent.h"
#include "ui/popups/RoadblockContent.h"
#include "ui/popups/SaveMeContent.h"
#include "ui/popups/SettingsPopupContent.h"
#include "ui/popups/SpecialOfferContent.h"
#include "ui/popups/StoreContent.h"
#include "ui/popups/TextInfoPopupContent.h"

namespace {

// A popup whose content needs nothing more.
Popup *Create(const std::string &name)
{
	// This way calls a member of the controller, so it has to ask first whether there is one.
	// Without it the caller gets null.
	PopupController *controller = PopupController::Instance();
	return controller ? controller->CreatePopup(name) : nullptr;
}

}

Popup *PopupManager::CreateLevelStartPopup(
	const std::string &levelSetName, LevelMode levelMode, int level, bool openByUser)
{
	// The arguments after the name are those of the content's Init, in the same order. This holds
	// for the other calls of this kind too, so a changed Init means a change here.
	Popup *popup =
		PopupController::Create<LevelStartPopupContent>("Level Start", levelSetName, levelMode, level, openByUser);
	// AddLeaderboardPopup takes a reference, so it may only run when there is a popup.
	if(popup)
		AddLeaderboardPopup(*popup, levelSetName, levelMode, level);
	return popup;
}

Popup *PopupManager::CreatePausePopup(PlayedLevel &level)
{
	return PopupController::Create<PausePopupContent>("Pause", level);
}

Popup *PopupManager::CreateLevelCompletePopup(PlayedLevel &level)
{
	Popup *popup = PopupController::Create<LevelCompletePopupContent>("Level Complete", level);
	// The strip gets set, mode and level from the played level itself, so its scores belong to the
	// level that was just finished.
	if(popup)
		AddLeaderboardPopup(*popup, level.levelSetName(), level.levelMode(), level.level());
	return popup;
}

Popup *PopupManager::CreateLevelFailedPopup(PlayedLevel &level)
{
	return PopupController::Create<LevelFailedContent>("Level Failed", level);
}

Popup *PopupManager::CreateCollectReward(const RewardData &reward)
{
	return PopupController::Create<CollectRewardContent>("Collect Reward", reward);
}

Popup *PopupManager::CreateRoadblock(
	const std::string &roadblockId, const std::string &levelSetName, LevelMode levelMode)
{
	return PopupController::Create<RoadblockContent>("Roadblock", roadblockId, levelSetName, levelMode);
}

Popup *PopupManager::CreateDailyChallengePopup(LevelMode levelMode)
{
	return PopupController::Create<DailyChallengeContent>("Daily Challenge", levelMode);
}

// This and the next two functions share one popup and one content class. The LevelModeNews value
// tells them apart, and only the waiting one passes a time.
Popup *PopupManager::CreateLevelModeRequiretments(const std::string &levelSetName)
{
	return PopupController::Create<LevelModeContent>("Level Mode", LevelModeNews::Required, levelSetName);
}

Popup *PopupManager::CreateLevelModeUnlocked(const std::string &levelSetName)
{
	return PopupController::Create<LevelModeContent>("Level Mode", LevelModeNews::Unlocked, levelSetName);
}

Popup *PopupManager::CreateLevelModeWaitPopup(const std::string &levelSetName, int64_t expireTime)
{
	return PopupController::Create<LevelModeContent>("Level Mode", LevelModeNews::Wait, levelSetName, expireTime);
}

Popup *PopupManager::CreateExtraSlashBuyPopup(PlayedLevel &level)
{
	return PopupController::Create<ExtraSlashBuyContent>("Extra Slash Buy", level);
}

Popup *PopupManager::CreateExtraSwordBuyPopup(PlayedLevel &level)
{
	return PopupController::Create<ExtraSwordBuyContent>("Extra Sword Buy", level);
}

Popup *PopupManager::CreateBossBoosterHelperPopup(PlayedLevel &level)
{
	return PopupController::Create<BossBoosterHelperPopupContent>("Boss Booster Helper", level);
}

// The popup of the level goes along as a pointer, behind the set and the level, for the content to
// work with.
Popup *PopupManager::CreateBossBoosterPopup(const std::string &levelSetName, int level, Popup *levelStartPopup)
{
	return PopupController::Create<BossBoosterPopupContent>("Level Boss", levelSetName, level, levelStartPopup);
}

Popup *PopupManager::CreateSaveMePopup(PlayedLevel &level, SaveMeOfferReason reason)
{
	return PopupController::Create<SaveMeContent>("Save Me", level, reason);
}

// The three overloads open the same popup and differ in what they tell it to return to. This one
// names neither a level nor a popup. PausePopupContent uses it when a restart costs more lives
// than the player has.
Popup *PopupManager::CreateOutOfEnergyPopup(int neededEnergy, const std::string &refererInfo)
{
	return PopupController::Create<EnergyBuyPopupContent>("Energy Buy", neededEnergy, refererInfo);
}

Popup *PopupManager::CreateOutOfEnergyPopup(int neededEnergy, PlayedLevel &level, const std::string &refererInfo)
{
	// The level is a reference here but goes on as a pointer, because for the content it is
	// optional.
	return PopupController::Create<EnergyBuyPopupContent>("Energy Buy", neededEnergy, refererInfo, &level);
}

Popup *PopupManager::CreateOutOfEnergyPopup(
	int neededEnergy, Popup &refererPopup, const std::string &refererInfo, PlayedLevel *level)
{
	// The content expects the level before the popup, the other way round than the parameters of
	// this function. The level may be null here, the popup may not.
	return PopupController::Create<EnergyBuyPopupContent>(
		"Energy Buy", neededEnergy, refererInfo, level, &refererPopup);
}

// Asks and answers in one go: on false the offer is already on screen, and the caller only has to
// stop what it was about to do.
bool PopupManager::HasEnergyFor(const std::string &levelSetName, int level, const std::string &refererInfo)
{
	const DataManager &data = *DataManager::Instance();
	if(data.HasEnoughEnergyForStartLevel(levelSetName, level))
		return true;
	// Passes the whole price of the level, not what is missing: if a level costs 2 lives and the
	// player has 1, the popup is told 2.
	CreateOutOfEnergyPopup(data.EnergyCountForStartLevel(levelSetName, level), refererInfo)->Show(true, true);
	return false;
}

Popup *PopupManager::CreateEnergyBuyBigPopup(const std::string &refererInfo)
{
	return PopupController::Create<EnergyBuyBigPopupContent>("Energy Buy Big", refererInfo);
}

Popup *PopupManager::CreateBoosterBuyPopup(BoosterType type, bool isPreBooster, bool useSpecialCost)
{
	return PopupController::Create<BoosterBuyPopupContent>("Booster Buy", type, isPreBooster, useSpecialCost);
}

Popup *PopupManager::CreateBoosterUnlockPopup(BoosterType type)
{
	return PopupController::Create<BoosterUnlockPopupContent>("Booster Unlock", type);
}

Popup *PopupManager::CreatePreboosterPopup(PlayedLevel &level)
{
	return PopupController::Create<PreboosterContent>("PreBoosters", level);
}

Popup *PopupManager::CreateBoosterInfo(BoosterType type)
{
	// Has no content class of its own but borrows the general text popup. The empty first argument
	// leaves out the banner, so the booster's name serves as the heading above its description.
	return CreateTextInfo(
		"", Booster::GetLocalizedName(type, true), Booster::GetLocalizedInfo(type), "BUTTON/OK", true);
}

Popup *PopupManager::CreateStorePopup(const std::string &refererInfo, const std::string &selectedTab)
{
	return PopupController::Create<StoreContent>("Store", refererInfo, selectedTab);
}

Popup *PopupManager::CreateItemBuyInfoPopup()
{
	// Nothing is passed in, so the plain Create by name will do.
	return Create("Item Buy Info");
}

Popup *PopupManager::CreatePracticePurchase(
	const std::string &productId, const Price &price, StoreBiller::Answer answer)
{
	// The content never sees the product id, only the receipt made from it here, from which it
	// takes icon and title. The answer is moved on, and the content keeps it until the popup
	// leaves the screen.
	return PopupController::Create<PracticePurchaseContent>(
		"Practice Purchase", ProductPurchase::DescribeProduct(productId), price, std::move(answer));
}

Popup *PopupManager::CreateSpeicalOfferPopup(const StoreOfferPack &pack)
{
	return PopupController::Create<SpecialOfferContent>("Special Offer", pack);
}

Popup *PopupManager::CreateNews(const NewsItem &item, const std::string &picturePath)
{
	// The content reads the picture itself while it is being filled, and only if the item has an
	// imageURL. For other news the path goes unused.
	return PopupController::Create<NewsContent>("News", item, picturePath);
}

Popup *PopupManager::CreateFacebookConnect(const std::string &reasonInfo)
{
	return PopupController::Create<FacebookConnectContent>("Facebook Connect", reasonInfo);
}

Popup *PopupManager::CreateFriendList(FriendListAction action, const std::string &refererInfo)
{
	return PopupController::Create<FriendListContent>("Friend List", action, refererInfo);
}

Popup *PopupManager::CreateFriendInvite()
{
	return PopupController::Create<FriendInviteContent>("Friend Invite");
}

Popup *PopupManager::CreateFriendInviteReward(const RewardData &reward)
{
	// Not to be confused with "Collect Reward", the name that CreateCollectReward uses for a
	// different content class.
	return PopupController::Create<FriendInviteRewardContent>("Reward Collect", reward);
}

Popup *PopupManager::CreateMessages()
{
	return PopupController::Create<MessagesContent>("Messages");
}

void PopupManager::AddLeaderboardPopup(Popup &popup, const std::string &levelSetName, LevelMode levelMode, int level)
{
	const GSManager &backEnd = *GSManager::Instance();
	// The strip is left out only if the player is neither logged in nor able to log in. Someone
	// who could still log in gets it too.
	if(!backEnd.IsFacebookLoggedIn() && !backEnd.IsFacebookLoginPossible())
		return;
	// Made for the owner of the given popup, then filled, and only after that added below it, so
	// the popup receives a strip that already knows its level.
	LeaderboardPopup &strip = *Template::Instantiate("Leaderboard", &popup.Owner())->Get<LeaderboardPopup>();
	strip.Init(levelSetName, levelMode, level);
	popup.AddBottomPopup(strip);
}

Popup *PopupManager::CreateSettings(const std::string &refererInfo)
{
	return PopupController::Create<SettingsPopupContent>("Settings", refererInfo);
}

Popup *PopupManager::CreateAbout()
{
	return Create("About");
}

Popup *PopupManager::CreateAchievements()
{
	return PopupController::Create<AchievementsContent>("Achievements");
}

Popup *PopupManager::CreateAppUpdate(bool isMajorUpdate)
{
	return PopupController::Create<AppUpdatePopupContent>("App Update", isMajorUpdate);
}

Popup *PopupManager::CreateError()
{
	return Create("Error");
}

Popup *PopupManager::CreateTextInfo(const std::string &popupTitle, const std::string &textTitle,
	const std::string &text, const std::string &buttonText, bool isCloseButtonVisible)
{
	// The texts go on unchanged. CreateBoosterInfo comes through here as well, so a change to this
	// popup also shows there.
	return PopupController::Create<TextInfoPopupContent>(
		"Text Info", popupTitle, textTitle, text, buttonText, isCloseButtonVisible);
}

Popup *PopupManager::CreateUpdateFeaturesPopup()
{
	return Create("Update Features");
}

Popup *PopupManager::CreateUserDataSaveFailed()
{
	return Create("User Data Save Failed");
}
