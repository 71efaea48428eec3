#pragma once

#include "engine/base/Vectors.h"
#include "engine/scene/Component.h"

// Shakes its object and puts it back where it was. A stronger or longer shake may join one that runs.
class Shake : public Component {
public:
	// Shake by up to so many units for so many seconds. The shake grows until the given share of the time is over, then
	// dies down. In unscaled time it keeps its pace while the game is slowed down.
	void StartShake(float magnitude, float time, float maxMagnitudeTime = 0.f, bool useUnscaledTime = false);
	// End at once.
	void Reset();

	bool IsShaking() const { return isShaking; }
	// The strength of the shake as it is now.
	float Magnitude() const { return curMagnitude; }

protected:
	void Created() override { SetEnabled(false); }
	void Enabled() override;
	void Update() override;

private:
	void Move();

	vec3 defaultPos{0.f};
	bool isShaking = false;
	// At the peak, and now.
	float magnitude = 0.f, curMagnitude = 0.f;
	// In all, and left.
	float time = 0.f, curTime = 0.f;
	float maxMagnitudeTime = 0.f;
	bool useUnscaledTime = false;
	float frameTime = 0.f; // until the next movement of a slowed shake, in frames
};
