#pragma once

#include "engine/render/Label.h"
#include "engine/scene/Sequence.h"

// One more slash for the boards to come: it appears between two stages, spins, and flies to the others.
class StageEndExtraSlash : public Component {
public:
	static void Describe(Description<StageEndExtraSlash> &d);

	// The target is in the world. A slash that the player's streak has given says so.
	void PlayAnimation(vec3 endPosition, bool isStreakPower);

	// Real seconds until it arrives.
	static constexpr float FLIGHT_TIME = 1.65f;

protected:
	void Enabled() override;
	void Update() override;

private:
	Ref<Object> slash;
	Ref<Label> streakPowerLabel;
	// Degrees a second, and by how much they grow in each second.
	float rotationSpeed = 0.f;
	float angularAcceleration = 3500.f;
	bool slowDown = false;
};
