/*
 * Fades a line to the opacity of its warning type, then swings it between that and a dimmer one
 * until the type changes. Both steps share one sequence, fading, which is stopped before a new
 * fade starts.
 */
#include "play/SlashCountWarning.h"

#include "engine/scene/Object.h"

namespace {

constexpr float WARNING_FADE_TIME = .4f;

// Its opacity, and the seconds that it takes to dim while it blinks.
struct WarningLook {
	float alpha, blinkTime;
};
// By type.
constexpr WarningLook WARNING_LOOKS[] = {{0.f, 0.f}, {.5f, 1.f}, {.5f, .6f}, {.75f, .3f}};

}

void SlashCountWarning::Describe(Description<SlashCountWarning> &d)
{
	d.Field("line", &SlashCountWarning::line);
}

void SlashCountWarning::Created()
{
	line->color.a = 0.f;
	line->Owner().SetActive(false);
}

void SlashCountWarning::SetWarningType(WarningTypes newType, bool withAnimation)
{
	// The same type again must not restart the blinking.
	if(std::exchange(type, newType) == newType)
		return;
	fading.Stop();
	line->Owner().SetActive(true);
	fading = Sequence(this)
				 .To(Field(*line, &LineRenderer::color), Color(vec3(line->color), WARNING_LOOKS[int(type)].alpha),
					 withAnimation ? WARNING_FADE_TIME : 0.f)
				 .Ease(Ease::OutQuad)
				 .Then([this] {
					 if(type != WarningTypes::None)
						 Blink();
					 else
						 line->Owner().SetActive(false);
				 })
				 .GameTime();
}

void SlashCountWarning::Blink()
{
	// The fade has just reached alpha, so High dims from .75 to .45 in .3 seconds and comes back.
	const WarningLook &look = WARNING_LOOKS[int(type)];
	fading = Sequence(this)
				 .To(Field(*line, &LineRenderer::color), Color(vec3(line->color), look.alpha * .6f), look.blinkTime)
				 .Ease(Ease::InOutSine)
				 .Loop(-1, Sequence::Repeat::BackAndForth)
				 .GameTime();
}
