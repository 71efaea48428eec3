#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "services/Achievement.h"

// Tells of one achievement: its picture, its name and what it takes. One that the player does not have yet is pale.
class AchievementRow : public Component {
public:
	static void Describe(Description<AchievementRow> &d);

	void Init(Achievement achievement, bool isAchieved);

private:
	Ref<SpriteRenderer> background, disc, picture, check;
	Ref<Label> nameLabel, textLabel;
};
