#pragma once

#include "engine/render/Label.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// Shows how little of a stage was left when the player lost: the bar of the board or of the boss, with the missing part
// glowing.
class TargetPercentShowcase : public Component {
public:
	static void Describe(Description<TargetPercentShowcase> &d);

	// Shares of the board, 0..1: what is left, and what should be.
	void InitBambooBar(float currentPercent, float targetPercent);
	// The share of his hit points that the boss has left.
	void InitHitPointBar(float leftShapePercent);

protected:
	void Created() override;

private:
	// From one share to another; the right edge leans, as if cut by a slash.
	void ShowPart(MeshRenderer &bar, float from, float to, float lean) const;
	void Pulse(Color color, float strength);
	void SetText(float left);
	float XAt(float percentage) const;

	// The share of the bar's length that is always there.
	float barOffset = .05f;
	vec2 size{5.89f, .28f};
	Ref<Label> label;
	Ref<MeshRenderer> targetBar, glowBar;
	Ref<SpriteRenderer> ribbon;
};
