/*
 * Brings up the game data and the player's saved game, and keeps the settings that belong to the
 * device. The constructor loads in a fixed order, then subscribes to the events that change the
 * player or the data. Device settings are read once from the preferences and afterwards answered
 * from members, so a setter has to change both. A switch of player replaces the UserData object
 * and repeats the steps that depend on it. Changes that call for other game settings only raise
 * gameSettingsMustUpdate.
 */
#include "data/DataManager.h"

#include "core/AppVersion.h"
#include "core/BundleInfo.h"
#include "core/Config.h"
#include "core/EventManager.h"
#include "data/UserDataIO.h"
#include "data/rewards/DailyChallengeManager.h"
#include "data/rewards/RewardManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "level/Level.h"
#include "services/GSEventManager.h"

namespace {

// The first manager made takes this place and keeps it; a further one works without being found
// through Instance.
DataManager *instance = nullptr;

// Misspelt names stand in players' preferences and must stay.
const GameDataFile::Kind LEVEL_KIND = {
	.name = Config::levelDataFilename,
	.analyticsName = "LevelData",
	.builtInVersion = BundleInfo::builtInLevelDataVersion,
	.waitingKey = "WaitingToPrepairLevelDataVersion",
	.lastDownloadedKey = "LastDownladedLevelDataVersion",
	.lastUsedKey = "LastUsedLevelDataVersion",
	.downloadedEvent = "GameData:LevelData:DownloadCompleted:Ver",
};
const GameDataFile::Kind SETTINGS_KIND = {
	.name = Config::gameSettingsFilename,
	.analyticsName = "GameSettings",
	.builtInVersion = BundleInfo::builtInGameSettingsVersion,
	.waitingKey = "WaitingToPrepairGameSettingsVersion",
	.lastDownloadedKey = "LastDownloadedGameSettingsVersion",
	.lastUsedKey = "LastUsedGameSettingsVersion",
	.downloadedEvent = "GameData:GameSettings:DownloadComplete:Ver",
};
const GameDataFile::Kind DAILY_CHALLENGE_KIND = {
	.name = Config::dailyChallengeDataFilename,
	.analyticsName = "DailyChallenge",
	.builtInVersion = BundleInfo::builtInDailyChallengeVersion,
	.waitingKey = "WaitingToPrepairDailyChallengeVersion",
	.lastDownloadedKey = "LastDownloadedDailyChallengeDataVersion",
	.lastUsedKey = "LastUsedDailyChallengeDataVersion",
	.downloadedEvent = "GameData:DailyChallenge:DownloadCompleted:Ver",
};

// Whole numbers that the preferences keep as text, since they can be large.
int64_t GetNumber(const std::string &key)
{
	const std::string text = Preferences::GetText(key);
	return text.empty() ? 0 : ValueText::ParseOr<int64_t>(text, key);
}

void SetNumber(const std::string &key, int64_t number)
{
	Preferences::Set(key, std::to_string(number));
}

// True unless the player has switched it off.
bool IsSwitchedOn(const std::string &key)
{
	// A key that was never written counts as 1, so a new player starts with everything on.
	return Preferences::GetInt(key, 1) == 1;
}

}

DataManager *DataManager::Instance()
{
	return instance;
}

// The order matters: the player's segments choose among the settings, the settings complete the levels, and only with
// all of that can the player's items, energy and roadblocks be set up.
DataManager::DataManager(MainTimer &mainTimer, Downloads *downloads)
	: mainTimer(mainTimer), downloads(downloads), levelFile(LEVEL_KIND), settingsFile(SETTINGS_KIND),
	  dailyChallengeFile(DAILY_CHALLENGE_KIND)
{
	// Has to come first, because the saved game is opened by the _currentPlayerId that this finds.
	LoadUserSettings();
	_userData = std::make_unique<UserData>(_currentPlayerId, *this, mainTimer);
	_rewardManager = std::make_unique<RewardManager>(*this);
	_storeOfferManager = std::make_unique<StoreOfferManager>(*this);
	_dailyChallengeManager = std::make_unique<DailyChallengeManager>(*this);

	settingsFile.LoadFirst([this](pugi::xml_document &document) { ReadSettings(document); });
	levelFile.LoadFirst([this](pugi::xml_document &document) { ReadLevels(document); });
	dailyChallengeFile.LoadFirst([this](pugi::xml_document &document) { ReadDailyChallenge(document); });
	LoadSpecialEvents();
	ApplySettingsToUser();
	// The id inside the saved game wins over the one from the preferences and is written back
	// there.
	ChangeCurrentPlayerId(userData().playerId());

	// The handlers use this object. Their subscriptions are the last member and so the first to be
	// destroyed, while what the handlers touch is still there.
	const auto follow = [this](auto &event, auto handler) { subscriptions.push_back(event.Subscribe(handler)); };
	follow(EventManager::OnUserDataChanged, [this](UserData *) { OnUserDataChanged(); });
	// Only a mark: nothing is read again in the middle of the event.
	follow(EventManager::OnUserSegmentChanged, [this] { gameSettingsMustUpdate = true; });
	follow(Preferences::OnSaveFailed, [] { EventManager::UserDataSaveFailed(); });
	follow(EventManager::OnTimerIsUp, [this](Timer *timer) { OnTimerIsUp(timer); });
	follow(EventManager::OnSpecialEventsUserDataUpdated, [this] { UpdateSpecialEvents(); });
	follow(GSEventManager::OnFinishProcessingMessage,
		[this](const VWMessages::Message &message) { OnFinishProcessingMessage(message); });
	follow(GSEventManager::OnHandShakeCompleted, [this](bool isSuccess) {
		if(isSuccess)
			LoadMissingEventAssets();
	});
	follow(GSEventManager::OnEventURLsLoaded,
		[this](const GSEventManager::AssetURLs &events) { OnSpecialEventURLsLoaded(events); });

	// Until here Instance gives null for the first manager, so nothing that the loading above
	// calls may rely on it. The version check of the player comes after it and can.
	if(!instance)
		instance = this;
	userData().CheckVersionChanges();
}

DataManager::~DataManager()
{
	// A manager that never took the place must not clear it for the one that did.
	if(instance == this)
		instance = nullptr;
}

void DataManager::LoadUserSettings()
{
	_gameLaunchCount = GetNumber("GameLaunchCount") + 1;
	SetNumber("GameLaunchCount", _gameLaunchCount);
	_gameInstallTime = GetNumber("GameInstallTime");
	// Nothing stored reads as 0, so the first launch writes the present time and later launches
	// keep it.
	if(_gameInstallTime < 1) {
		_gameInstallTime = Utils::GetGMTInSeconds();
		SetNumber("GameInstallTime", _gameInstallTime);
	}
	_currentPlayerId = Preferences::GetText("CurrentPlayerId", UserData::guestPlayerName);
	// A damaged or foreign text in the preferences leads to the guest instead of a saved game
	// under an impossible name.
	if(!UserDataIO::IsPlayerId(_currentPlayerId))
		_currentPlayerId = UserData::guestPlayerName;
	_remoteNotificationRegisteredOnce = Preferences::GetInt("RemoteNotificationRegisteredOnce") == 1;
	_welcomeSocialPopupLastShowTime = GetNumber("WelcomeSocialPopupLastShowTime");
	_isSoundEnabled = IsSwitchedOn("SoundEnabled");
	_isMusicEnabled = IsSwitchedOn("MusicEnabled");
	_isReminderNotificationsEnabled = IsSwitchedOn("ReminderNotificationsEnabled");
	_isDebugModeEnable = Preferences::GetInt("DebMo") == 1;
}

// Needed after each new UserData, once the settings are read: it sets up the player's items. It
// also starts the wait in CheckAndUpdateUserData afresh.
void DataManager::ApplySettingsToUser()
{
	userData().InitSettings(settings->inGameItems, settings->basic.rememberLastLevelMode);
	_lastUserDataSyncTime = Utils::GetGMTInSeconds();
}

void DataManager::ChangeCurrentPlayerId(const std::string &playerId)
{
	_currentPlayerId = playerId;
	Preferences::Set("CurrentPlayerId", playerId);
}

void DataManager::OnUserDataChanged()
{
	ChangeCurrentPlayerId(userData().playerId());
}

std::string DataManager::GetAllPlayerIds() const
{
	return Preferences::GetText("PlayerIdsUsedOnDevice");
}

// Afterwards the former UserData is gone, and references to it must not be used; take the returned
// one. An id that is not valid changes nothing and gives back the present player.
UserData &DataManager::SwitchPlayer(const std::string &playerId, const ServerData &serverData)
{
	if(!UserDataIO::IsPlayerId(playerId))
		return userData();
	// The old player's progress is written while his object is still the current one.
	userData().Save();
	ChangeCurrentPlayerId(playerId);
	std::vector<std::string> ids = ValueText::ParseNames(GetAllPlayerIds());
	const bool isKnown = Utils::Contains(ids, playerId);
	Log::Info(std::string("User Already Exists:") + (isKnown ? "True" : "False"));
	if(!isKnown) {
		ids.push_back(playerId);
		Preferences::Set("PlayerIdsUsedOnDevice", ValueText::WriteNames(ids));
	}
	Preferences::Save();

	// The old game stays until the new one is there.
	_userData = std::make_unique<UserData>(playerId, *this, mainTimer);
	ApplySettingsToUser();
	// Comes after ApplySettingsToUser, so that the server's data meet items that are already set
	// up.
	userData().IngestServerData(serverData);
	userData().CheckVersionChanges();
	// The new player's segments may choose other settings.
	gameSettingsMustUpdate = true;
	CheckVersionChanges();
	// Told last, when the new player's data are complete, since listeners may ask for them at
	// once.
	EventManager::UserChanged(playerId, &userData());
	return userData();
}

bool DataManager::CheckAndUpdateUserData()
{
	const int64_t now = Utils::GetGMTInSeconds();
	// With a minimum of 300 seconds, asking after 300 gives false and after 301 true. A false
	// answer leaves the time alone, so asking often does not put off the next sync.
	if(float(now - _lastUserDataSyncTime) <= settings->basic.userDataMinSyncTime)
		return false;
	_lastUserDataSyncTime = now;
	return true;
}

void DataManager::SetSoundEnabled(bool enabled)
{
	// exchange stores the new value and gives the old one. When they are equal, neither the
	// preferences nor the listeners hear of it.
	if(std::exchange(_isSoundEnabled, enabled) == enabled)
		return;
	Preferences::Set("SoundEnabled", int(enabled));
	EventManager::SoundStatusChanged(enabled);
}

void DataManager::SetMusicEnabled(bool enabled)
{
	if(std::exchange(_isMusicEnabled, enabled) == enabled)
		return;
	Preferences::Set("MusicEnabled", int(enabled));
	EventManager::MusicStatusChanged(enabled);
}

void DataManager::SetReminderNotificationsEnabled(bool enabled)
{
	_isReminderNotificationsEnabled = enabled;
	Preferences::Set("ReminderNotificationsEnabled", int(enabled));
}

void DataManager::SetDebugModeEnable(bool enabled)
{
	_isDebugModeEnable = enabled;
	Preferences::Set("DebMo", int(enabled));
}

void DataManager::SetRemoteNotificationRegisteredOnce(bool registered)
{
	if(std::exchange(_remoteNotificationRegisteredOnce, registered) == registered)
		return;
	Preferences::Set("RemoteNotificationRegisteredOnce", int(registered));
	// Saved at once, unlike the switches above, which leave that to a later save.
	Preferences::Save();
}

void DataManager::SetWelcomeSocialPopupLastShowTime(int64_t time)
{
	_welcomeSocialPopupLastShowTime = time;
	SetNumber("WelcomeSocialPopupLastShowTime", time);
}

void DataManager::InitFirstFrameSettings()
{
	// Later calls do nothing. SwitchPlayer goes to CheckVersionChanges directly and does not
	// depend on this flag.
	if(!std::exchange(_firstFrameSettingsInited, true))
		CheckVersionChanges();
}

static bool IsVersionToPrompt()
{
	return AppVersion::Parse(Config::BUILD_VERSION_FOR_PROMPT_UPDATE_DIALOG) == AppVersion::Parse(BundleInfo::version);
}

void DataManager::CheckVersionChanges()
{
	const std::string installed = Preferences::GetText("LAST_INSTALLED_VERSION");
	const auto version = AppVersion::Parse(installed);
	// An older build leaves the higher number standing, so going from 1.3 to 1.2 and back is not
	// taken for an update. BundleInfo::version must be a text that Parse understands, as its
	// result is used without a test.
	if(version && *version >= *AppVersion::Parse(BundleInfo::version))
		return;
	// Without a readable earlier version this is a new installation, and there is nothing to
	// announce; the version is just noted.
	if(version && IsVersionToPrompt())
		SetShouldPromtUpdateDialog(true);
	Preferences::Set("LAST_INSTALLED_VERSION", BundleInfo::version);
}

bool DataManager::shouldPromtUpdateDialog() const
{
	// The version is tested again because the stored flag outlives an update: a "1" left by one
	// build stays silent in a later build that has no news.
	return Preferences::GetText("SHOW_UPDATE_DIALOG") == "1" && IsVersionToPrompt();
}

void DataManager::SetShouldPromtUpdateDialog(bool should)
{
	Preferences::Set("SHOW_UPDATE_DIALOG", should ? "1" : "0");
}
