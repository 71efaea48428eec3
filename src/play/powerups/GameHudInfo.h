#pragma once

#include <functional>

#include "engine/render/Label.h"
#include "engine/scene/Sequence.h"

// A line of text that explains a power-up when the player has it for the first time. It fades away once it is no longer
// true.
class GameHudInfo : public Component {
public:
	static void Describe(Description<GameHudInfo> &d);

	void Show(vec2 place, std::function<bool()> isTrue);

protected:
	void Enabled() override;
	void Update() override;

private:
	void FadeTo(float alpha);

	Ref<Label> label;
	std::function<bool()> isTrue;
	Sequence fading;
};
