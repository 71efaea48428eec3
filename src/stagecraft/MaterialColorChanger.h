#pragma once

#include <string_view>
#include <vector>

#include "engine/render/Renderer.h"
#include "engine/scene/Sequence.h"

// A material of a renderer, and the colours between which it changes. Templates write it as "index:#from:#to".
struct ColorChangerMaterial {
	int index = 0;
	Color from{1.f};
	Color to{1.f};

	static bool Parse(std::string_view text, ColorChangerMaterial &value);
};

// Changes the colours of an object's materials together, by one number.
class MaterialColorChanger : public Component {
public:
	static void Describe(Description<MaterialColorChanger> &d);

	// 0 shows the first colours, 1 the second.
	void Change(float newRatio);
	void Change(float newRatio, float time);
	float Ratio() const { return ratio; }

protected:
	void Created() override;

private:
	std::vector<ColorChangerMaterial> materials;
	Ref<Renderer> renderer;
	float ratio = 0.f;
	Sequence change;
};
