// What reaches DataManager from the back end: special events, newer versions, and friends' gifts.

#include <algorithm>

#include "core/AppVersion.h"
#include "core/BundleInfo.h"
#include "core/Config.h"
#include "core/EventManager.h"
#include "core/Keys.h"
#include "data/DataManager.h"
#include "data/rewards/DailyChallengeManager.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "level/Level.h"
#include "services/AnalyticsManager.h"
#include "services/SocialRecords.h"
#include "services/VWMessages.h"

// Keeps the special events in step with the user data, loads their levels, and passes on what the
// back end sends. An event begins as a saved user entry; LoadEventAssets notes the address and
// version being loaded on the event and starts the download. Both callbacks find the event again
// by that pair through TakeLoadingEvent, and a finished bundle ends in SetLevels under the event's
// name. The handshake decides on app updates before it starts any download of game data, and
// friends' messages become roadblock passes or collected energy.
SpecialEventData *DataManager::GetSpecialEvent(std::string_view eventName) const
{
	const auto it =
		std::ranges::find(_specialEvents, eventName, [](const auto &event) { return event->GetEventName(); });
	return it != _specialEvents.end() ? it->get() : nullptr;
}

SpecialEventData &DataManager::AddSpecialEvent(const SpecialEventUserData &event)
{
	// Events are held through unique pointers, so this reference stays good when the vector grows.
	return *_specialEvents.emplace_back(std::make_unique<SpecialEventData>(
		event.eventName, "", 0, event.requiredLevelStars, event.startTime, event.endTime));
}

void DataManager::LoadSpecialEvents()
{
	// Assets loaded here are passed on as not new, so their arrival neither writes user data nor
	// raises an event.
	for(const SpecialEventUserData &saved : userData().specialEvents()) {
		SpecialEventData &event = AddSpecialEvent(saved);
		// Nothing is fetched at the start.
		if(downloads && !saved.url.empty() && downloads->IsAssetBundleCached(saved.url, saved.version))
			LoadEventAssets(event, saved.url, saved.version, false);
	}
}

void DataManager::LoadMissingEventAssets()
{
	for(const SpecialEventUserData &saved : userData().specialEvents()) {
		SpecialEventData *event = GetSpecialEvent(saved.eventName);
		// An event is left alone while a download is noted on it or once its levels are there. A
		// failed download clears the note, so a later call can try again.
		if(downloads && event && !saved.url.empty() && event->downloadingUrl.empty() && !HasLevelSet(saved.eventName))
			LoadEventAssets(*event, saved.url, saved.version, true);
	}
}

void DataManager::UpdateSpecialEvents()
{
	const std::vector<SpecialEventUserData> &listed = userData().specialEvents();
	// An event that the user data no longer lists is switched off but stays in the vector, so
	// pointers to it remain good.
	for(const auto &event : _specialEvents)
		event->SetEnabled(userData().GetSpecialEvent(event->GetEventName()));
	bool isChanged = false;
	for(const SpecialEventUserData &saved : listed) {
		SpecialEventData *event = GetSpecialEvent(saved.eventName);
		if(!event) {
			AddSpecialEvent(saved);
			isChanged = true;
			continue;
		}
		if(event->GetStartTime() != saved.startTime || event->GetEndTime() != saved.endTime) {
			event->UpdateTime(saved.startTime, saved.endTime);
			isChanged = true;
		}
		// A saved version is news only if it is neither being loaded nor already loaded. With
		// version 4 loaded and nothing under way, a saved 5 counts as a change and a saved 4 does
		// not.
		isChanged |= saved.version != event->downloadingVersion && saved.version != event->GetVersion();
	}
	if(isChanged)
		EventManager::SpecialEventsChanged();
}

void DataManager::OnSpecialEventURLsLoaded(const NameTable<GSAssetURL> &events)
{
	for(const auto &[name, asset] : events)
		if(SpecialEventData *event = GetSpecialEvent(name); event && downloads)
			LoadEventAssets(*event, asset.url, asset.version, true);
}

void DataManager::LoadEventAssets(SpecialEventData &event, const std::string &url, int version, bool isNew)
{
	// The pair must be noted before the download starts, or a callback could not find its event. A
	// newer load overwrites it: if version 2 is asked for while version 1 is under way, the late
	// answer for version 1 matches nothing and is dropped.
	event.downloadingUrl = url;
	event.downloadingVersion = version;
	downloads->DownloadAssetBundle(
		url, version, [this, isNew](const std::string &url, int version) { OnEventAssetLoaded(url, version, isNew); },
		[this](const std::string &url, int version) { TakeLoadingEvent(url, version); });
}

// Clears the note as it hands the event over, so one download is answered once. Null means that no
// event is waiting for this address and version.
SpecialEventData *DataManager::TakeLoadingEvent(const std::string &url, int version)
{
	for(const auto &event : _specialEvents)
		if(event->downloadingUrl == url && event->downloadingVersion == version) {
			event->downloadingUrl.clear();
			event->downloadingVersion = 0;
			return event.get();
		}
	return nullptr;
}

void DataManager::OnEventAssetLoaded(const std::string &url, int version, bool isNew)
{
	SpecialEventData *event = TakeLoadingEvent(url, version);
	if(!event)
		return;
	event->SetUrl(url);
	event->SetVersion(version);
	if(isNew) {
		const std::string &name = event->GetEventName();
		userData().SetSpecialEventUrl(name, url, version, false);
		// Once special events as a whole are unlocked, a new event opens straight away if the
		// better star total of the main set's two modes reaches what it requires.
		if(userData().IsLevelSetUnlocked(SpecialEventData::generalSetName, LevelMode::Casual) &&
			GetBigestLevelStarCountInSet(Level::mainLevelSetName) >= event->GetRequiredLevelStars())
			userData().LevelSetUnlocked(name, LevelMode::Casual, false);
		userData().Save();
	}
	InitSpecialEventData(*event);
	if(isNew)
		EventManager::SpecialEventAssetChanged(event->GetEventName());
}

void DataManager::InitSpecialEventData(SpecialEventData &event)
{
	// LevelContent is built before SetLevels is entered, so a format error in the bundle leaves
	// the event's earlier levels in place. Success returns from inside the block and so skips the
	// warning at the end.
	try {
		const auto assets = event.InitAssets(
			[this](const std::string &url, int version) { return downloads->GetAssetBundle(url, version); },
			Keys::GameData());
		if(assets)
			return SetLevels(event.GetEventName(), LevelContent(*assets, Config::totalLevel));
	} catch(const FormatError &error) {
		Log::Warning(error.what());
	}
	Log::Warning(event.GetEventName() + " Assets are corrupted!");
}

void DataManager::IngestHandShakeData(const HandShakeData &handShakeData)
{
	// The result is used unchecked, so the app's own version text must be one that Parse accepts.
	const AppVersion current = *AppVersion::Parse(BundleInfo::version);
	// A forced update ends the method here: no game data is downloaded and the daily challenge is
	// not set up. With the app at 2.0, a forced minimum of 2.1 does this and one of 2.0 does not.
	if(const auto force = AppVersion::Parse(handShakeData.minForceVersion)) {
		_appUpdateRequired = *force > current;
		if(_appUpdateRequired)
			return EventManager::AppUpdateRequired();
	}
	if(const auto warn = AppVersion::Parse(handShakeData.minWarnVersion); warn && *warn > current) {
		// The player is told again only when the back end's version is newer than the one last
		// recommended, or when none was stored that can be parsed.
		const auto recommended = AppVersion::Parse(Preferences::GetText("LastRecommendedAppVersion"));
		if(!recommended || *recommended < *warn) {
			_appUpdateRecommended = true;
			EventManager::AppUpdateRecommended();
		}
	}
	if(downloads) {
		// These callbacks merely announce that new data is ready; the update methods are what put
		// it to use.
		levelFile.Download(*downloads, handShakeData.levels, [] { EventManager::NewLevelDataReady(); });
		settingsFile.Download(*downloads, handShakeData.settings, [] { EventManager::NewGameSettingsReady(); });
		dailyChallengeFile.Download(
			*downloads, handShakeData.dailyLevels, [] { EventManager::NewDailyChallengeDataReady(); });
	}
	dailyChallengeManager().InitDailyChallenge(false);
}

void DataManager::OnFinishProcessingMessage(const VWMessages::Message &message)
{
	if(message.type == VWMessages::MessageType::RoadBlockSent) {
		RoadblockPassReceivedFromFriend(message.roadBlockId, message.fromFacebookId);
		AnalyticsManager::GainResource(
			AnalyticsManager::ResourceCurrency::RoadblockPass, 1, AnalyticsManager::ResourceItemType::Gift, "Friend");
	} else if(message.type == VWMessages::MessageType::LifeSent) {
		// The gift goes to the collected store, not to the energy item. It is reported as gained
		// energy later, when UseCollectedEnergy moves it over.
		EnergyReceivedFromFriend(1);
		AnalyticsManager::LogEvent("Social:Energy:GiftReceived", 1.f);
	}
}
