#pragma once

#include "core/GameTypes.h"
#include "engine/scene/Describe.h"

// The flash along a cut. Its template's clip shows it and hides it again.
class SlashRay : public Component {
public:
	static void Describe(Description<SlashRay> &d);

	void Show(vec3 point1, vec3 point2);
	SlashType type = SlashType::Normal;

protected:
	void Enabled() override;

private:
	void OnSlashAnimDidFinish();

	// How large it is for each unit of the cut, and at least.
	vec2 scaleFactor{.25f}, minScale{.5f};
};
