#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "data/Downloads.h"
#include "data/GameDataFile.h"
#include "data/GameSettings.h"
#include "data/LevelContent.h"
#include "data/UserData.h"
#include "engine/base/Event.h"
#include "level/SpecialEventData.h"
#include "services/HandShakeData.h"

class BackEndReports;
class DailyChallengeManager;
class MainTimer;
class RewardManager;
class StoreOfferManager;
class Timer;
struct GSAssetURL;
struct ServerData;
namespace VWMessages {
struct Message;
}

// The way to all game data and to the player's progress. It owns both, and it knows the rules by which coins, items and
// levels change. The start of the game makes it; everybody else finds it with Instance.
//
// What it hands out as a shared pointer stays as it is for whoever keeps it, even when newer data are loaded meanwhile.
// Such a pointer is none where there is no such thing.
class DataManager {
public:
	// Valid from the game's start to its end.
	static DataManager *Instance();

	// Load all game data and open the player's saved game, or begin a new one. Throws FileError, with a reason to show
	// the player, when game data are damaged, or when there is a saved game that cannot be read: it must not be
	// replaced by a new one.
	explicit DataManager(MainTimer &mainTimer, Downloads *downloads = nullptr);
	~DataManager();
	DataManager(const DataManager &) = delete;
	DataManager &operator=(const DataManager &) = delete;

	// Who is told what the player did. Nobody until the back end is there.
	BackEndReports *backEnd = nullptr;

	// The player. Another one can take over; see OnUserChanged.

	UserData &userData() const { return *_userData; }
	const std::string &currentPlayerId() const { return _currentPlayerId; }
	void ChangeCurrentPlayerId(const std::string &playerId);
	UserData &SwitchPlayer(const std::string &playerId, const ServerData &serverData);
	// A comma list of everybody who played on this device after a switch.
	std::string GetAllPlayerIds() const;
	// Called when the menu loads. True when the saved game was due for a talk with the back end.
	bool CheckAndUpdateUserData();

	// Settings of this device

	bool isSoundEnabled() const { return _isSoundEnabled; }
	bool isMusicEnabled() const { return _isMusicEnabled; }
	bool isReminderNotificationsEnabled() const { return _isReminderNotificationsEnabled; }
	// Only ever true for a test player.
	bool isDebugModeEnable() const { return _isDebugModeEnable && userData().isTestUser(); }
	void SetSoundEnabled(bool enabled);
	void SetMusicEnabled(bool enabled);
	void SetReminderNotificationsEnabled(bool enabled);
	void SetDebugModeEnable(bool enabled);

	// Launches of the game, this one included, and the first one in GMT seconds.
	int64_t gameLaunchCount() const { return _gameLaunchCount; }
	int64_t gameInstallTime() const { return _gameInstallTime; }
	bool remoteNotificationRegisteredOnce() const { return _remoteNotificationRegisteredOnce; }
	void SetRemoteNotificationRegisteredOnce(bool registered);
	int64_t welcomeSocialPopupLastShowTime() const { return _welcomeSocialPopupLastShowTime; }
	void SetWelcomeSocialPopupLastShowTime(int64_t time);

	// Note which version of the game runs. Called once, with the first frame.
	void InitFirstFrameSettings();
	// The player should hear what is new in this version.
	bool shouldPromtUpdateDialog() const;
	void SetShouldPromtUpdateDialog(bool should);
	// What the back end said about this version.
	bool appUpdateRequried() const { return _appUpdateRequired; }
	bool appUpdateRecommended() const { return _appUpdateRecommended; }

	// The game settings

	std::shared_ptr<const GameSettings> gameSettings() const { return settings; }
	std::shared_ptr<const BasicGameSettings> basicSettings() const { return Part(&settings->basic); }
	std::shared_ptr<const EnergySettings> energySettings() const { return Part(&settings->energy); }
	std::shared_ptr<const SaveMeSettings> saveMeSettings() const { return Part(&settings->saveMe); }
	std::shared_ptr<const PowerUpSettings> powerUpSettings() const { return Part(&settings->powerUp); }
	std::shared_ptr<const BossData> GetBoss(BossType type) const { return Part(settings->FindBoss(type)); }
	std::shared_ptr<const std::vector<BossBoosterData>> bossBoosters() const { return Part(&settings->bossBoosters); }
	std::shared_ptr<const BossBoosterSettings> bossBoosterSettings() const { return Part(&settings->bossBooster); }
	std::shared_ptr<const std::vector<StoreCoinPack>> coinPacks() const { return Part(&settings->coinPacks); }
	std::shared_ptr<const StoreCoinPack> GetCoinPack(std::string_view packId) const;
	const std::vector<InGameItemSettings> &inGameItemSettings() const { return settings->inGameItems; }
	// The level set of that number, and what boards are made of.
	std::shared_ptr<const SetSettingsData> GetSetSettings(int setId) const;
	std::shared_ptr<const ShapeSettingsData> GetShapeSettings(int presetId) const;
	std::shared_ptr<const DecalData> GetShapeDecalData(int id) const;
	std::shared_ptr<const DecalData> GetShapeBorderData(int id) const;
	// The level that unlocks it; -1 for none.
	int GetBoosterUnlockLevel(BoosterType type) const;
	int GetPreBoosterUnlockLevel(BoosterType type) const;
	int GetBonusUnlockLevel(BonusType type) const;

	int settingsVersion() const { return settings->settingsVersion; }
	int priceDataVersion() const { return settings->priceDataVersion; }
	int levelDataVersion() const { return levelFile.contentVersion(); }
	int dailyChallengeDataVersion() const { return dailyChallengeFile.contentVersion(); }

	// Use newer game data that were downloaded. Called by the splash and loading screens, and by the play button.
	void CheckAndUpdateGameData();
	// Read everything again.
	void UpdateGameData();

	// Levels: the sets "Main", "DailyChallenge", and one for each special event. Numbers count from 1.

	bool HasLevelSet(std::string_view levelSetName) const { return levelSets.find(levelSetName) != levelSets.end(); }
	std::shared_ptr<const std::vector<LevelData>> GetLevels(std::string_view levelSetName) const;
	std::shared_ptr<const LevelData> GetLevelData(std::string_view levelSetName, int levelNumber) const;
	int GetTotalLevelCount(std::string_view levelSetName) const;
	std::shared_ptr<const std::vector<TutorialData>> tutorialsData() const { return tutorials; }
	// Empty for a set without any.
	const std::vector<RoadblockData> &GetRoadblockData(std::string_view levelSetName) const;

	// What the player reached. Stars of a set are those of one mode.

	// The one to play next: at most the last level of the set.
	int GetCurrentLevel(const std::string &levelSetName, LevelMode levelMode) const;
	int highestLastFinishedLevelInAllModes(const std::string &levelSetName) const;
	int HighestCurrentLevelInAllModes(const std::string &levelSetName) const;
	bool IsLevelFinished(const std::string &levelSetName, LevelMode levelMode, int level) const;
	int GetLevelStarCount(const std::string &levelSetName, LevelMode levelMode) const;
	int GetBigestLevelStarCountInSet(const std::string &levelSetName) const;
	bool IsLevelModeAvailable(const std::string &levelSetName, LevelMode levelMode) const;
	// The map has shown that the next level is open.
	void ClearCurrentLevelJustUnlockFlag(const std::string &levelSetName, LevelMode levelMode);

	// Record a level that was won, and everything that this unlocks, in one save. softRewards are coins that the level
	// earned; they are the player's from then on.
	void LevelComplete(
		const std::string &levelSetName, LevelMode levelMode, int level, int score, int stars, int softRewards);
	void LevelFail(const std::string &levelSetName, LevelMode levelMode, int level);
	bool SetLastFinishedLevel(const std::string &levelSetName, LevelMode levelMode, int level, bool save);
	int levelFailCountInThisSession() const { return _levelFailCountInThisSession; }

	// What the player has opened. Those that open something are true when that is new.

	bool RoadblockUnlocked(
		LevelMode levelMode, const std::string &roadblockId, const std::string &unlockReason, bool save);
	// Friends can open a roadblock by sending three passes.
	bool IsRoadblockPassFull(std::string_view roadblockId, LevelMode levelMode) const;
	void RoadblockPassReceivedFromFriend(const std::string &roadblockIdWithPrefix, const std::string &friendFacebookId);
	// Open the roadblocks that the player's stars pay for.
	bool UpdateRoadblocks(const std::string &levelSetName, LevelMode levelMode, bool save);

	void BoosterUnlocked(BoosterType type, bool save);
	void PreBoosterUnlocked(BoosterType type, bool save);
	void BonusUnlocked(BonusType type, bool save);
	void UnlockPreboosters(int lastFinishedLevel, bool save);

	// Coins are never below 0, and a change is told to the game.

	void SetHardCoin(int count, bool save);
	void SetSoftCoin(int count, bool save);
	// The sum stops at the highest number there is.
	void AddHardCoin(int count, bool save);
	void AddSoftCoin(int count, bool save);

	// Items (see InGameItemKeys)

	// None for a key that the game settings do not know.
	InGameItem *GetInGameItem(const std::string &key) const;
	InGameItem *GetRoadblockItem(LevelMode levelMode) const;
	// The energy that the settings give room for, without what the player bought.
	int defaultEnergySlotCount() const;
	// Within 0 and the item's limit. Gives the change.
	int ChangeInGameItemCount(InGameItem &item, int count, bool save);
	// Add what has refilled since the last time, and tell how much.
	int FillInGameItem(InGameItem &item, bool save = true);
	void FillAllInGameItems();
	// Buy the item for coins. False when the player cannot pay or already has the most there is.
	bool PurchaseInGameItem(InGameItem &item, bool specialCost);

	// Starting a level takes 1 energy, or none while it is endless. It is taken when the level fails.

	bool HasEnoughEnergyForStartLevel(const std::string &levelSetName, int level) const;
	int EnergyCountForStartLevel(const std::string &levelSetName, int level) const;
	bool GetLevelFailEnergyFromUser(const std::string &levelSetName, int level);
	// Use the energy that friends gave: so much, or -1 for all of it. Gives what was used.
	int UseCollectedEnergy(int count);
	void EnergyReceivedFromFriend(int count);

	// Special events, and the rules of the game around levels

	const std::vector<std::unique_ptr<SpecialEventData>> &specialEvents() const { return _specialEvents; }
	// None when there is no such event.
	SpecialEventData *GetSpecialEvent(std::string_view eventName) const;
	RewardManager &rewardManager() const { return *_rewardManager; }
	StoreOfferManager &storeOfferManager() const { return *_storeOfferManager; }
	DailyChallengeManager &dailyChallengeManager() const { return *_dailyChallengeManager; }

	// Take in the back end's answer at the start of the game.
	void IngestHandShakeData(const HandShakeData &handShakeData);

private:
	// Keeps the settings alive with the part.
	template<class T>
	std::shared_ptr<const T> Part(const T *part) const
	{
		return part ? std::shared_ptr<const T>(settings, part) : nullptr;
	}
	template<class T>
	std::shared_ptr<const T> Part(const std::vector<T> &list, int place) const
	{
		return place >= 0 && size_t(place) < list.size() ? Part(&list[place]) : nullptr;
	}

	void LoadUserSettings();
	void OnTimerIsUp(Timer *timer);
	void CheckVersionChanges();
	void ApplySettingsToUser();
	void OnUserDataChanged();

	void ReadLevels(pugi::xml_document &document);
	void ReadDailyChallenge(pugi::xml_document &document);
	void ReadSettings(pugi::xml_document &document);
	std::shared_ptr<GameSettings> ParseSettings(pugi::xml_document &document) const;
	void UpdateMainLevels();
	void UpdateDailyChallengeData();
	void UpdateGameSettings();
	void SetLevels(const std::string &levelSetName, LevelContent &&content);
	// Give the levels the look and the bosses that the settings have for them.
	void CompleteLevels(std::vector<LevelData> &levels) const;
	void CompleteAllLevels();

	void LoadSpecialEvents();
	SpecialEventData &AddSpecialEvent(const SpecialEventUserData &event);
	void UpdateSpecialEvents();
	// Now that the back end answers, fetch what the start found missing.
	void LoadMissingEventAssets();
	void LoadEventAssets(SpecialEventData &event, const std::string &url, int version, bool isNew);
	SpecialEventData *TakeLoadingEvent(const std::string &url, int version);
	void OnEventAssetLoaded(const std::string &url, int version, bool isNew);
	void InitSpecialEventData(SpecialEventData &event);
	void OnSpecialEventURLsLoaded(const NameTable<GSAssetURL> &events);
	void OnFinishProcessingMessage(const VWMessages::Message &message);

	MainTimer &mainTimer;
	Downloads *downloads;

	GameDataFile levelFile;
	GameDataFile settingsFile;
	GameDataFile dailyChallengeFile;
	bool gameSettingsMustUpdate = false;
	// Never none.
	std::shared_ptr<const GameSettings> settings = std::make_shared<GameSettings>();
	std::map<std::string, std::shared_ptr<const std::vector<LevelData>>, std::less<>> levelSets;
	std::shared_ptr<const std::vector<TutorialData>> tutorials = std::make_shared<std::vector<TutorialData>>();
	// Of the main set.
	std::vector<RoadblockData> roadblocks;
	std::vector<std::unique_ptr<SpecialEventData>> _specialEvents;

	std::string _currentPlayerId;
	std::unique_ptr<UserData> _userData;
	std::unique_ptr<RewardManager> _rewardManager;
	std::unique_ptr<StoreOfferManager> _storeOfferManager;
	std::unique_ptr<DailyChallengeManager> _dailyChallengeManager;

	bool _isSoundEnabled = true;
	bool _isMusicEnabled = true;
	bool _isReminderNotificationsEnabled = true;
	bool _isDebugModeEnable = false;
	int64_t _gameLaunchCount = 0;
	int64_t _gameInstallTime = 0;
	bool _remoteNotificationRegisteredOnce = false;
	int64_t _welcomeSocialPopupLastShowTime = 0;
	bool _firstFrameSettingsInited = false;
	bool _appUpdateRequired = false;
	bool _appUpdateRecommended = false;
	int64_t _lastUserDataSyncTime = 0;
	int _levelFailCountInThisSession = 0;

	std::vector<Subscription> subscriptions;
};
