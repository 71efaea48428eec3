/*
 * Fills one row from a quest and shows either the button to collect or the plain reward, never
 * both.
 */
#include "ninjaplus/QuestRow.h"

#include "core/Localization.h"

void QuestRow::Describe(Description<QuestRow> &d)
{
	d.Field("questDescriptionLabel", &QuestRow::questDescriptionLabel);
	d.Field("infoAmountLabel", &QuestRow::infoAmountLabel);
	d.Field("rowIcon", &QuestRow::rowIcon);
	d.Field("collectButton", &QuestRow::collectButton);
	d.Field("rewardGroup", &QuestRow::rewardGroup);
}

void QuestRow::LoadQuestItem(const QuestDataItemNP &newItem, bool isCollectable)
{
	item = newItem;
	// The enumerator's name picks both sprite and text: FinishLevel gives "Quest FinishLevel" and
	// "NINJA_PLUS/QUEST_FinishLevel". Renaming an enumerator therefore means renaming those too.
	const std::string kind(NameOf(item.questItemType));
	rowIcon->SetSprite("Quest " + kind);
	questDescriptionLabel->SetText(Localization::Get("NINJA_PLUS/QUEST_" + kind, item.target));
	infoAmountLabel->SetText(std::to_string(item.rewardAmount));
	collectButton->SetText("+" + std::to_string(item.rewardAmount));
	collectButton->SetAttractionAnimation(true);
	UpdateCollectableStatus(isCollectable);
}

void QuestRow::UpdateCollectableStatus(bool isCollectable)
{
	collectButton->Owner().SetActive(isCollectable);
	rewardGroup->SetActive(!isCollectable);
}
