#pragma once

#include "ninjaplus/MainMenuNP.h"
#include "ninjaplus/QuestRow.h"
#include "ui/PopupContent.h"

// The player's missions. A reward that he collects flies to his trophies, and the next missions move up.
class QuestsPopupContentNP : public PopupContent {
public:
	static void Describe(Description<QuestsPopupContentNP> &d);

	void Init(MainMenuNP &mainMenu);

	void OnExitScreen() override;

private:
	void On_ButtonUp(Button *button);
	void Collect(QuestRow &row);
	QuestRow &AddRow(const QuestDataItemNP &item);
	Routine UpdateRows(std::vector<QuestDataItemNP> addedQuests, float delay);

	Ref<MainMenuNP> mainMenu;
	Ref<Object> rowParent;
	// From the top.
	std::vector<Ref<QuestRow>> questRows;
};
