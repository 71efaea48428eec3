#pragma once

#include "ninjaplus/QuestDataNP.h"

// Keeps the player's quests, knows which have been reached, and pays for them.
class QuestDataManagerNP {
public:
	// Read the player's record, or begin a new one.
	void Init();

	const QuestDataNP &questData() const { return _questData; }
	static bool IsQuestCollectable(const QuestDataItemNP &item);
	int GetNumberOfCollectableQuests() const;
	// The player has the reward now. Gives the quests that follow.
	std::vector<QuestDataItemNP> ItemCollected(const QuestDataItemNP &item);

private:
	QuestDataNP _questData;
};
