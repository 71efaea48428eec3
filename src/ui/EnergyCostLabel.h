#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

// What something costs in lives: a number with a heart behind it, both centred together.
class EnergyCostLabel : public Component {
public:
	static void Describe(Description<EnergyCostLabel> &d);

	// Shows it as well.
	void SetCount(int count);
	void Show() { Owner().SetActive(true); }
	void Hide() { Owner().SetActive(false); }

private:
	Ref<Label> label;
	Ref<SpriteRenderer> icon;
	float space = .1f;
};
