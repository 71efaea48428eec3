#pragma once

#include "ui/PopupContent.h"
#include "ui/popups/PlayedLevel.h"
#include "ui/popups/PreBoosterRow.h"

// Offers the boosters that help from the start of a level to a player who begins it anew. The level goes on when this
// has left.
class PreboosterContent : public PopupContent {
public:
	static void Describe(Description<PreboosterContent> &d);

	void Init(PlayedLevel &level);

private:
	void On_ButtonUp(Button *button);

	Ref<PlayedLevel> gameController;
	Ref<PreBoosterRow> boosterContainer;
};
