#pragma once

#include "core/GameTypes.h"
#include "ui/popups/RewardSlashRay.h"

// The flash along a cut of the board. It waits in the scene, is shown for each cut, and goes with the level.
class SlashRay : public RewardSlashRay {
public:
	static void Describe(Description<SlashRay> &d);

	void Show(vec3 point1, vec3 point2);
	SlashType type = SlashType::Normal;

protected:
	void Enabled() override;
};
