// How DataManager reads the game data, and what it tells of them.

#include <algorithm>

#include "core/Config.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "data/rewards/DailyChallengeManager.h"
#include "data/rewards/RewardManager.h"
#include "engine/base/Log.h"
#include "level/Level.h"
#include "level/Segmentation.h"

// Turns the level, settings and daily challenge documents into the level sets, rewards and
// settings that the getters below hand out. Each document arrives through a content file object: a
// reader parses it, replaces what was held, and an event then tells the game. Levels depend on
// settings, so SetLevels completes them with the present settings before storing them, and
// UpdateGameSettings completes every stored set again after a change. Level and tutorial data sit
// behind shared pointers, so a reload swaps the pointer and leaves the old data alive for whoever
// still holds it.
void DataManager::ReadLevels(pugi::xml_document &document)
{
	LevelContent content(document, Config::totalLevel);
	if(content.tutorials.empty())
		Log::Warning("Tutorial XML is empty!");
	else
		tutorials = std::make_shared<std::vector<TutorialData>>(std::move(content.tutorials));
	if(content.roadblocks.empty())
		Log::Warning("Roadblocks XML is empty!");
	else
		roadblocks = std::move(content.roadblocks);
	SetLevels(Level::mainLevelSetName, std::move(content));
	// The version can still be read after the move, since SetLevels takes just the levels and the
	// two reward members out of content.
	levelFile.SetContentVersion(content.version);
}

void DataManager::ReadDailyChallenge(pugi::xml_document &document)
{
	LevelContent content(document, -1);
	SetLevels(DailyChallenge::generalSetName, std::move(content));
	dailyChallengeFile.SetContentVersion(content.version);
}

void DataManager::SetLevels(const std::string &levelSetName, LevelContent &&content)
{
	// The levels must be complete before they are stored, because GetLevels hands them out as
	// constant data.
	CompleteLevels(content.levels);
	levelSets[levelSetName] = std::make_shared<std::vector<LevelData>>(std::move(content.levels));
	rewardManager().SetLevelRewards(levelSetName, std::move(content.levelRewards));
	rewardManager().SetTimedLevelRewards(levelSetName, std::move(content.timedLevelRewards));
}

std::shared_ptr<GameSettings> DataManager::ParseSettings(pugi::xml_document &document) const
{
	Segmentation::SegmentDocument(document, {userData().segments().begin(), userData().segments().end()});
	// Reading starts from a copy of the present settings, so a value that Read leaves alone keeps
	// its present state, and a parse that fails halfway does not touch the settings in use.
	auto newSettings = std::make_shared<GameSettings>(*settings);
	newSettings->Read(document);
	return newSettings;
}

void DataManager::ReadSettings(pugi::xml_document &document)
{
	settings = ParseSettings(document);
	settingsFile.SetContentVersion(settings->settingsVersion);
}

void DataManager::CompleteLevels(std::vector<LevelData> &levels) const
{
	// Works on a copy of the references, because bossHp is bound to this object for the one
	// Resolve call. A boss that the settings do not list gets 0 hit points.
	LevelReferences references = settings->references;
	references.bossHp = [this](BossType type, int level) {
		const BossData *boss = settings->FindBoss(type);
		return boss ? boss->GetBossSettings(level).hitPoint : 0.f;
	};
	references.Resolve(levels);
}

void DataManager::CompleteAllLevels()
{
	// Whoever plays a level now goes on with the old one.
	for(auto &[name, levels] : levelSets) {
		auto completed = std::make_shared<std::vector<LevelData>>(*levels);
		CompleteLevels(*completed);
		levels = std::move(completed);
	}
}

// Each Prepare call gets a trial parse whose result is thrown away, so the data in use stays as it
// is until the matching update method loads the file.
void DataManager::CheckAndUpdateGameData()
{
	if(levelFile.Prepare([](pugi::xml_document &document) { LevelContent(document, Config::totalLevel); }))
		UpdateMainLevels();
	if(settingsFile.Prepare([this](pugi::xml_document &document) { ParseSettings(document); }))
		UpdateGameSettings();
	if(dailyChallengeFile.Prepare([](pugi::xml_document &document) { LevelContent(document, -1); }))
		UpdateDailyChallengeData();
	// UpdateGameSettings clears this flag, so settings that were already reloaded above are not
	// loaded a second time.
	if(gameSettingsMustUpdate)
		UpdateGameSettings();
}

void DataManager::UpdateGameData()
{
	// Levels read here are completed with the old settings at first; the settings update that
	// follows completes them again with the new ones.
	UpdateMainLevels();
	UpdateGameSettings();
	UpdateDailyChallengeData();
}

void DataManager::UpdateMainLevels()
{
	levelFile.Load([this](pugi::xml_document &document) { ReadLevels(document); });
	EventManager::LevelDataChanged();
}

void DataManager::UpdateDailyChallengeData()
{
	dailyChallengeFile.Load([this](pugi::xml_document &document) { ReadDailyChallenge(document); });
	EventManager::DailyChallengeDataChanged();
}

void DataManager::UpdateGameSettings()
{
	settingsFile.Load([this](pugi::xml_document &document) { ReadSettings(document); });
	// This comes before the event, so that a listener asking for levels gets those that match the
	// new settings.
	CompleteAllLevels();
	gameSettingsMustUpdate = false;
	EventManager::GameSettingsChanged();
}

std::shared_ptr<const std::vector<LevelData>> DataManager::GetLevels(std::string_view levelSetName) const
{
	const auto it = levelSets.find(levelSetName);
	return it != levelSets.end() ? it->second : nullptr;
}

std::shared_ptr<const LevelData> DataManager::GetLevelData(std::string_view levelSetName, int levelNumber) const
{
	const auto levels = GetLevels(levelSetName);
	// Level numbers start at 1: in a set of three, number 3 gives index 2 and number 4 gives null.
	// The lower bound is needed because 0 would pass the size test and then give index -1.
	const bool isThere = levels && levelNumber >= 1 && size_t(levelNumber) <= levels->size();
	// The pointer shares ownership of the whole vector, so one level keeps its set alive after the
	// set is replaced.
	return isThere ? std::shared_ptr<const LevelData>(levels, &(*levels)[levelNumber - 1]) : nullptr;
}

int DataManager::GetTotalLevelCount(std::string_view levelSetName) const
{
	const auto levels = GetLevels(levelSetName);
	return levels ? int(levels->size()) : 0;
}

// The reference leads into the member that ReadLevels replaces, so it should not be kept across a
// level reload.
const std::vector<RoadblockData> &DataManager::GetRoadblockData(std::string_view levelSetName) const
{
	static const std::vector<RoadblockData> none;
	return levelSetName == Level::mainLevelSetName ? roadblocks : none;
}

std::shared_ptr<const StoreCoinPack> DataManager::GetCoinPack(std::string_view packId) const
{
	const auto it = std::ranges::find(settings->coinPacks, packId, &StoreCoinPack::id);
	return it != settings->coinPacks.end() ? Part(&*it) : nullptr;
}

std::shared_ptr<const SetSettingsData> DataManager::GetSetSettings(int setId) const
{
	return Part(settings->references.setSettings, setId);
}

std::shared_ptr<const ShapeSettingsData> DataManager::GetShapeSettings(int presetId) const
{
	return Part(settings->references.shapePresets, presetId);
}

std::shared_ptr<const DecalData> DataManager::GetShapeDecalData(int id) const
{
	return Part(settings->references.shapeDecals, id);
}

std::shared_ptr<const DecalData> DataManager::GetShapeBorderData(int id) const
{
	return Part(settings->references.shapeBorders, id);
}

// Gives -1 for a type that is not listed, which callers must tell apart from a real level. With
// the pairs (A, 5) and (A, 8), A unlocks at 8.
template<class Type>
static int FindUnlockLevel(const GameSettings::UnlockLevels<Type> &levels, Type type)
{
	// A type that is listed twice has its last level.
	const auto it = std::ranges::find(levels.rbegin(), levels.rend(), type, &std::pair<Type, int>::first);
	return it != levels.rend() ? it->second : -1;
}

int DataManager::GetBoosterUnlockLevel(BoosterType type) const
{
	return FindUnlockLevel(settings->boosterUnlockLevels, type);
}

int DataManager::GetPreBoosterUnlockLevel(BoosterType type) const
{
	return FindUnlockLevel(settings->preBoosterUnlockLevels, type);
}

int DataManager::GetBonusUnlockLevel(BonusType type) const
{
	return FindUnlockLevel(settings->bonusUnlockLevels, type);
}

int DataManager::defaultEnergySlotCount() const
{
	const InGameItemSettings *energy = settings->FindItem(InGameItemKeys::GetEnergyKey());
	return energy ? energy->maxAmount : 0;
}
