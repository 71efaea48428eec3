#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "ninjaplus/QuestDataNP.h"
#include "ui/StandardButton.h"

// One mission: what to do and what it pays. The button to collect that appears when it is done.
class QuestRow : public Component {
public:
	static void Describe(Description<QuestRow> &d);

	void LoadQuestItem(const QuestDataItemNP &item, bool isCollectable);
	void UpdateCollectableStatus(bool isCollectable);
	const QuestDataItemNP &questItem() const { return item; }
	// Where the reward comes from, in the world.
	vec3 rewardPosition() const { return collectButton->Owner().WorldPosition(); }

private:
	QuestDataItemNP item;
	Ref<Label> questDescriptionLabel, infoAmountLabel;
	Ref<SpriteRenderer> rowIcon;
	Ref<StandardButton> collectButton;
	Ref<Object> rewardGroup;
};
