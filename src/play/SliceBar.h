#pragma once

#include <string>

#include "engine/render/MeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// The bar across the top of the screen: a long piece of something that is cut shorter and shorter. What a slash takes
// off falls away. It glows when little is missing. Shares are 0..1; power is that of the slash.
class SliceBar : public Component {
public:
	static void Describe(Description<SliceBar> &d);

	// Fit a HUD of that width, now that it is there or has changed.
	virtual void Init(float width);
	// Something hides so much of the left end, in the HUD's units. What stays filled is seen beside it.
	void CoverLeftEnd(float width);
	virtual void SetPercentage(float percentage, float slicePower);
	// Whole again.
	void Reset();

	// Of the bar with its frame.
	vec2 size() const { return _size; }

protected:
	void Enabled() override;

	// Cut the bar down to the share and throw off the rest.
	Object &CreateSlice(float percentage, float slicePower);
	// Glow while value is small and above 0.
	void CheckGlow(float value);
	// The length of the whole, in the bar's own units.
	float Length() const { return textureSize.x; }

	float currentPercentage = 1.f;

private:
	static constexpr float LEAST_SEEN = .03f;

	// The x of the right end.
	float XAt(float percentage) const;
	void ShowQuad();
	void Enlarge(float percentage);
	// Something with the shape of a part of the bar, that fades away.
	Object &CreatePart(const std::string &name, float bottom, float top, Shading shading);
	void ShowGlow(bool show, bool withAnimation);

	Ref<MeshRenderer> bar;
	Ref<SpriteRenderer> bg, bgGlow;
	std::string barTexture; // with " Wide" behind it for wide screens
	// How much stays filled at any share above 0.
	float leastFilled = LEAST_SEEN;

	vec2 textureSize{5.89f, .28f};
	vec2 _size{0.f};
	// The right end, which a cut leaves slanted.
	float bottomX = 0.f, topX = 0.f;
	bool isGlowVisible = false;
	Sequence glowing, filling;
};
