#include "board/bosses/BossAttackFx.h"

#include "board/InnerRingAnimation.h"
#include "core/Config.h"

namespace {

// Between the board's shadow and the background.
constexpr vec3 ATTACK_PLACE(0.f, 0.f, .495f);

}

void BossAttackFx::Describe(Description<BossAttackFx> &d)
{
	d.Field("fadeIn", &BossAttackFx::fadeIn);
	d.Field("hold", &BossAttackFx::hold);
	d.Field("fadeOut", &BossAttackFx::fadeOut);
}

void BossAttackFx::Created()
{
	// Rings fade by themselves.
	for(SpriteRenderer *picture : Owner().GetAllBelow<SpriteRenderer>())
		if(!picture->Owner().Get<InnerRingAnimation>())
			pictures.emplace_back(picture, picture->color.a);
	Show(false);
}

void BossAttackFx::Play(std::function<void()> onAppeared)
{
	// The last attack's light may still be going out.
	fading.Stop();
	_isPlaying = true;
	Owner().SetWorldPosition(ATTACK_PLACE);
	Show(true);
	InnerRingAnimation::PlayAll(Owner());
	SetLight(0.f);
	fading = Sequence(this).Run(fadeIn, [this](float share) { SetLight(share); }).Then(std::move(onAppeared));
	if(hold > 0.f)
		FadeOut(fading.Wait(hold));
	fading.GameTime().Id(Config::tweenIdGame);
}

void BossAttackFx::Stop(float delay)
{
	if(!_isPlaying)
		return;
	InnerRingAnimation::StopAll(Owner());
	fading.Stop();
	fading = Sequence(this).Wait(delay);
	FadeOut(fading);
	fading.GameTime().Id(Config::tweenIdGame);
}

void BossAttackFx::FadeOut(Sequence &sequence)
{
	sequence.Run(fadeOut, [this](float share) { SetLight(1.f - share); }).Then([this] { Reset(); });
}

void BossAttackFx::SetLight(float share)
{
	for(const auto &[picture, alpha] : pictures)
		picture->color.a = alpha * share;
}

void BossAttackFx::Reset()
{
	_isPlaying = false;
	fading.Stop();
	InnerRingAnimation::StopAll(Owner(), true);
	Show(false);
}

void BossAttackFx::Show(bool show)
{
	for(Object *part : Owner().Children())
		part->SetActive(show);
}
