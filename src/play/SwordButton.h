#pragma once

#include "engine/render/Label.h"
#include "engine/scene/Animator.h"
#include "play/GameBoardButton.h"

// Shows how many swords the player has left in this level. One breaks before the player's eyes, and new ones are
// counted in.
class SwordButton : public GameBoardButton {
public:
	static void Describe(Description<SwordButton> &d);

	void SetSwordCount(int count, bool withAnimation);

private:
	// Called by the clips when the number should change.
	void OnChangeBadgeNumber();
	void OnChangeBadgeNumberWithAnimation();
	void ShowNumber(int number);

	Ref<Label> badgeLabel;
	int swordCount = -1;
	int shownNumber = 0;
};
