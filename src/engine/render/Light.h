#pragma once

#include "engine/base/Vectors.h"
#include "engine/scene/Describe.h"

// The light on a scene as plain values. Without a Light it falls from the upper left, over the viewer's shoulder.
struct LightValues {
	static constexpr float SHADOW_REACH = 7.f;

	vec3 place{-12.f, 16.f, -19.f}; // far away
	vec3 target{0.f};               // what it shines at; shadows are cast up to SHADOW_REACH around it
	vec3 color{1.02f, .97f, .88f};
	vec3 ambientAbove{.42f, .46f, .58f};
	vec3 ambientBelow{.24f, .2f, .24f};
};

// The key light of a scene. The newest one counts, so that a flash can take over for a moment.
class Light : public Component {
public:
	static void Describe(Description<Light> &d);

	Color color{1.02f, .97f, .88f, 1.f};
	float intensity = 1.f;
	// What reaches the shade: from above and from below.
	Color ambient{.42f, .46f, .58f, 1.f};
	Color ambientBelow{.24f, .2f, .24f, 1.f};

	// The light of the scene, or none.
	static Light *Key();
	static LightValues KeyValues();

protected:
	void Enabled() override;
	void Disabled() override;
};
