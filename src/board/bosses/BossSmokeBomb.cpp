/*
 * Lets a cloud hang until its time is up, the board below it is gone or wind reaches it. Each of
 * these ends the emission through ThinOut, but the object stays until its last particle has faded.
 * Only then does Update make the finish call and destroy it, so whoever waits for the cloud waits
 * for the visible smoke as well.
 */
#include "board/bosses/BossSmokeBomb.h"

#include <algorithm>

#include "core/EventManager.h"
#include "engine/base/Clock.h"
#include "shape/BoundaryShape.h"

namespace {

// How often the cloud looks for the board below it, seconds.
constexpr float SHAPE_CHECK_PAUSE = 1.f;
constexpr float HUM_VOLUME = .1f, HUM_FADE = .5f;
constexpr float WIND = 2.f;
// Particles a second that the wind takes from the emission in each second.
constexpr float LOSS = 25.f;

}

void BossSmokeBomb::Describe(Description<BossSmokeBomb> &d)
{
	d.Field("smoke", &BossSmokeBomb::smoke);
	d.Field("hum", &BossSmokeBomb::hum);
}

void BossSmokeBomb::Enabled()
{
	Listen(EventManager::OnDragonBreathPowerUpUsed, [this](Direction wind, float) { Dissipate(wind); });
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

void BossSmokeBomb::Init(BossArena &newArena, float seconds, float scale, std::function<void()> newOnAnimationFinish)
{
	arena = newArena;
	duration = seconds;
	onAnimationFinish = std::move(newOnAnimationFinish);
	smoke->size *= scale;
	smoke->shapeSize *= scale;
	// Scale 1 gives 1.2 * 14 = 16.8 particles a second, and the added .2 keeps small clouds from
	// looking too sparse.
	smoke->rate = (scale + .2f) * 14.f;
	hum->Play(AudioClip::Load("Smoke Cloud"), HUM_VOLUME, HUM_FADE, 0.f, true);
}

void BossSmokeBomb::Dissipate(Direction wind)
{
	push = wind == Direction::Forward ? WIND : -WIND;
	hum->Stop(HUM_FADE);
}

void BossSmokeBomb::Update()
{
	// Nothing may run before Init, which supplies the arena and the finish call.
	if(!arena)
		return;
	const float delta = Clock::Delta();
	if(!smoke->IsPlaying()) {
		// Smoke that is already in the air keeps being blown after the emission has ended.
		if(push != 0.f)
			Drift(delta);
		if(!smoke->Particles().empty())
			return;
		onAnimationFinish();
		return Destroy();
	}
	if(push != 0.f) {
		Drift(delta);
		// From 16.8 a second the rate reaches 0 after about .67 seconds. The remaining duration no
		// longer matters once the wind blows.
		smoke->rate -= LOSS * delta;
		if(smoke->rate <= 0.f)
			ThinOut();
		return;
	}
	duration -= delta;
	shapeCheckTime += delta;
	if(shapeCheckTime >= SHAPE_CHECK_PAUSE) {
		shapeCheckTime = 0.f;
		if(!arena->hasBoard() || !arena->boundaryShape().Outline().PointIsInside(Owner().WorldPosition()))
			duration = 0.f;
	}
	if(duration <= 0.f)
		ThinOut();
}

void BossSmokeBomb::Drift(float delta)
{
	for(Particle &particle : smoke->Particles())
		particle.velocity.x += push * delta;
}

void BossSmokeBomb::ThinOut()
{
	smoke->Stop();
	hum->Stop(HUM_FADE);
}
