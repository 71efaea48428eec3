#pragma once

#include "engine/render/Label.h"
#include "ui/PopupContent.h"
#include "ui/Scroller.h"

// Lists all achievements, those of the player first.
class AchievementsContent : public PopupContent {
public:
	static void Describe(Description<AchievementsContent> &d);

	void Init();

private:
	Ref<Label> countLabel;
	Ref<Scroller> scroller;
	Ref<Object> content;
};
