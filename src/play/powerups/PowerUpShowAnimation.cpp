/*
 * Plays one picture in two sequences: it grows and turns into view, then shrinks on its way to the
 * item's target. Play starts the first, whose end calls OnAppeared, which starts the second unless
 * KillAnimation came before. Both ways lead to End. The owner must set onAppeared and onGone
 * before Play, since they are called without a check.
 */
#include "play/powerups/PowerUpShowAnimation.h"

#include "core/Config.h"
#include "core/Device.h"
#include "stagecraft/SoundManager.h"

namespace {

// Seconds, as a rule and in a hurry.
constexpr float INTRO = .35f, FAST_INTRO = .3f;
constexpr float SHOWCASE = .75f, FAST_SHOWCASE = .5f;
constexpr float FLIGHT = .2f, SLOW_FLIGHT = .5f;
constexpr float GROWTH = 1.2f;
// How far it turns while it appears, degrees.
constexpr float TURNED_AWAY = 60.f;

}

void PowerUpShowAnimation::Describe(Description<PowerUpShowAnimation> &d)
{
	d.Field("icon", &PowerUpShowAnimation::icon);
	d.Field("targetScale", &PowerUpShowAnimation::targetScale);
}

void PowerUpShowAnimation::Play(PowerUpShowItem anItem)
{
	item = std::move(anItem);
	icon->SetSprite("Booster " + std::string(NameOf(item.type)));
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(item.type == BoosterType::Shield       ? "Booster Shield Intro"
					 : item.type == BoosterType::PowerSlash ? "Power Slash Intro"
															: "Booster Intro");
	Owner().SetScale(0.f);
	Sequence(this)
		.To(ScaleOf(Owner()), vec3(1.f), item.fastIntro ? FAST_INTRO : INTRO)
		.Ease(Ease::OutBack)
		.Run(item.fastIntro ? FAST_INTRO : INTRO,
			[this](float t) {
				// At t = .5 it is still turned by 30 degrees, and at t = 1 it faces the player.
				Owner().SetRotation(glm::angleAxis(glm::radians(TURNED_AWAY * (1.f - t)), vec3(0.f, 1.f, 0.f)));
			})
		.Ease(Ease::OutSine)
		.Along()
		.To(ScaleOf(Owner()), vec3(GROWTH), item.fastIntro ? FAST_SHOWCASE : SHOWCASE)
		.Then([this] { OnAppeared(); })
		.Id(Config::tweenIdGame);
}

void PowerUpShowAnimation::OnAppeared()
{
	_hasAppeared = true;
	onAppeared();
	if(_willKill)
		return End();
	const float seconds = item.slowFinal ? SLOW_FLIGHT : FLIGHT;
	// Only x and y come from the target; the picture keeps its own depth.
	const vec3 target(vec2(item.target), Owner().WorldPosition().z);
	Sequence(this)
		.To(ScaleOf(Owner()), vec3(targetScale * Device::contentScale()), seconds)
		.Ease(Ease::OutSine)
		.To(PositionOf(Owner()), Owner().Parent()->ToLocal(target), seconds)
		.Ease(Ease::InQuad)
		.Along()
		.Then([this] {
			// The power-up takes effect before onGone tells the owner that this picture is done.
			item.onLanded();
			End();
		})
		.Id(Config::tweenIdGame);
}

void PowerUpShowAnimation::KillAnimation()
{
	// During the intro only the flag is set, and OnAppeared ends it later. In flight it ends here,
	// without onLanded.
	_willKill = true;
	if(_hasAppeared)
		End();
}

void PowerUpShowAnimation::End()
{
	onGone();
	Destroy();
}
