/*
 * Reads the settings, the levels and the daily challenge from texts in memory, with the parsers of
 * the game's own data types, and gathers a line for each thing that breaks a rule. Run goes
 * through the files in turn; Read parses one and hands it to a block of checks, and these report
 * through Expect, which notes a problem and lets the work go on. The settings come first because
 * the levels of both other files are compared with the bosses in them. A file that cannot be
 * parsed costs only its own checks.
 */
#include "data/ContentCheck.h"

#include <algorithm>
#include <set>

#include "core/BundleInfo.h"
#include "core/Config.h"
#include "data/GameSettings.h"
#include "data/InGameItemKeys.h"
#include "data/LevelContent.h"
#include "data/XmlNodes.h"
#include "data/rewards/DailyChallengeManager.h"
#include "data/rewards/RewardManager.h"
#include "level/Roadblock.h"

namespace {

class Check {
public:
	explicit Check(const std::map<std::string, std::string> &files) : files(files) {}

	std::vector<std::string> Run()
	{
		// Lives outside the blocks because the two later ones look up bosses in it. If the
		// settings cannot be read, their bosses may be missing here, and boss stages are then
		// reported as well.
		GameSettings settings;
		Read(Config::gameSettingsFilename, [&](pugi::xml_document &document) {
			settings.Read(document);
			Expect(
				settings.settingsVersion == BundleInfo::builtInGameSettingsVersion, "the version is not this build's");
			CheckItems(settings);
			CheckStore(settings);
			CheckPlay(settings);
			CheckRewards(settings.rewards.rewards);
		});
		Read(Config::levelDataFilename, [&](pugi::xml_document &document) {
			const LevelContent content(document, Config::totalLevel);
			Expect(content.version == BundleInfo::builtInLevelDataVersion, "the version is not this build's");
			CheckBosses(settings, content.levels);
			CheckRewards(content.levelRewards);
			CheckRewards(content.timedLevelRewards);
			CheckMapRewards(content.levelRewards);
			CheckMapRewards(content.timedLevelRewards);
			// A gift starts at triggerLevel and must be reached by level. If the two need
			// different roadblock passes, a barrier lies between them and the player could be held
			// up there while the gift runs out.
			for(const TimedRewardData &gift : content.timedLevelRewards)
				Expect(Roadblock::NeededRoadblockPass(gift.triggerLevel) == Roadblock::NeededRoadblockPass(gift.level),
					gift.id + " runs out behind a closed barrier");
			for(const RoadblockData &roadblock : content.roadblocks)
				Expect(Roadblock::GetRoadblockLevel(roadblock.id) > 0, "there is no roadblock " + roadblock.id);
		});
		Read(Config::dailyChallengeDataFilename, [&](pugi::xml_document &document) {
			const LevelContent content(document, -1);
			Expect(content.version == BundleInfo::builtInDailyChallengeVersion, "the version is not this build's");
			CheckBosses(settings, content.levels);
			CheckDailyLevels(content.levels);
		});
		return problems;
	}

private:
	// Sets the filename that Expect puts before each problem, so checks belong inside the block
	// given as use.
	template<class Use>
	void Read(const std::string &name, Use use)
	{
		filename = name;
		pugi::xml_document document;
		const auto file = files.find(name);
		// A file that is not in the map is parsed as an empty text. That has no document element,
		// so it fails and is reported like a damaged one.
		const pugi::xml_parse_result result = document.load_string(file != files.end() ? file->second.c_str() : "");
		Expect(result, result.description());
		if(!result)
			return;
		// A FormatError ends the block where it was thrown: what was found before stays in the
		// list, the rest of this file goes unchecked, and Run continues with the next file.
		try {
			use(document);
		} catch(const FormatError &error) {
			Expect(false, error.what());
		}
	}

	void Expect(bool isGood, const std::string &problem)
	{
		if(!isGood)
			problems.push_back(filename + ": " + problem);
	}

	// The member can be a data member or a method without arguments, as std::invoke takes both.
	// list[0] stands only inside decltype and is never evaluated, so an empty list is fine. A
	// value that is there three times is reported twice, once for each repetition.
	template<class List, class Member>
	void ExpectUnique(const List &list, Member member, const char *what)
	{
		std::set<std::decay_t<decltype(std::invoke(member, list[0]))>> known;
		for(const auto &entry : list)
			Expect(known.insert(std::invoke(member, entry)).second, std::string("a ") + what + " is there twice");
	}

	void CheckItems(const GameSettings &settings)
	{
		ExpectUnique(settings.inGameItems, &InGameItemSettings::key, "key of an item");
		std::vector<std::string> keys = {InGameItemKeys::GetEnergyKey(), InGameItemKeys::GetExtraEnergySlotKey(),
			InGameItemKeys::GetSaveMeKey(), InGameItemKeys::GetExtraSwordKey(),
			InGameItemKeys::GetRoadblockKey(LevelMode::Casual), InGameItemKeys::GetRoadblockKey(LevelMode::Ninja)};
		// A booster type with an empty key is not sold as an item and is passed over; the others
		// join the list of things that must have a price.
		for(const auto &type : EnumValues<BoosterType>)
			if(const std::string key = InGameItemKeys::GetBoosterKey(type.value); !key.empty())
				keys.push_back(key);
		for(const std::string &key : keys) {
			const InGameItemSettings *item = settings.FindItem(key);
			// The null test has to come first, since a key without settings gives no item to look
			// into.
			Expect(item && item->cost.cost > 0 && item->cost.itemCount > 0, key + " cannot be bought");
		}
		// A purchase fills the energy up, and so does time.
		if(const InGameItemSettings *energy = settings.FindItem(InGameItemKeys::GetEnergyKey()))
			Expect(energy->cost.itemCount == energy->maxAmount &&
					   energy->timeCost.maxAutoFillCount == energy->maxAmount && energy->timeCost.amount > 0,
				"energy must refill up to its limit");
	}

	void CheckStore(const GameSettings &settings)
	{
		constexpr int TILES_IN_ROW = 3, ROWS = 3;
		ExpectUnique(settings.coinPacks, &StoreCoinPack::id, "coin pack");
		const int hard = int(std::ranges::count(settings.coinPacks, CoinType::Hard, &StoreCoinPack::coinType));
		const int soft = int(settings.coinPacks.size()) - hard;
		// Rounds up, because a row that is only partly filled still takes its place. Hard and soft
		// packs do not share a row: 4 hard and 3 soft need 2 + 1 = 3 rows and fit, while 4 and 4
		// need 2 + 2 = 4 and do not, though 8 tiles would fit into 9 places.
		const auto rows = [](int packs) { return (packs + TILES_IN_ROW - 1) / TILES_IN_ROW; };
		Expect(hard > 0 && soft > 0, "there are no coins to buy");
		Expect(rows(hard) + rows(soft) <= ROWS, "the store has no room for so many coin packs");
		ExpectUnique(settings.offerPacks, &StoreOfferPack::id, "offer");
		// Exactly one: a second pack with this id is as wrong as none.
		Expect(std::ranges::count(settings.offerPacks, "StarterPack", &StoreOfferPack::id) == 1,
			"there is no StarterPack");
		for(const StoreOfferPack &pack : settings.offerPacks)
			Expect(
				pack.colorSet >= StoreOfferPack::PackColor::Blue && pack.colorSet <= StoreOfferPack::PackColor::Green,
				"nobody knows the colour of the " + pack.id);
	}

	void CheckPlay(const GameSettings &settings)
	{
		constexpr size_t BOSS_BOOSTERS = 3;
		// One value of the enum has no speed of its own, so the lists are one shorter than the
		// enum. A new type of obstacle needs an entry in both lists.
		const size_t obstacles = EnumValues<ObstacleType>.size() - 1;
		Expect(settings.basic.maxFailedCountInLevel > 0, "a level needs a sword");
		Expect(settings.basic.defaultObstacleSpeeds.size() == obstacles &&
				   settings.basic.defaultObstacleRotationSpeeds.size() == obstacles,
			"each type of obstacle needs its speeds");
		Expect(settings.bossBoosters.size() == BOSS_BOOSTERS, "boss fights know three swords");
		Expect(settings.powerUp.buddhaBonusGainTimeToStartZenMode > 0.f, "the zen mode would start with the first cut");
		Expect(!settings.references.setSettings.empty() && !settings.references.shapePresets.empty(),
			"boards have no look");
		for(const std::string &id :
			{RewardManager::facebookConnectRewardsKey, RewardManager::facebookFriendsRewardsKey})
			Expect(std::ranges::count(settings.rewards.rewards, id, &RewardData::id) == 1, "there is no reward " + id);
		Expect(!settings.dailyChallenge.rewardsInXML.empty(), "the daily challenge has no reward");
	}

	template<class Reward>
	void CheckRewards(const std::vector<Reward> &rewards)
	{
		ExpectUnique(rewards, &Reward::id, "reward");
		for(const Reward &reward : rewards)
			Expect(RewardManager::GetRewardPrefixAndParamater(reward.id).isValid,
				"nobody could take the reward " + reward.id);
	}

	// Who takes a reward from the map is shown one kind of thing.
	template<class Reward>
	void CheckMapRewards(const std::vector<Reward> &rewards)
	{
		for(const Reward &reward : rewards) {
			// A random choice counts as one kind however many goods it draws from; otherwise each
			// of the goods counts. Two goods without coins give 1 when random and pass, but 2 when
			// not and fail. Coins beside a random choice give 2 and fail too.
			const int goods = reward.isVGoodsRandom ? !reward.vGoods.IsEmpty() : int(reward.vGoods.Size());
			Expect(
				(reward.hardCoin > 0) + (reward.softCoin > 0) + goods == 1, reward.id + " must hold one kind of thing");
		}
	}

	void CheckBosses(const GameSettings &settings, const std::vector<LevelData> &levels)
	{
		for(const LevelData &level : levels)
			for(const LevelStageData &stage : level.stages) {
				const BossData *boss = settings.FindBoss(stage.boss.type);
				// Only stages in boss mode are held to this; others may name a boss that does not
				// exist. A level beyond the boss's list is reported although GetBossSettings would
				// fall back to the last one, so that a wrong number does not go unnoticed.
				Expect(stage.gameMode != GameMode::Boss || (boss && size_t(stage.boss.level) <= boss->settings.size()),
					"there is no boss " + std::string(NameOf(stage.boss.type)) + " of level " +
						std::to_string(stage.boss.level));
			}
	}

	void CheckDailyLevels(const std::vector<LevelData> &levels)
	{
		ExpectUnique(levels, &LevelData::id, "level's id");
		// Parts count from 0, so with a totalPart of 3 the levels must cover 0, 1 and 2. Several
		// levels may share a part.
		for(int part = 0; part < DailyChallengeManager::totalPart; ++part)
			Expect(std::ranges::count(levels, part, &LevelData::dcPartId) > 0,
				"no level is for part " + std::to_string(part));
	}

	// Only a reference: the caller's map must outlive the check. FindProblems uses its Check up
	// within one expression.
	const std::map<std::string, std::string> &files;
	// The file being read now, for the text of the problems.
	std::string filename;
	std::vector<std::string> problems;
};

}

std::vector<std::string> ContentCheck::FindProblems(const std::map<std::string, std::string> &files)
{
	return Check(files).Run();
}
