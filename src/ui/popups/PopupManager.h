#pragma once

#include <string>

#include "core/GameTypes.h"
#include "services/StoreBiller.h"

class PlayedLevel;
class Popup;
enum class FriendListAction;
enum class SaveMeOfferReason;
struct NewsItem;
struct RewardData;
struct StoreOfferPack;

// Makes every popup of the game, filled and not yet shown: PopupManager::CreateSettings("Home")->Show(true, true).
// They are none, and an error stands in the log, in a scene without a PopupController.
namespace PopupManager {

// The way through a level
Popup *CreateLevelStartPopup(const std::string &levelSetName, LevelMode levelMode, int level, bool openByUser);
Popup *CreatePausePopup(PlayedLevel &level);
Popup *CreateLevelCompletePopup(PlayedLevel &level);
Popup *CreateLevelFailedPopup(PlayedLevel &level);

// The map
Popup *CreateCollectReward(const RewardData &reward);
Popup *CreateRoadblock(const std::string &roadblockId, const std::string &levelSetName, LevelMode levelMode);
Popup *CreateDailyChallengePopup(LevelMode levelMode);
// A level set that the player cannot play yet, one that has just opened, and one whose levels come at that time (GMT
// seconds). The main set stands for its Ninja mode.
Popup *CreateLevelModeRequiretments(const std::string &levelSetName);
Popup *CreateLevelModeUnlocked(const std::string &levelSetName);
Popup *CreateLevelModeWaitPopup(const std::string &levelSetName, int64_t expireTime);

// Help for a player who is about to lose a stage
Popup *CreateExtraSlashBuyPopup(PlayedLevel &level);
Popup *CreateExtraSwordBuyPopup(PlayedLevel &level);
Popup *CreateBossBoosterHelperPopup(PlayedLevel &level);
// All swords for a fight with a boss, over the popup of his level.
Popup *CreateBossBoosterPopup(const std::string &levelSetName, int level, Popup *levelStartPopup);
Popup *CreateSaveMePopup(PlayedLevel &level, SaveMeOfferReason reason);

// Lives and boosters. refererInfo says who asked.
Popup *CreateOutOfEnergyPopup(int neededEnergy, const std::string &refererInfo);
// In a level, which goes on when the lives are there; or over a popup, which comes back.
Popup *CreateOutOfEnergyPopup(int neededEnergy, PlayedLevel &level, const std::string &refererInfo);
Popup *CreateOutOfEnergyPopup(
	int neededEnergy, Popup &refererPopup, const std::string &refererInfo, PlayedLevel *level = nullptr);
// Whether the player has the lives to begin a level. If not, a popup offers them.
bool HasEnergyFor(const std::string &levelSetName, int level, const std::string &refererInfo);
Popup *CreateEnergyBuyBigPopup(const std::string &refererInfo);
Popup *CreateBoosterBuyPopup(BoosterType type, bool isPreBooster, bool useSpecialCost);
Popup *CreateBoosterUnlockPopup(BoosterType type);
Popup *CreatePreboosterPopup(PlayedLevel &level);
// What a booster does.
Popup *CreateBoosterInfo(BoosterType type);

// The store. Without a tab it opens the first one that has something to sell.
Popup *CreateStorePopup(const std::string &refererInfo, const std::string &selectedTab = {});
// What came of a purchase. The seller adds it to its ItemBuyInfoPopupContent.
Popup *CreateItemBuyInfoPopup();
// The practice shop's question before it sells a product.
Popup *CreatePracticePurchase(const std::string &productId, const Price &price, StoreBiller::Answer answer);
Popup *CreateSpeicalOfferPopup(const StoreOfferPack &pack);
// The picture's path is relative to the data folder.
Popup *CreateNews(const NewsItem &item, const std::string &picturePath);

// Friends. The reason is what the player wanted that needs them.
Popup *CreateFacebookConnect(const std::string &reasonInfo);
Popup *CreateFriendList(FriendListAction action, const std::string &refererInfo);
Popup *CreateFriendInvite();
Popup *CreateFriendInviteReward(const RewardData &reward);
Popup *CreateMessages();
// Put the strip with the friends' scores below a level's popup, if there can be any.
void AddLeaderboardPopup(Popup &popup, const std::string &levelSetName, LevelMode levelMode, int level);

// Settings and information
Popup *CreateSettings(const std::string &refererInfo);
Popup *CreateAbout();
Popup *CreateAchievements();
Popup *CreateAppUpdate(bool isMajorUpdate);
Popup *CreateError();
// Texts may be terms. Without a popupTitle there is no banner.
Popup *CreateTextInfo(const std::string &popupTitle, const std::string &textTitle, const std::string &text,
	const std::string &buttonText, bool isCloseButtonVisible);
Popup *CreateUpdateFeaturesPopup();
Popup *CreateUserDataSaveFailed();

}
