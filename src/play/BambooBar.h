#pragma once

#include "play/SliceBar.h"

// Shows how much of the board is left. A ribbon is tied to it where the stage is won; it falls with the piece that
// takes it along.
class BambooBar : public SliceBar {
public:
	static void Describe(Description<BambooBar> &d);

	void Init(float width) override;
	void SetPercentage(float percentage, float slicePower) override;
	// Move the ribbon, or tie a new one on after the delay.
	void SetTargetPercentage(float percentage, float animDelay);
	void ChangeTargetPercentageWithBooster(float percentage);
	// Whole again, with its ribbon.
	void Reset(float targetPercentage);

	// In the world.
	vec3 ribbonPosition() const;

private:
	vec3 RibbonPlace() const;

	Ref<Object> ribbon;
	float _targetPercentage = 0.f;
	Sequence tying;
};
