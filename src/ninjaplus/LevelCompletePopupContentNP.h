#pragma once

#include "ui/popups/LevelCompletePopupContent.h"

// Celebrates a won level of Ninja Plus, the trophy that it earned, and how long the player's streak is now.
class LevelCompletePopupContentNP : public LevelCompletePopupContent {
public:
	static void Describe(Description<LevelCompletePopupContentNP> &d);

	void Init(PlayedLevel &level) override;

private:
	// For a level that was never lost.
	Ref<Object> firstTryBadge;
};
