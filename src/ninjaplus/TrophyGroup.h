#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Sequence.h"

// Shows how many trophies the player has. Those that are still on their way to it are not counted yet.
class TrophyGroup : public Component {
public:
	static void Describe(Description<TrophyGroup> &d);

	void SetNumTrophies(int trophyCount);
	// Seconds of real time.
	void AddTrophiesWithDelay(int toAdd, float delay);
	// Above popups, or where it belongs.
	void SetRaised(bool raised);
	// Where trophies fly to, in the world.
	vec3 trophyPosition() const { return trophyIcon->Owner().WorldPosition(); }

private:
	Ref<Label> trophyCountLabel;
	Ref<SpriteRenderer> trophyIcon;
	int numTrophies = 0;
};
