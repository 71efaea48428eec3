#pragma once

#include "board/Star.h"

// A star within a whirling blade. Where it turns back on its path, the blade first has to slow down and spin up again.
class SawStar : public Star {
public:
	static void Describe(Description<SawStar> &d);

	Ref<Object> blade;

protected:
	void UpdateLogic(float delta) override;
	void UpdateTransform(float delta) override;

private:
	float spin = 0.f; // degrees a second
	float bladeAngle = 0.f;
};
