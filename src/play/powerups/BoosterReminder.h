#pragma once

#include "core/GameTypes.h"
#include "play/tutorial/TutorialHand.h"
#include "play/tutorial/TutorialMask.h"

// Points at a booster when a player who often loses a level has forgotten it. The back end advises it; it happens once
// in a level, as soon as enough swords are broken, and ends with the next touch or lesson. It belongs on the GameBoard.
class BoosterReminder : public Component {
protected:
	void Enabled() override;

private:
	void OnStageReady(int stage);
	void OnStageStart();
	void Hide();

	BoosterType boosterToRemind = BoosterType::None;
	// Swords still to lose before it shows.
	int64_t damageToRemindBooster = 0;
	Ref<TutorialHand> hand;
	Ref<TutorialMask> mask;
};
