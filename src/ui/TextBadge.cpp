/*
 * Sets a badge's text, colours and scale, and runs two endless loops on its owner: one moves it up
 * and down, the other stretches it. The running squash loop is the sign that the badge is shaking
 * already.
 */
#include "ui/TextBadge.h"

void TextBadge::Describe(Description<TextBadge> &d)
{
	d.Field("text", static_cast<void (TextBadge::*)(const std::string &)>(&TextBadge::Init));
	d.Field("label", &TextBadge::label);
	d.Field("badgeRenderer", &TextBadge::badgeRenderer);
}

void TextBadge::Init(const std::string &text)
{
	if(label)
		label->SetText(text);
}

void TextBadge::Init(const std::string &text, float scale, Color badgeColor, Color labelColor)
{
	Init(text);
	label->color = labelColor;
	badgeRenderer->color = badgeColor;
	Owner().SetScale({scale, scale, 1.f});
}

void TextBadge::ShowAsNew(bool visible)
{
	Owner().SetActive(visible);
	// A badge that shakes keeps its loops, so repeated calls do not restart them.
	if(!visible || squash.IsRunning())
		return;
	// The scale has to be set before the shaking starts, which takes the current scale as the one
	// to return to.
	Init("!", .3f, Color(1.f, .211f, .211f, 1.f), Color(1.f));
	StartShaking(true, 1.f);
}

void TextBadge::StartShaking(bool fromButtom, float delayBetweenAnimation)
{
	if(squash.IsRunning())
		return;
	// The resting place and scale are read once, here. Read in the middle of a hop, they would
	// make the badge creep away from its place.
	const vec3 position = Owner().Position(), scale = Owner().Scale();
	if(fromButtom)
		hop = Sequence(this)
				  .To(PositionOf(Owner()), position + vec3(0.f, .1f, 0.f), .2f)
				  .Ease(Ease::OutQuad)
				  .To(PositionOf(Owner()), position, .5f)
				  .Ease(Ease::OutBack)
				  .Wait(1.f)
				  .Loop(-1);
	// At scale .3 a badge that hops from the bottom becomes .27 wide and .33 high.
	const vec3 stretched = scale * (fromButtom ? vec3(.9f, 1.1f, 1.f) : vec3(1.1f, 1.15f, 1.f));
	squash = Sequence(this)
				 .To(ScaleOf(Owner()), stretched, .2f)
				 .Ease(Ease::OutQuad)
				 .To(ScaleOf(Owner()), scale, .5f)
				 .Ease(Ease::OutBack)
				 .Wait(delayBetweenAnimation)
				 .Loop(-1);
}

void TextBadge::StopShaking()
{
	hop.Stop();
	squash.Stop();
}
