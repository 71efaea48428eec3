/*
 * Draws the bar as a quad whose right end follows the current share, and turns each change of that
 * share into a part that fades away. SetPercentage compares the new share with the old one, then
 * cuts or enlarges, stores the share and updates the glow. XAt maps shares to positions for all of
 * them, and bottomX and topX hold the right end as it is drawn now. Init must come first, since it
 * makes the mesh and material that the rest use.
 */
#include "play/SliceBar.h"

#include <algorithm>
#include <cmath>

#include "core/Config.h"
#include "core/EventManager.h"
#include "core/MeshTools.h"
#include "engine/base/Random.h"
#include "engine/physics/Body.h"
#include "play/RemovedSliceBar.h"
#include "stagecraft/SoundManager.h"

namespace {

// The bar's inside on phones and on wide screens.
constexpr vec2 PHONE_SIZE(5.89f, .28f), WIDE_SIZE(6.82f, .28f);
// How far the lower end of a cut lies to the left of the upper one.
constexpr vec2 SLANT(.05f, .1f);
// For the weakest slash and the strongest. They stay on the screen.
constexpr vec3 PIECE_FORCE_MIN(.1f, 1.2f, -.5f), PIECE_FORCE_MAX(.8f, 2.4f, -1.25f);
constexpr vec3 TORQUE_MIN(0.f, 0.f, -15.f), PIECE_TORQUE_MAX(0.f, 0.f, 15.f);
constexpr float GLOW_BELOW = .075f;
constexpr Color GROWTH_COLOR(1.f, .988f, .666f, 1.f);

}

void SliceBar::Describe(Description<SliceBar> &d)
{
	d.Field("bar", &SliceBar::bar);
	d.Field("bg", &SliceBar::bg);
	d.Field("bgGlow", &SliceBar::bgGlow);
	d.Field("barTexture", &SliceBar::barTexture);
}

void SliceBar::Enabled()
{
	Listen(EventManager::OnStageCompleted, [this](auto &&...) { ShowGlow(false, true); });
	Listen(EventManager::OnStageFailed, [this](auto &&...) { ShowGlow(false, true); });
	Listen(EventManager::OnGameReset, [this] { ShowGlow(false, false); });
}

void SliceBar::Init(float width)
{
	// The nearer of the two sizes wins, and a tie goes to the wide one. The middle is 6.355, so a
	// HUD of 6 gets the phone bar and one of 6.5 the wide bar.
	const bool isWide = std::abs(width - PHONE_SIZE.x) >= std::abs(width - WIDE_SIZE.x);
	textureSize = isWide ? WIDE_SIZE : PHONE_SIZE;
	bg->SetSprite(isWide ? "Slice Bar Wide" : "Slice Bar");
	const vec2 bgSize = bg->ShownSize();
	float scale = width / bgSize.x;
	// A misfit of up to 5% is left as it is, so size() can differ a little from the width asked
	// for.
	if(std::abs(1.f - scale) <= .05f)
		scale = 1.f;
	Owner().SetScale(vec3(scale, 1.f, 1.f));
	_size = bgSize * vec2(scale, 1.f);
	bgGlow->size = bgSize + vec2(.3f);

	auto material = std::make_shared<Material>();
	material->texture = Texture::Load(barTexture + (isWide ? " Wide" : ""));
	bar->materials = {material};
	bar->mesh = std::make_shared<Mesh>();
	bottomX = topX = XAt(currentPercentage);
	ShowQuad();
}

void SliceBar::CoverLeftEnd(float width)
{
	// The edge of the cover is measured from the bar's middle, brought into the bar's own units,
	// and made a share of its length. With a length of 5.89, scale 1, a frame of 6 and a cover of
	// 1, this is -2 / 5.89 + .5 + .03, or about .19.
	leastFilled = (width - _size.x * .5f) / (textureSize.x * Owner().Scale().x) + .5f + LEAST_SEEN;
	bottomX = topX = XAt(currentPercentage);
	ShowQuad();
}

float SliceBar::XAt(float percentage) const
{
	// Shares above 0 are squeezed into what lies right of leastFilled, so that a small rest stays
	// visible, while 0 empties the bar. With leastFilled .03, a share of .5 lies at .515 of the
	// length.
	const float offset = percentage > 0.f ? leastFilled : 0.f;
	return textureSize.x * (offset + (1.f - offset) * percentage - .5f);
}

namespace {

// The part of the bar between two slanted ends, with its share of the picture. Its place is that of x = middle.
MeshData PartOfBar(vec2 size, float leftBottom, float leftTop, float rightBottom, float rightTop, float middle = 0.f)
{
	const float y = size.y * .5f;
	// The picture is looked up by the place in the whole bar, before middle is taken off, so a
	// loose part keeps the piece of picture that it had.
	const auto u = [&](float x) { return x / size.x + .5f; };
	MeshBuilder builder;
	MeshTools::BuildQuad(builder, vec3(leftBottom - middle, -y, 0.f), vec3(leftTop - middle, y, 0.f),
		vec3(rightTop - middle, y, 0.f), vec3(rightBottom - middle, -y, 0.f), vec2(u(leftBottom), 0.f),
		vec2(u(leftTop), 1.f), vec2(u(rightTop), 1.f), vec2(u(rightBottom), 0.f));
	return builder.CreateMesh();
}

}

void SliceBar::ShowQuad()
{
	const float left = -textureSize.x * .5f;
	bar->mesh->Set(PartOfBar(textureSize, left, left, bottomX, topX));
}

Object &SliceBar::CreatePart(const std::string &name, float bottom, float top, Shading shading)
{
	Object &object = Object::Create(name);
	object.SetLayer(bar->Owner().Layer());
	// It turns about its own middle.
	const float middle = (bottomX + topX + bottom + top) * .25f;
	// The mesh is built around middle, so the object has to stand there for the part to appear
	// where it was in the bar.
	object.SetPosition(bar->Owner().ToWorld(vec3(middle, 0.f, 0.f)) - vec3(0.f, 0.f, .1f));
	object.SetScale(bar->Owner().WorldScale());
	auto &part = object.Add<MeshRenderer>();
	part.materials = bar->materials;
	part.OwnMaterial().shading = shading;
	part.mesh = std::make_shared<Mesh>(PartOfBar(textureSize, bottomX, topX, bottom, top, middle));
	return object;
}

void SliceBar::SetPercentage(float percentage, float slicePower)
{
	percentage = std::max(percentage, 0.f);
	if(percentage < currentPercentage)
		CreateSlice(percentage, slicePower);
	else if(percentage > currentPercentage)
		Enlarge(percentage);
	currentPercentage = percentage;
	CheckGlow(percentage);
}

Object &SliceBar::CreateSlice(float percentage, float slicePower)
{
	// A refill still running would go on moving the right end over the cut.
	filling.Stop();
	const float oldBottom = bottomX, oldTop = topX;
	const float left = textureSize.x * (percentage > 0.f ? leastFilled - .5f : -.5f);
	topX = XAt(percentage);
	// The lower end may not move right of where it was, or a tiny cut would add to the bar there.
	// Nor may it pass the left limit, which for a share of 0 is the bar's true left end.
	bottomX = std::max(std::min(topX - Random::Range(SLANT.x, SLANT.y), oldBottom), left);
	ShowQuad();

	// CreatePart spans from the current right end to the ends it is given, so the new end must be
	// set by now and the old one passed in.
	Object &flash = CreatePart("RemovedSliceBarGlow", oldBottom, oldTop, Shading::Additive);
	flash.Add<RemovedSliceBar>().FadeOut(.75f, .075f, .7f);
	Object &piece = CreatePart("RemovedSliceBar", oldBottom, oldTop, Shading::Unlit);
	piece.Add<RemovedSliceBar>().FadeOut(1.f, .3f, 1.25f);
	auto &body = piece.Add<Body>();
	const float power = glm::clamp(slicePower, 0.f, 1.f);
	body.Push(glm::mix(PIECE_FORCE_MIN, PIECE_FORCE_MAX, power));
	body.Twist(glm::mix(TORQUE_MIN, PIECE_TORQUE_MAX, power));
	return piece;
}

void SliceBar::Enlarge(float percentage)
{
	const float top = XAt(percentage), bottom = percentage < 1.f ? top - Random::Range(SLANT.x, SLANT.y) : top;
	// Here the part is made before the right end moves, so that it covers just what is added. A
	// full bar gets a straight end.
	Object &growth = CreatePart("EnlargedSliceBarGlow", bottom, top, Shading::Additive);
	growth.Get<MeshRenderer>()->color = GROWTH_COLOR;
	growth.Add<RemovedSliceBar>().FadeOut(.75f, .075f, .7f);
	topX = top;
	bottomX = bottom;
	ShowQuad();
}

void SliceBar::Reset()
{
	ShowGlow(false, false);
	if(currentPercentage == 1.f)
		return;
	// The time is the share that is missing, but at least .2: from .4 it takes .6, and from .95 it
	// takes .2. The start is captured because currentPercentage becomes 1 at once, so that a cut
	// during the refill is measured against a whole bar.
	filling = Sequence(this).Run(std::max(1.f - currentPercentage, .2f), [this, from = currentPercentage](float share) {
		topX = bottomX = XAt(glm::mix(from, 1.f, share));
		ShowQuad();
	});
	filling.Ease(Ease::OutQuad);
	currentPercentage = 1.f;
}

void SliceBar::CheckGlow(float value)
{
	ShowGlow(value > 0.f && value <= GLOW_BELOW, true);
}

void SliceBar::ShowGlow(bool show, bool withAnimation)
{
	// CheckGlow asks again at each new share. Without this, the pulse and its sound would begin
	// anew each time.
	if(show == isGlowVisible)
		return;
	isGlowVisible = show;
	glowing.Stop();
	if(show) {
		bgGlow->Owner().SetActive(true);
		bgGlow->color.a = .75f;
		glowing = Sequence(this)
					  .To(Field(*bgGlow, &SpriteRenderer::color), Color(vec3(bgGlow->color), .25f), .3f)
					  .Loop(-1, Sequence::Repeat::BackAndForth)
					  .GameTime();
		Sequence(this).Wait(.3f).Then([] {
			if(SoundManager *sounds = SoundManager::Instance())
				sounds->Play("Percentage Notice");
		});
	} else if(withAnimation) {
		glowing = Sequence(this)
					  .To(Field(*bgGlow, &SpriteRenderer::color), Color(vec3(bgGlow->color), 0.f), .2f)
					  .Then([this] { bgGlow->Owner().SetActive(false); });
	} else {
		bgGlow->Owner().SetActive(false);
	}
}
