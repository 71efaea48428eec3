/*
 * Holds the open quests and works out which ones follow a collected one. The two highest targets
 * are kept beside the list, because the next target is reckoned from them even after the quests
 * themselves are gone. The JSON text carries both, so a reloaded record goes on where it stopped.
 */
#include "ninjaplus/QuestDataNP.h"

#include <algorithm>
#include <nlohmann/json.hpp>

using Json = nlohmann::ordered_json;

namespace {

constexpr int FIRST_LEVEL = 3, LEVEL_STEP = 5, LEVEL_REWARD = 5;
constexpr int FIRST_TROPHIES = 10, SECOND_TROPHIES = 35, TROPHY_STEP = 40, TROPHY_REWARD = 10;
constexpr size_t MOST_QUESTS = 3;

}

QuestDataNP QuestDataNP::CreateNew()
{
	QuestDataNP data;
	data.AddFinishLevelQuest(FIRST_LEVEL);
	return data;
}

std::vector<QuestDataItemNP> QuestDataNP::ItemCollected(const QuestDataItemNP &collected)
{
	const QuestDataItemNP item = collected; // it may stand in the list
	if(const auto it = std::ranges::find(questItems, item); it != questItems.end())
		questItems.erase(it);

	std::vector<QuestDataItemNP> added;
	const auto addLevel = [&] {
		// The next multiple of LEVEL_STEP above the highest level so far: 3 gives 5, and 5 gives
		// 10.
		added.push_back(AddFinishLevelQuest((highestAddedReachLevelQuest / LEVEL_STEP + 1) * LEVEL_STEP));
	};
	if(item.questItemType == QuestItemType::FinishLevel) {
		addLevel();
		// Collecting level 3 from a new record empties the list, so levels 5 and 10 come in, then
		// 10 trophies. From a full list of three, a level brings just one successor.
		if(questItems.size() < MOST_QUESTS)
			addLevel();
	}
	if(questItems.size() >= MOST_QUESTS)
		return added;
	// Trophy targets run 10, 35, 80, 120. From 35 on, the last target is rounded up to a multiple
	// of 40 and one step is added: (35 + 39) / 40 + 1 = 2, times 40 is 80.
	if(highestAddedReachTrophiesQuest <= 0)
		added.push_back(AddReachTrophiesQuest(FIRST_TROPHIES));
	else if(item.questItemType == QuestItemType::ReachTrophies)
		added.push_back(AddReachTrophiesQuest(
			highestAddedReachTrophiesQuest < SECOND_TROPHIES
				? SECOND_TROPHIES
				: ((highestAddedReachTrophiesQuest + TROPHY_STEP - 1) / TROPHY_STEP + 1) * TROPHY_STEP));
	return added;
}

QuestDataItemNP QuestDataNP::AddFinishLevelQuest(int level)
{
	highestAddedReachLevelQuest = std::max(highestAddedReachLevelQuest, level);
	return questItems.emplace_back(
		QuestDataItemNP{QuestItemType::FinishLevel, level, RewardType::Trophies, LEVEL_REWARD});
}

QuestDataItemNP QuestDataNP::AddReachTrophiesQuest(int targetTrophyCount)
{
	highestAddedReachTrophiesQuest = std::max(highestAddedReachTrophiesQuest, targetTrophyCount);
	return questItems.emplace_back(
		QuestDataItemNP{QuestItemType::ReachTrophies, targetTrophyCount, RewardType::Trophies, TROPHY_REWARD});
}

std::string QuestDataNP::ToJson() const
{
	Json items = Json::array();
	for(const QuestDataItemNP &item : questItems)
		items.push_back({{"questItemType", int(item.questItemType)}, {"target", item.target},
			{"rewardType", int(item.rewardType)}, {"rewardAmount", item.rewardAmount}});
	return Json{{"questItems", items}, {"highestAddedReachLevelQuest", highestAddedReachLevelQuest},
		{"highestAddedReachTrophiesQuest", highestAddedReachTrophiesQuest}}
		.dump();
}

std::optional<QuestDataNP> QuestDataNP::FromJson(const std::string &text)
{
	// Malformed text, a missing key or a wrong type throws, and the half-filled data is dropped
	// with it.
	try {
		const Json json = Json::parse(text);
		QuestDataNP data;
		for(const Json &item : json.at("questItems"))
			data.questItems.push_back({QuestItemType(item.at("questItemType").get<int>()), item.at("target"),
				RewardType(item.at("rewardType").get<int>()), item.at("rewardAmount")});
		data.highestAddedReachLevelQuest = json.at("highestAddedReachLevelQuest");
		data.highestAddedReachTrophiesQuest = json.at("highestAddedReachTrophiesQuest");
		return data;
	} catch(const Json::exception &) {
		return std::nullopt;
	}
}
