#pragma once

#include "ui/popups/LevelStartPopupContent.h"

// Opens before a level of Ninja Plus: its four boards, the powers of the player's streak, and the boosters that he can
// take along.
class LevelStartPopupContentNP : public LevelStartPopupContent {
public:
	static void Describe(Description<LevelStartPopupContentNP> &d) { d.Base<LevelStartPopupContent>(); }

protected:
	void Fill() override;
	void StartLevel() override;
};
