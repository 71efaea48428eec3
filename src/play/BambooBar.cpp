/*
 * Cuts the bar down to the share that is left and keeps a ribbon at the target share. The cut that
 * reaches the target takes the ribbon with it; SetTargetPercentage then ties on a new one, or
 * slides the old one along if it is still there.
 */
#include "play/BambooBar.h"

#include <algorithm>

#include "core/Config.h"
#include "engine/scene/Template.h"

namespace {

constexpr float RIBBON_Y = -.22f, RIBBON_Z = -.3f;
constexpr float RIBBON_HALF_WIDTH = .185f;
// A bar that ends just short of the ribbon would seem to touch it.
constexpr float RIBBON_GAP = .03f;

}

void BambooBar::Describe(Description<BambooBar> &d)
{
	d.Base<SliceBar>();
}

void BambooBar::Init(float width)
{
	SliceBar::Init(width);
	if(ribbon)
		ribbon->SetPosition(RibbonPlace());
}

void BambooBar::SetPercentage(float percentage, float slicePower)
{
	percentage = std::max(percentage, 0.f);
	if(percentage == currentPercentage)
		return;
	currentPercentage = percentage;
	const bool isReached = percentage <= _targetPercentage;
	const bool takesRibbon = ribbon && isReached;
	// With a target of .5, a cut to .49 is drawn at .47 and a cut to .3 stays at .3. The current
	// percentage keeps the true value.
	Object &piece = CreateSlice(
		takesRibbon ? std::max(std::min(percentage, _targetPercentage - RIBBON_GAP), 0.f) : percentage, slicePower);
	if(takesRibbon) {
		// As a child of the piece the ribbon moves with it. Letting go of it here keeps later cuts
		// from taking it again.
		ribbon->SetParent(&piece);
		ribbon = nullptr;
	}
	CheckGlow(percentage - _targetPercentage);
}

void BambooBar::SetTargetPercentage(float percentage, float animDelay)
{
	_targetPercentage = percentage;
	// A tying that still waits is called off, or two calls in short order would make two ribbons.
	tying.Stop();
	if(ribbon) {
		Sequence(this).To(PositionOf(*ribbon), RibbonPlace(), .2f).Ease(Ease::OutQuad);
		return;
	}
	tying = Sequence(this).Wait(animDelay).Then([this] {
		ribbon = Template::Instantiate("Ribbon", &Owner());
		if(ribbon)
			ribbon->SetPosition(RibbonPlace());
	});
}

void BambooBar::ChangeTargetPercentageWithBooster(float percentage)
{
	_targetPercentage = percentage;
	if(!ribbon)
		return;
	Template::Instantiate("Ribbon Glow", ribbon.Get());
	Sequence(this).Wait(.25f).To(PositionOf(*ribbon), RibbonPlace(), 2.f).Ease(Ease::InOutSine).Id(Config::tweenIdGame);
}

void BambooBar::Reset(float targetPercentage)
{
	SliceBar::Reset();
	SetTargetPercentage(targetPercentage, .6f);
}

vec3 BambooBar::ribbonPosition() const
{
	return ribbon ? ribbon->WorldPosition() : Owner().ToWorld(RibbonPlace());
}

vec3 BambooBar::RibbonPlace() const
{
	// At length 4 and target .25 the middle of the ribbon is at -1.185, so its right edge meets
	// the target at -1. At target 0 it stops at -1.815, level with the bar's left end.
	const float left = -Length() * .5f;
	return vec3(std::max(left + Length() * _targetPercentage - RIBBON_HALF_WIDTH, left + RIBBON_HALF_WIDTH), RIBBON_Y,
		RIBBON_Z);
}
