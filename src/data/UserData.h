#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "core/NameTable.h"
#include "data/InGameItem.h"
#include "data/LevelProgressData.h"
#include "data/SpecialEventUserData.h"
#include "data/UserDataFile.h"
#include "data/rewards/SpecialOfferData.h"
#include "data/rewards/TimedRewardStatusData.h"
#include "engine/base/Event.h"
#include "services/BackEndData.h"

template<class Record>
class XmlFields;
class DataManager;
class GSAnalyticsData;
class MainTimer;
class UserDailyChallengeData;
class UserLevelData;
class UserSessionData;
struct ServerData;

// The player's saved game. Each value is kept twice: here, where the game reads it, and in the document that goes to
// the disk. Operations with "save" write the document when asked and when something changed; without it, they always do
// so. Whoever changes several things passes false and saves once at the end.
class UserData : public UserDataFile {
public:
	// The id and name of a player whom the back end does not know yet.
	inline static const std::string guestPlayerName = "guest";
	// Marks pre-boosters among the boosters that the back end names.
	inline static const std::string preBossterPrefix = "Pre_";

	// Open the player's game. When there is none, a new guest's game begins. Throws FileError when there is one that
	// cannot be read.
	UserData(const std::string &playerId, DataManager &dataManager, MainTimer &mainTimer);
	~UserData() override;

	// Bring roadblocks up to date after an update of the game. Called once all game data are there.
	void CheckVersionChanges();
	// Write whatever the disk refused the last time.
	void SaveAgainIfFailed();

	// Who the player is

	const std::string &displayName() const { return values.displayName; }
	const std::string &userName() const { return values.userName; }
	const std::string &password() const { return values.password; }
	const std::string &facebookId() const { return values.facebookId; }
	const std::string &playerGender() const { return values.playerGender; }
	const std::string &lastPlayedGameVersion() const { return values.lastPlayedVersion; }
	bool didRegisterUserName() const { return values.didRegisterUserName; }
	bool isTestUser() const { return values.isTestUser; }
	bool HasLinkedFBAccount() const { return !facebookId().empty(); }
	void SetDisplayName(const std::string &name, bool save) { Set(values.displayName, name, save); }
	void SetUserName(const std::string &name, bool save) { Set(values.userName, name, save); }
	void SetPassword(const std::string &password, bool save) { Set(values.password, password, save); }
	void SetFacebookId(const std::string &id, bool save) { Set(values.facebookId, id, save); }
	void SetPlayerGender(const std::string &gender, bool save) { Set(values.playerGender, gender, save); }
	void SetTestUser(bool isTestUser, bool save) { Set(values.isTestUser, isTestUser, save); }
	void SetDidRegisterUserName(bool didRegister) { Set(values.didRegisterUserName, didRegister, true); }
	void SetLastPlayedVersion(const std::string &version, bool save) { Set(values.lastPlayedVersion, version, save); }

	// Coins, and energy that friends gave and that waits to be used. DataManager changes them.

	int hardCoin() const { return values.hardCoin; }
	int softCoin() const { return values.softCoin; }
	int collectedEnergyCount() const { return values.collectedEnergyCount; }

	// What steers offers, reminders and videos. Times are GMT seconds.

	bool didSpendMoney() const { return values.didSpendMoney; }
	int bonusMissCountForReminder() const { return values.bonusMissCountForReminder; }
	int bonusTouchReminderStartCountForNewBonuses() const { return values.bonusTouchReminderStartCountForNewBonuses; }
	const std::vector<std::string> &friendIdsForFriendReward() const { return values.friendIdsForFriendReward; }
	int lastSeenNewsId() const { return values.lastSeenNewsId; }
	int saveMeOfferDismissCountAfterLastUse() const { return values.saveMeOfferDismissCount; }
	int64_t saveMeLastPurchaseTime() const { return values.saveMeLastPurchaseTime; }
	int outOfSwordOfferDismissCountAfterLastUse() const { return values.outOfSwordOfferDismissCount; }
	int64_t outOfSwordOfferLastPurchaseTime() const { return values.outOfSwordLastPurchaseTime; }
	void SetBonusMissCountForReminder(int count, bool save) { Set(values.bonusMissCountForReminder, count, save); }
	void SetBonusTouchReminderStartCountForNewBonuses(int count, bool save)
	{
		Set(values.bonusTouchReminderStartCountForNewBonuses, count, save);
	}
	void UpdateFriendIdsForFriendReward(const std::vector<std::string> &friendIds, bool save)
	{
		Set(values.friendIdsForFriendReward, friendIds, save);
	}
	void SetLastSeenNewsId(int newsId, bool save) { Set(values.lastSeenNewsId, newsId, save); }
	void SaveMeOfferDismissCountAfterLastUse(int count, bool save) { Set(values.saveMeOfferDismissCount, count, save); }
	void SaveMeLastPurchaseTime(int64_t time, bool save) { Set(values.saveMeLastPurchaseTime, time, save); }
	void SetOutOfSwordOfferDismissCountAfterLastUse(int count, bool save)
	{
		Set(values.outOfSwordOfferDismissCount, count, save);
	}
	void SetOutOfSwordfLastPurchaseTime(int64_t time, bool save) { Set(values.outOfSwordLastPurchaseTime, time, save); }

	// Videos watched in the current stretch of time; the first one after it begins a new stretch.
	int energyRefillVideoShowCount() const;
	void IncreaseEnergyRefillVideoShowCount(bool save);
	int saveMeRewardVideoLastDayShowCount() const;
	void IncreaseSaveMeRewardVideoShowCount(bool save);

	// In-game items

	std::map<std::string, InGameItem> &inGameItems() { return _inGameItems; }
	// None before the settings are applied.
	InGameItem *energyItem() { return _energyItem; }
	// Apply the game settings: give the player the items that are new, and set the energy up.
	void InitSettings(const std::vector<InGameItemSettings> &inGameItemSettings, bool rememberLastLevelMode);

	// Goods: what the player owns besides items, such as endless energy

	const NameCounts &vGoods() const { return _vGoods; }
	int GetVGoodCount(std::string_view name) const;
	// True when that changed something.
	bool SetVGood(const std::string &name, int count, bool save);
	bool hasInfiniteEnergy() const;

	// Levels. Each set has its own values for each mode; some operations take the set's id (see Level) instead.

	// The set and the mode that the player looks at. The set is not stored.
	const std::string &currentLevelSetName() const { return _currentLevelSetName; }
	LevelMode currentLevelMode() const { return values.currentLevelMode; }
	void SetCurrentLevelSetName(const std::string &levelSetName) { _currentLevelSetName = levelSetName; }
	void SetCurrentLevelMode(LevelMode levelMode) { Set(values.currentLevelMode, levelMode, true); }
	int LastFinishedLevel(const std::string &levelSetName, LevelMode levelMode) const;
	int LastFinishedLevel(const std::string &levelSetId) const;
	// The map has not yet shown that the next level is open.
	bool IsCurrentLevelJustUnlocked(const std::string &levelSetName, LevelMode levelMode) const;
	bool IsLastUnlockedChest(const std::string &levelSetName, LevelMode levelMode, int level) const;
	void SetLastUnlockedChest(const std::string &levelSetName, LevelMode levelMode, int level, bool save);
	// The roadblock whose opening the map has not yet shown; empty for none.
	std::string LastUnlockedRoadblockId(const std::string &levelSetName, LevelMode levelMode) const;
	void SetLastUnlockedRoadblock(
		const std::string &levelSetName, LevelMode levelMode, const std::string &roadblockId, bool save);
	// The last five sets that were played.
	bool IsLevelSetPlayed(const std::string &levelSetName, LevelMode levelMode) const;
	void SetAsLevelSetPlayed(const std::string &levelSetName, LevelMode levelMode, bool save);
	// How many levels of the set the map has shown so far.
	int LastSeenLevelCount(const std::string &levelSetName, LevelMode levelMode) const;
	void SetLastSeenLevelCount(const std::string &levelSetName, LevelMode levelMode, int level, bool save);

	// The results from level 1 on, as far as they go.
	const std::vector<LevelProgressData> &LevelProgress(const std::string &levelSetName, LevelMode levelMode) const;
	// All 0 for a level that was never won.
	LevelProgressData LevelProgress(const std::string &levelSetName, LevelMode levelMode, int level) const;

	bool IsLevelSetUnlocked(const std::string &levelSetName, LevelMode levelMode) const;
	// True when the set is newly open.
	bool LevelSetUnlocked(const std::string &levelSetName, LevelMode levelMode, bool save);

	// What the player has opened

	bool IsBoosterUnlocked(BoosterType type) const;
	bool IsPreBoosterUnlocked(BoosterType type) const;
	bool IsBonusUnlocked(BonusType type) const;
	const std::vector<BoosterType> &unlockedBoosters() const { return _unlockedBoosters; }
	const std::vector<BoosterType> &unlockedPreBoosters() const { return _unlockedPreBoosters; }
	const std::vector<BonusType> &unlockedBonuses() const { return _unlockedBonuses; }

	bool IsRoadblockUnlocked(LevelMode levelMode, std::string_view roadblockId) const;
	const std::vector<std::string> &UnlockedRoadblocks(LevelMode levelMode) const;
	// The friends who sent a pass.
	std::vector<std::string> GetRoadblockFriendPasses(LevelMode levelMode, std::string_view roadblockId) const;
	// Open every roadblock that the player's stars have paid for.
	bool FixUnlockedRoadblocksByLastFinishedLevel(const std::string &levelSetName, LevelMode levelMode);

	bool TutorialCompleted(const std::string &tutorialName, bool save);
	bool IsTutorialCompleted(std::string_view tutorialName) const;
	// Have it shown again.
	bool ResetTutorial(const std::string &tutorialName, bool save);

	// Rewards, offers, events and segments. Records are found by id; none when there is no such record.

	const std::vector<std::string> &collectedRewards() const { return _collectedRewards; }
	bool CollectReward(const std::string &rewardId, bool silence, bool save);
	bool IsRewardCollected(std::string_view rewardId) const;
	int levelRewardPopupHelperButtonShowCount() const { return values.levelRewardPopupHelperButtonShowCount; }
	bool SetLevelRewardPopupHelperButtonShowCount(int count, bool save);

	const std::vector<TimedRewardStatusData> &timedRewardsStatus() const { return _timedRewardsStatus; }
	const TimedRewardStatusData *GetTimedRewardStatus(std::string_view rewardId) const;
	bool AddTimedRewardStatus(const std::string &rewardId, TimedRewardStatus status, int64_t startTime, bool save);
	bool ChangeTimedRewardStatus(const std::string &rewardId, TimedRewardStatus status, int64_t startTime, bool save);
	void RemoveTimedLevelRewardStatus(const std::string &rewardId, bool save);

	const std::vector<SpecialOfferData> &specialOffers() const { return _specialOffers; }
	const SpecialOfferData *GetSpecialOfferStatus(std::string_view offerId) const;
	bool AddSpecialOfferStatus(const SpecialOfferData &offer, bool save);
	// False, too, when status, duration and end are as they were.
	bool ChangeSpecialOfferStatus(const std::string &offerId, int64_t offerNumber, SpecialOfferStatus status,
		int64_t duration, int64_t endTime, bool hasSeen, bool save);
	bool ChangeSpecialOfferStatus(const std::string &offerId, SpecialOfferStatus status, bool save);
	bool ChangeSpecialOfferStatus(const std::string &offerId, bool hasSeen, bool save);
	void RemoveSpecialOfferStatus(const std::string &offerId, bool save);

	const std::vector<SpecialEventUserData> &specialEvents() const { return _specialEvents; }
	const SpecialEventUserData *GetSpecialEvent(std::string_view eventName) const;

	// The groups that the back end has put the player into, by kind.
	const NameTable<std::string> &segments() const { return _segments; }
	// Add a value for this run of the game only.
	void AddSegmentForThisRun(const std::string &key, const std::string &value) { _segments[key] = value; }

	// Statistics

	// How often the player failed that level before ever winning it.
	int FailCountBeforeFinishLevel(const std::string &levelSetName, LevelMode levelMode, int level) const;
	int BonusUseCount(BonusType bonusType) const;
	int BoosterUseCount(BoosterType boosterType) const;
	// Counted in memory until SetStatisticsData.
	void BonusUsed(BonusType bonusType);
	void BoosterUsed(BoosterType boosterType);
	void SetStatisticsData(bool save);

	// The back end

	const BackEndData &GetBackEndData() const { return _backEndData; }
	void SetBackEndData(const BackEndData &data, bool save);
	// Take in what the back end says, and save once. A guest becomes the player whom it names.
	void IngestServerData(const ServerData &serverData);
	// How the talk with the back end stands. Not stored.
	bool handshakeComplete = false;
	bool attemptingHandShake = false;
	bool needsToRecoverFromTimeOut = false;

	// The player's other files

	UserDailyChallengeData &dailyChallengeData() { return *_dailyChallengeData; }
	UserLevelData &levelData() { return *_levelData; }
	UserSessionData &sessionData() { return *_sessionData; }
	GSAnalyticsData &gsAnalyticsData() { return *_gsAnalyticsData; }

protected:
	void OnXmlCreated() override;
	void OnXmlLoaded() override;
	void OnSaved(bool written) override;

private:
	friend DataManager;

	// What changes by the rules of the game. Everybody else asks DataManager, which keeps the rules and tells the game.

	void SetHardCoin(int count, bool save) { Set(values.hardCoin, count, save); }
	void SetSoftCoin(int count, bool save) { Set(values.softCoin, count, save); }
	void SetCollectedEnergyCount(int count) { Set(values.collectedEnergyCount, count, true); }
	void SetInGameItem(InGameItem &item, int count, int64_t fillStartTime, bool silence, bool save);
	// Fill the energy up and stop its refill.
	void SetEnergyAsInfinite(bool save);
	void SetDidSpendMoney(bool spend, bool save) { Set(values.didSpendMoney, spend, save); }
	void SetLastFinishedLevel(const std::string &levelSetName, LevelMode levelMode, int level, bool save);
	void SetLastFinishedLevel(const std::string &levelSetId, int level, bool save);
	void SetIsCurrentLevelJustUnlocked(const std::string &levelSetName, LevelMode levelMode, bool unlocked, bool save);
	// Record a result. The better of each, stars and score, is kept.
	void SetLevelsProgress(
		const std::string &levelSetName, LevelMode levelMode, int level, int score, int stars, bool save);
	void SetFailCountBeforeFinishLevel(
		const std::string &levelSetName, LevelMode levelMode, int level, int failCount, bool save);
	// True when that is new.
	bool BoosterUnlocked(BoosterType type, bool save);
	bool PreBoosterUnlocked(BoosterType type, bool save);
	bool BonusUnlocked(BonusType type, bool save);
	bool RoadblockUnlocked(LevelMode levelMode, const std::string &roadblockId, bool save);
	bool RoadblockPassReceivedFromFriend(
		LevelMode levelMode, const std::string &roadblockId, const std::string &friendFacebookId, bool save);
	// Where the event's content was loaded from.
	void SetSpecialEventUrl(const std::string &eventName, const std::string &url, int version, bool save);

	// The values that stand in an element of their own. UserData.cpp says where.
	struct Values {
		std::string playerId;
		std::string displayName;
		std::string userName;
		std::string password;
		std::string facebookId;
		std::string playerGender;
		std::string lastPlayedVersion;
		bool didRegisterUserName = false;
		bool isTestUser = false;

		int hardCoin = 0;
		int softCoin = 0;
		int collectedEnergyCount = 0;

		bool didSpendMoney = false;
		int64_t energyRefillVideoTrackTime = 0;
		int energyRefillVideoTrackCount = 0;
		int64_t saveMeRewardVideoTrackTime = 0;
		int saveMeRewardVideoTrackCount = 0;
		int bonusMissCountForReminder = 0;
		int bonusTouchReminderStartCountForNewBonuses = 0;
		std::vector<std::string> friendIdsForFriendReward;
		int lastSeenNewsId = -1;
		int saveMeOfferDismissCount = 0;
		int64_t saveMeLastPurchaseTime = 0;
		int outOfSwordOfferDismissCount = 0;
		int64_t outOfSwordLastPurchaseTime = 0;

		LevelMode currentLevelMode = LevelMode::Casual;
		std::vector<std::string> playedLevelSets;
		int levelRewardPopupHelperButtonShowCount = 0;
	};
	static const XmlFields<Values> &Places();
	// Values by level-set id, each in an element named by the id.
	template<class T>
	struct SetValues {
		const char *path;
		// What the log calls a value that does not fit.
		const char *valueName;
		std::map<std::string, T, std::less<>> bySet;
	};

	// Change one of the values, here and in the document. False when it is what it was.
	template<class T>
	bool Set(T &value, const T &newValue, bool save);
	template<class T>
	bool SetForLevelSet(SetValues<T> &values, const std::string &levelSetId, const T &value, bool save);
	template<class T>
	void ReadForLevelSets(SetValues<T> &values);
	template<class T>
	static T Get(const SetValues<T> &values, const std::string &levelSetId);
	bool SaveIf(bool save);

	void ReadItemsAndGoods();
	void ReadLevels();
	void ReadUnlocks();
	void ReadRewardsAndOffers();
	void ReadStatistics();
	// Bring a game that an older version of the program saved to the form of today.
	void UpdateUserDataBySaveVersion();
	void UpdateUserDataVersion1_1_6();
	void UpdateUserDataVersion1_6_3();

	template<class Type>
	bool Unlock(std::vector<Type> &unlocked, const char *section, Type type, bool save);
	void UpdateInGameItems(const std::vector<InGameItemSettings> &inGameItemSettings);
	void InitEnergy();
	void UpdateEnergyExtraSlotCount(int count, bool silence, bool save);
	void UpdateEnergyTimer();
	void OnInGameItemChanged(InGameItem &item);
	void OnGameSettingsChanged();
	pugi::xml_node RewardsNode(const char *name);
	void WriteOffer(const SpecialOfferData &offer);
	bool ChangeOffer(const std::string &offerId, bool save, const std::function<bool(SpecialOfferData &)> &change);
	void AppendSpecialEventNode(const SpecialEventUserData &event);

	// What IngestServerData does with the data, step by step.
	class Ingestion;
	void AdoptPlayerId(const std::string &newPlayerId);
	std::array<UserDataFile *, 4> OtherFiles();
	void SaveOthersAgainIfFailed();

	DataManager &dataManager;
	MainTimer &mainTimer;
	Values values;

	std::map<std::string, InGameItem> _inGameItems;
	InGameItem *_energyItem = nullptr;
	NameCounts _vGoods;

	std::string _currentLevelSetName;
	SetValues<int> lastFinishedLevel{"LevelsStatus/LastFinishedLevels", "lastFinishedLevel", {}};
	SetValues<bool> isCurrentLevelJustUnlocked{
		"LevelsStatus/IsCurrentLevelJustUnlocked", "isCurrentLevelJustUnlocked", {}};
	SetValues<int> lastUnlockedChest{"LevelsStatus/LastUnlockedChest", "lastUnlockedChest", {}};
	SetValues<std::string> lastUnlockedRoadblock{"LevelsStatus/LastUnlockedRoadblock", "lastUnlockedRoadblock", {}};
	SetValues<int> lastSeenLevelCount{"LevelsStatus/LastSeenLevelCount", "LastSeenLevelCount", {}};
	SetValues<int> failCountBeforeFinishLevel{"Analytics/FailCountBeforeFinishLevel", "failCountBeforeFinishLevel", {}};
	SetValues<int> levelNumberForFailCountBeforeFinishLevel{
		"Analytics/LevelNumberForFailCountBeforeFinishLevel", "levelNumberForFailCountBeforeFinishLevel", {}};
	std::map<std::string, std::vector<LevelProgressData>, std::less<>> levelsProgress;
	std::vector<std::string> unlockedLevelSets;

	std::vector<BoosterType> _unlockedBoosters;
	std::vector<BoosterType> _unlockedPreBoosters;
	std::vector<BonusType> _unlockedBonuses;
	std::array<std::vector<std::string>, 2> unlockedRoadblocks;
	std::array<NameTable<std::vector<std::string>>, 2> roadblockFriendPasses;
	std::vector<std::string> completedTutorials;

	std::vector<std::string> _collectedRewards;
	std::vector<TimedRewardStatusData> _timedRewardsStatus;
	std::vector<SpecialOfferData> _specialOffers;
	std::vector<SpecialEventUserData> _specialEvents;
	NameTable<std::string> _segments;

	std::map<BonusType, int> bonusUseCounts;
	std::map<BoosterType, int> boosterUseCounts;
	BackEndData _backEndData;

	std::unique_ptr<UserDailyChallengeData> _dailyChallengeData;
	std::unique_ptr<UserLevelData> _levelData;
	std::unique_ptr<UserSessionData> _sessionData;
	std::unique_ptr<GSAnalyticsData> _gsAnalyticsData;
	std::vector<Subscription> subscriptions;
};
