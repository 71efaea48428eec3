#pragma once

#include "ninjaplus/TrophyGroup.h"

// Hands over the trophies that the player has won: all goes dark, the trophy shines before him and flies to the others.
class RewardAnimationLayer : public Component {
public:
	static void Describe(Description<RewardAnimationLayer> &d);

	void PlayTrophyAnimation(int numTrophies, TrophyGroup &trophyGroup);

private:
	Ref<SpriteRenderer> backgroundSprite;
	Ref<Object> trophy, rays;
	Ref<Label> amountLabel;
};
