#include "board/bosses/BossAttackFx.h"

#include "core/Config.h"

namespace {

constexpr float STRENGTH = .6f;
// Between the board's shadow and the background.
constexpr vec3 PLACE(0.f, 0.f, .495f);

}

void BossAttackFx::Describe(Description<BossAttackFx> &d)
{
	d.Field("bg", &BossAttackFx::bg);
	d.Field("fadeIn", &BossAttackFx::fadeIn);
	d.Field("hold", &BossAttackFx::hold);
	d.Field("fadeOut", &BossAttackFx::fadeOut);
}

void BossAttackFx::Play(std::function<void()> onAppeared)
{
	if(_isPlaying)
		return;
	_isPlaying = true;
	Owner().SetWorldPosition(PLACE);
	Show(true);
	bg->color.a = 0.f;
	light = Sequence(this)
				.To(Field(*bg, &SpriteRenderer::color), Color(vec3(bg->color), STRENGTH), fadeIn)
				.Then(std::move(onAppeared));
	if(hold > 0.f)
		FadeOut(light.Wait(hold));
	light.GameTime().Id(Config::tweenIdGame);
}

void BossAttackFx::Stop(float delay)
{
	if(!_isPlaying)
		return;
	light.Stop();
	light = Sequence(this).Wait(delay);
	FadeOut(light);
	light.GameTime().Id(Config::tweenIdGame);
}

void BossAttackFx::FadeOut(Sequence &sequence)
{
	sequence.To(Field(*bg, &SpriteRenderer::color), Color(vec3(bg->color), 0.f), fadeOut).Then([this] { Reset(); });
}

void BossAttackFx::Reset()
{
	_isPlaying = false;
	light.Stop();
	Show(false);
}

void BossAttackFx::Show(bool show)
{
	for(Object *part : Owner().Children())
		part->SetActive(show);
}
