#pragma once

#include "ui/popups/LevelFailedContent.h"

// Asks a player who is about to lose his streak whether he wants to try the level again. Who doesn't stays where he
// was.
class YouWillLoseStreakContent : public LevelFailedContent {
public:
	static void Describe(Description<YouWillLoseStreakContent> &d) { d.Base<LevelFailedContent>(); }

protected:
	void Cancel() override { popup().Close(true, true); }
	void Log(const std::string &) const override {}
};
