#pragma once

#include "ui/popups/LevelFailedContent.h"

// Ends a lost level of Ninja Plus, and offers boosters for the next try.
class LevelFailedContentNP : public LevelFailedContent {
public:
	static void Describe(Description<LevelFailedContentNP> &d) { d.Base<LevelFailedContent>(); }

	void Init(PlayedLevel &level) override;
};
