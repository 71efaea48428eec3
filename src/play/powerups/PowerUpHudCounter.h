#pragma once

#include "engine/render/Label.h"
#include "play/powerups/PowerUpHudIcon.h"

// An icon with the number of something that the player holds. With the last of them it disappears.
class PowerUpHudCounter : public PowerUpHudIcon {
public:
	static void Describe(Description<PowerUpHudCounter> &d);

	int count() const { return _count; }
	void SetCount(int count);

private:
	Ref<Label> label;
	int _count = 1;
};
