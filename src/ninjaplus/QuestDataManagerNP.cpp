/*
 * Loads the quest list from the player's record, checks targets against the saved progress, and
 * stores the changed list together with the reward when a quest is collected.
 */
#include "ninjaplus/QuestDataManagerNP.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "ninjaplus/UserDataNP.h"

void QuestDataManagerNP::Init()
{
	const std::string questDataJson = UserDataNP::GetQuestData();
	const std::optional<QuestDataNP> stored = QuestDataNP::FromJson(questDataJson);
	// An empty text fails to parse as well, but it only means that nothing is stored yet, so it
	// brings no warning.
	if(!stored && !questDataJson.empty())
		Log::Warning("The quests were damaged and start anew: " + questDataJson);
	_questData = stored ? *stored : QuestDataNP::CreateNew();
}

bool QuestDataManagerNP::IsQuestCollectable(const QuestDataItemNP &item)
{
	switch(item.questItemType) {
	case QuestItemType::FinishLevel:
		return UserDataNP::GetLastCompletedLevel() >= item.target;
	case QuestItemType::ReachTrophies:
		return UserDataNP::GetNumTrophies() >= item.target;
	default:
		return false;
	}
}

int QuestDataManagerNP::GetNumberOfCollectableQuests() const
{
	return int(std::ranges::count_if(_questData.questItems, &QuestDataManagerNP::IsQuestCollectable));
}

std::vector<QuestDataItemNP> QuestDataManagerNP::ItemCollected(const QuestDataItemNP &item)
{
	// Read before the list changes, as item may refer to an entry that collecting removes.
	const int trophies = item.rewardType == RewardType::Trophies ? item.rewardAmount : 0;
	std::vector<QuestDataItemNP> added = _questData.ItemCollected(item);
	UserDataNP::RecordQuestCollected(_questData.ToJson(), trophies);
	return added;
}
