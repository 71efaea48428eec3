#pragma once

#include <functional>

#include "engine/render/Label.h"
#include "engine/scene/Sequence.h"

// A line of text that explains a power-up when the player has it for the first time. It fades away once it is no longer
// true.
class GameHudInfo : public Component {
public:
	static void Describe(Description<GameHudInfo> &d);

	// place says where, and again when the screen has changed.
	void Show(std::function<vec2()> place, std::function<bool()> isTrue);

protected:
	void Enabled() override;
	void Update() override;

private:
	void Fit();
	void FadeTo(float alpha);

	Ref<Label> label;
	float labelSize = 0.f, wrapWidth = 0.f; // on the reference screen
	std::function<vec2()> place;
	std::function<bool()> isTrue;
	Sequence fading;
};
