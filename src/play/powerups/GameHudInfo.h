#pragma once

#include <functional>

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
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
	void SetAlpha(float alpha);

	Ref<Label> label;
	Ref<SpriteRenderer> plate; // grows with the text; may be missing
	std::function<vec2()> place;
	std::function<bool()> isTrue;
	Sequence fading;
};
