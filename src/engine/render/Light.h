#pragma once

#include "engine/base/Vectors.h"
#include "engine/scene/Describe.h"

// The key light. It shines along its object's z axis and casts real shadows when shadows are on.
class Light : public Component {
public:
	static void Describe(Description<Light> &d);

	Color color{1.f};
	float intensity = 1.f;
	// What reaches the shade: from above and from below.
	Color ambient{.52f, .56f, .7f, 1.f};
	Color ambientBelow{.3f, .24f, .28f, 1.f};

	static Light *Key();

protected:
	void Enabled() override;
	void Disabled() override;
};
