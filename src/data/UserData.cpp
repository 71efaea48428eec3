/*
 * Holds the player's main save: a record of values tied to XML paths by a table, with items,
 * levels, unlocks and statistics read beside it. The constructor loads this file first, because
 * the four other data files are opened with the player id that it settles on. Set changes record
 * and tree together and writes the file only when asked. A save that succeeds also lets the other
 * files retry theirs.
 */
#include "data/UserData.h"

#include <algorithm>

#include "core/AppVersion.h"
#include "core/BundleInfo.h"
#include "core/EventManager.h"
#include "core/MainTimer.h"
#include "data/DataManager.h"
#include "data/GSAnalyticsData.h"
#include "data/InGameItemKeys.h"
#include "data/UserDailyChallengeData.h"
#include "data/UserDataIO.h"
#include "data/UserLevelData.h"
#include "data/UserSessionData.h"
#include "data/XmlFields.h"
#include "level/Level.h"
#include "services/AnalyticsManager.h"

namespace {

constexpr const char *ROOT = "UserData";

// The sections of a new game, in their order.
constexpr const char *NEW_SECTIONS[] = {"Player", "PlayerStatus", "Resources", "InGameItems", "UnlockedBoosters",
	"UnlockedPreBoosters", "UnlockedBonuses", "Roadblocks/Unlocked/Casual", "Roadblocks/Unlocked/Ninja",
	"Roadblocks/FriendPass/Casual", "Roadblocks/FriendPass/Ninja", "CompletedTutorials", "LevelsStatus",
	"LevelsProgress", "UnlockedLevelSets", "Segments"};

}

// Misspelt names stand in players' files and must stay.
const XmlFields<UserData::Values> &UserData::Places()
{
	// A path changed here would no longer find its value in the files that players already have.
	static const XmlFields<Values> places = {
		{"Player/PlayerId", &Values::playerId},
		{"Player/DisplayName", &Values::displayName},
		{"Player/UserName", &Values::userName},
		{"Player/Password", &Values::password},
		{"Player/FacebookId", &Values::facebookId},
		{"Player/DidRegisterUserName", &Values::didRegisterUserName},
		{"Player/TestUser", &Values::isTestUser},
		{"Player/PlayerGender", &Values::playerGender},
		{"Player/LastPlayedVersion", &Values::lastPlayedVersion},

		{"Resources/HardCoin", &Values::hardCoin},
		{"Resources/SoftCoin", &Values::softCoin},
		{"Resources/CollectedEnergy", &Values::collectedEnergyCount},

		{"PlayerStatus/DidSpendMoney", &Values::didSpendMoney},
		{"PlayerStatus/EnergyRefillVideoTrackTime", &Values::energyRefillVideoTrackTime},
		{"PlayerStatus/EnegryRefillVideoTrackCount", &Values::energyRefillVideoTrackCount},
		{"PlayerStatus/SaveMeRewardVideoTrackTime", &Values::saveMeRewardVideoTrackTime},
		{"PlayerStatus/SaveMeRewardVideoTrackCount", &Values::saveMeRewardVideoTrackCount},
		{"PlayerStatus/BonusMissCountForReminder", &Values::bonusMissCountForReminder},
		{"PlayerStatus/BonusTouchReminderStartCountForNewBonuses", &Values::bonusTouchReminderStartCountForNewBonuses},
		{"PlayerStatus/FriendIdsForFriendReward", &Values::friendIdsForFriendReward},
		{"PlayerStatus/LastSeenNewsId", &Values::lastSeenNewsId},
		{"PlayerStatus/SaveMeOfferDismissCountAfterUse", &Values::saveMeOfferDismissCount},
		{"PlayerStatus/SaveMeLastPurchaseTime", &Values::saveMeLastPurchaseTime},
		{"PlayerStatus/OutOfSwordOfferDismissCountAfterUse", &Values::outOfSwordOfferDismissCount},
		{"PlayerStatus/OutOfSwordLastPurchaseTime", &Values::outOfSwordLastPurchaseTime},

		{"LevelsStatus/CurrentLevelMode", &Values::currentLevelMode},
		{"LevelsStatus/PlayedLevelSets", &Values::playedLevelSets},
		{"Rewards/UserSettings/LevelRewardPopupHelperButtonShowCount", &Values::levelRewardPopupHelperButtonShowCount},
	};
	return places;
}

UserData::UserData(const std::string &playerId, DataManager &dataManager, MainTimer &mainTimer)
	: UserDataFile("UserData", "User Data"), dataManager(dataManager), mainTimer(mainTimer),
	  _currentLevelSetName(Level::mainLevelSetName)
{
	// Has to come before Init, as a later call would also drop any timers that loading had
	// started.
	mainTimer.RemoveAll();
	Init(playerId, ROOT);
	// The id is asked for only now, since OnXmlLoaded may have replaced the one passed in with the
	// one from the file. The "this->" is needed because the parameter of the same name hides the
	// method.
	_dailyChallengeData = std::make_unique<UserDailyChallengeData>(this->playerId());
	_levelData = std::make_unique<UserLevelData>(this->playerId());
	_sessionData = std::make_unique<UserSessionData>(this->playerId());
	_gsAnalyticsData = std::make_unique<GSAnalyticsData>(this->playerId());
	// The handlers capture this. They are added last, so that no event reaches the object before
	// its other data files exist.
	subscriptions.push_back(
		EventManager::OnInGameItemChanged.Subscribe([this](InGameItem *item) { OnInGameItemChanged(*item); }));
	subscriptions.push_back(EventManager::OnGameSettingsChanged.Subscribe([this] { OnGameSettingsChanged(); }));
}

UserData::~UserData()
{
	// They count for items that end here.
	mainTimer.RemoveAll();
}

void UserData::OnXmlCreated()
{
	for(const char *section : NEW_SECTIONS)
		XmlNodes::Open(Root(), section);
	// The calls from here on pass false, so that the one Save at the end writes the new game in a
	// single go.
	Set(values.playerId, playerId(), false);
	// Until the back end knows a name.
	SetDisplayName(guestPlayerName, false);
	SetUserName(Utils::RandomUserName(), false);
	SetPassword(Utils::RandomPassword(), false);
	LevelSetUnlocked(Level::mainLevelSetName, LevelMode::Casual, false);
	Save();
}

void UserData::OnXmlLoaded()
{
	// Runs before the reads below, so that they see whatever it changes in the tree.
	UpdateUserDataBySaveVersion();
	Places().ReadWhatFits(values, Root());
	// A valid id in the file wins over the one given to the constructor. Otherwise the given one
	// is put into record and tree, without a save of its own.
	if(UserDataIO::IsPlayerId(values.playerId))
		_playerId = values.playerId;
	else
		Set(values.playerId, playerId(), false);
	// A value outside the enum has no name and is replaced by Casual.
	if(NameOf(values.currentLevelMode).empty())
		values.currentLevelMode = LevelMode::Casual;
	// A count below zero, such as -5 coins, is loaded as 0.
	for(int *count : {&values.hardCoin, &values.softCoin, &values.collectedEnergyCount})
		*count = std::max(*count, 0);
	ReadItemsAndGoods();
	ReadLevels();
	ReadUnlocks();
	ReadRewardsAndOffers();
	ReadStatistics();
}

void UserData::OnSaved(bool written)
{
	if(!written)
		return EventManager::UserDataSaveFailed();
	// Now that the disk has room again, the others can go too.
	SaveOthersAgainIfFailed();
	EventManager::UserDataSaved();
}

void UserData::SaveAgainIfFailed()
{
	// The base is named because an unqualified call would come back to this override without end.
	UserDataFile::SaveAgainIfFailed();
	SaveOthersAgainIfFailed();
}

void UserData::SaveOthersAgainIfFailed()
{
	for(UserDataFile *file : OtherFiles())
		file->SaveAgainIfFailed();
}

std::array<UserDataFile *, 4> UserData::OtherFiles()
{
	// These are plain pointers for a short use; the unique_ptr members keep the ownership.
	return {_dailyChallengeData.get(), _levelData.get(), _sessionData.get(), _gsAnalyticsData.get()};
}

void UserData::CheckVersionChanges()
{
	// This is empty when the stored version cannot be parsed. The roadblock steps are then
	// skipped, but the running version is still recorded below.
	const auto played = AppVersion::Parse(lastPlayedGameVersion());
	// Only a rise goes on: a player who last used 1.2 passes here under 1.3, while one who already
	// used 1.3 returns.
	if(played && *played >= *AppVersion::Parse(BundleInfo::version))
		return;
	if(played) {
		const std::string &main = Level::mainLevelSetName;
		// There are two loops so that the roadblocks of both modes are updated before the unlocks
		// of either are fixed.
		for(const LevelMode mode : {LevelMode::Casual, LevelMode::Ninja})
			dataManager.UpdateRoadblocks(main, mode, false);
		for(const LevelMode mode : {LevelMode::Casual, LevelMode::Ninja})
			FixUnlockedRoadblocksByLastFinishedLevel(main, mode);
	}
	// Recorded last: if the game ends before this line, the next check still sees the old version
	// and goes through the steps again.
	SetLastPlayedVersion(BundleInfo::version, true);
}

bool UserData::SaveIf(bool save)
{
	if(save)
		Save();
	// True means changed, not written. Set passes it on to its caller even when save is false.
	return true;
}

template<class T>
bool UserData::Set(T &value, const T &newValue, bool save)
{
	// False tells the caller that nothing changed; tree and file are left alone, even when save is
	// true.
	if(value == newValue)
		return false;
	value = newValue;
	// Comes after the assignment, because the new content is taken from the record. value
	// therefore has to be a member of values, not a copy.
	Places().Write(values, value, Root());
	return SaveIf(save);
}

// The template's body is only in this file, so other translation units can use Set just for types
// listed here. Another type used from there would fail to link until it gets its own line.
template bool UserData::Set(int &, const int &, bool);
template bool UserData::Set(int64_t &, const int64_t &, bool);
template bool UserData::Set(bool &, const bool &, bool);
template bool UserData::Set(std::string &, const std::string &, bool);
template bool UserData::Set(std::vector<std::string> &, const std::vector<std::string> &, bool);
template bool UserData::Set(LevelMode &, const LevelMode &, bool);

void UserData::SetBackEndData(const BackEndData &data, bool save)
{
	_backEndData = data;
	// This goes round the table of places: the whole data is kept as one JSON text in a single
	// node. Nothing is compared as in Set, so the same data given again is still written to the
	// file when save is true.
	XmlNodes::ChangeNodeValue(Root(), "BackEndData", data.ToJson());
	SaveIf(save);
}
