#pragma once

#include "board/Star.h"

// A star that does more than roam. It rests while it is frozen, and while a tutorial explains the game.
class ActingStar : public Star {
public:
	static void Describe(Description<ActingStar> &d) { d.Base<Star>(); }

protected:
	void Enabled() override;
	void UpdateLogic(float delta) override;
	// Called for each stretch of its time in which it may act.
	virtual void Act(float delta) = 0;

private:
	bool isTutorialRunning = false;
};
