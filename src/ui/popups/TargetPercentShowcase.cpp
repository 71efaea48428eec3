/*
 * Draws a bar as up to two flat meshes and labels it with the percent left. Both Init methods set
 * the text, build the parts with ShowPart and start the endless pulse of the glowing one; XAt
 * turns shares into places along the bar. Created must have run before, as ShowPart fills the
 * meshes it makes.
 */
#include "ui/popups/TargetPercentShowcase.h"

#include <cmath>

#include "core/Localization.h"
#include "engine/base/Random.h"

// So much glows at least.
constexpr float LEAST_PART = .01f;

void TargetPercentShowcase::Describe(Description<TargetPercentShowcase> &d)
{
	d.Field("barOffset", &TargetPercentShowcase::barOffset);
	d.Field("size", &TargetPercentShowcase::size);
	d.Field("label", &TargetPercentShowcase::label);
	d.Field("targetBar", &TargetPercentShowcase::targetBar);
	d.Field("glowBar", &TargetPercentShowcase::glowBar);
	d.Field("ribbon", &TargetPercentShowcase::ribbon);
}

void TargetPercentShowcase::Created()
{
	targetBar->mesh = std::make_shared<Mesh>();
	glowBar->mesh = std::make_shared<Mesh>();
}

void TargetPercentShowcase::InitBambooBar(float currentPercent, float targetPercent)
{
	SetText(currentPercent - targetPercent);
	ribbon->Owner().SetActive(true);
	const float half = size.x / 2.f, ribbonHalf = ribbon->ShownSize().x * ribbon->Owner().Scale().x / 2.f;
	// The ribbon ends at the target mark, but its left edge stops at the bar's: with half a width
	// of .5 its centre stays at or above .5 - 2.945 = -2.445.
	XOf(ribbon->Owner()).set(std::max(XAt(targetPercent) - ribbonHalf, ribbonHalf - half));

	ShowPart(*targetBar, 0.f, targetPercent, 0.f);
	ShowPart(
		*glowBar, targetPercent, std::max(currentPercent, targetPercent + LEAST_PART), Random::Range(.025f, .075f));
	Pulse(Color(1.f, .847f, 0.f, 1.f), .65f);
}

void TargetPercentShowcase::InitHitPointBar(float leftShapePercent)
{
	SetText(leftShapePercent);
	ribbon->Owner().SetActive(false);
	targetBar->Owner().SetActive(false);
	glowBar->SetMaterial("Boss Bar");
	ShowPart(*glowBar, 0.f, leftShapePercent, Random::Range(.025f, .075f));
	Pulse(Color(1.f), .7f);
}

// Whole percents, but never none.
void TargetPercentShowcase::SetText(float left)
{
	label->SetText(Localization::Get("GAME_HELPER/SAVE_ME/ONLY_X_LEFT", std::max(int(std::lround(left * 100.f)), 1)));
}

float TargetPercentShowcase::XAt(float percentage) const
{
	// Share 0 lies at 5.89 * (.05 - .5) = -2.65 and share 1 at the right end, 2.945.
	return size.x * (barOffset + (1.f - barOffset) * percentage - .5f);
}

void TargetPercentShowcase::ShowPart(MeshRenderer &bar, float from, float to, float lean) const
{
	// A part from 0 also covers the offset, so it begins at the very edge and not at XAt(0).
	const float left = from > 0.f ? XAt(from) : -size.x / 2.f, right = XAt(to), half = size.y / 2.f;
	MeshData data;
	for(const vec2 corner :
		{vec2(left, -half), vec2(left, half), vec2(std::min(right + lean, size.x / 2.f), half), vec2(right, -half)}) {
		data.positions.emplace_back(corner, 0.f);
		// Reckoned from the whole bar, so each part shows its own stretch of the picture.
		data.uvs.push_back(corner / size + .5f);
	}
	data.parts[0] = {0, 1, 2, 0, 2, 3};
	bar.mesh->Set(std::move(data));
}

void TargetPercentShowcase::Pulse(Color color, float strength)
{
	glowBar->color = color;
	Sequence(this)
		.To(Field(*glowBar, &MeshRenderer::color), Color(vec3(color), strength), .5f)
		.Loop(-1, Sequence::Repeat::BackAndForth);
}
