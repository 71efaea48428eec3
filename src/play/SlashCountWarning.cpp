#include "play/SlashCountWarning.h"

#include "engine/scene/Object.h"

namespace {

constexpr float WARNING_ALPHA = .5f;
constexpr float WARNING_FADE_TIME = .4f, WARNING_BLINK_TIME = .6f;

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

void SlashCountWarning::Show(bool show, bool withAnimation)
{
	if(show == isShown)
		return;
	isShown = show;
	fading.Stop();
	line->Owner().SetActive(true);
	fading = Sequence(this)
				 .To(Field(*line, &LineRenderer::color), Color(vec3(line->color), show ? WARNING_ALPHA : 0.f),
					 withAnimation ? WARNING_FADE_TIME : 0.f)
				 .Ease(Ease::OutQuad)
				 .Then([this] {
					 if(isShown)
						 Blink();
					 else
						 line->Owner().SetActive(false);
				 })
				 .GameTime();
}

void SlashCountWarning::Blink()
{
	fading =
		Sequence(this)
			.To(Field(*line, &LineRenderer::color), Color(vec3(line->color), WARNING_ALPHA * .6f), WARNING_BLINK_TIME)
			.Ease(Ease::InOutSine)
			.Loop(-1, Sequence::Repeat::BackAndForth)
			.GameTime();
}
