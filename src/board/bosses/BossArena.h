#pragma once

#include <optional>
#include <string>

#include "board/BoardKeeper.h"

// The level as the boss of a stage sees it: a board whose edges he can armour and whose cuts he can undo. The component
// that runs the level is one.
class BossArena : public BoardKeeper {
public:
	// Whether the stage's board is there. Between two stages there is none.
	virtual bool hasBoard() const = 0;
	// Put iron on the edge of the board that starts at that corner.
	virtual IronEdge *AddIronEdge(int shapePointIndex) = 0;

	// Remember from now on what is cut off, and what the player earned for it.
	virtual void RememberCuts() = 0;
	// Undo the last cut: its piece flies back, and its points are gone. Gives the hit points that it had cost the boss,
	// or none when nothing can come back now.
	virtual std::optional<float> UndoCut() = 0;

	virtual void BossAttacked(BossType type) = 0;
	// Teach the player what helps against the boss.
	virtual void StartTutorial(const std::string &name) = 0;
	// Show the share of his hit points that he has left. The power is that of the slash that hurt him, 0 for none.
	virtual void ShowBossLife(float share, float slicePower) = 0;
};
