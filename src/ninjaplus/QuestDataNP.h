#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/NamedEnum.h"

// What a quest asks for, and what it pays. Their numbers stand in the player's record.
NAMED_ENUM(QuestItemType, None, FinishLevel, ReachTrophies, ReachStreak)
NAMED_ENUM(RewardType, None, Trophies)

// One goal of the player: a level to finish, or a number of trophies to reach.
struct QuestDataItemNP {
	QuestItemType questItemType = QuestItemType::None;
	int target = 0;
	RewardType rewardType = RewardType::Trophies;
	int rewardAmount = 0;

	bool operator==(const QuestDataItemNP &) const = default;
};

// The open quests of the player. Each one that is collected brings the next, so that from the first on there are always
// two levels to finish and one number of trophies to reach.
struct QuestDataNP {
	std::vector<QuestDataItemNP> questItems;
	// The highest targets that there ever were.
	int highestAddedReachLevelQuest = 0;
	int highestAddedReachTrophiesQuest = 0;

	// What a new player begins with.
	static QuestDataNP CreateNew();
	// Take the quest out and give those that follow it.
	std::vector<QuestDataItemNP> ItemCollected(const QuestDataItemNP &item);

	std::string ToJson() const;
	// None for a text that is no such record.
	static std::optional<QuestDataNP> FromJson(const std::string &text);

private:
	QuestDataItemNP AddFinishLevelQuest(int level);
	QuestDataItemNP AddReachTrophiesQuest(int targetTrophyCount);
};
