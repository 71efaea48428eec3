/*
 * Keeps flames coming at a rate that Play raises and Stop fades to zero, while Update turns that
 * rate into single flames. Init must come first, since Update uses the emitter and the place
 * function it stores.
 */
#include "board/FireAnimation.h"

#include "engine/base/Clock.h"
#include "engine/base/RandomSource.h"
#include "engine/scene/Sequence.h"

namespace {

constexpr float WIND_FADE = 2.f;
constexpr float WIND_FORCE = 7.5f;

}

void FireAnimation::Init(Places somePlaces, float flamesPerSecond)
{
	places = std::move(somePlaces);
	fullEmission = flamesPerSecond;
	flames = Owner().Get<ParticleEmitter>();
}

void FireAnimation::Play()
{
	if(isPlaying)
		return;
	isPlaying = true;
	owed = wind = 0.f;
	Sequence(this).To(Field(*this, &FireAnimation::emission), fullEmission, 0.f);
	emission = fullEmission;
}

void FireAnimation::Stop(float duration)
{
	if(!isPlaying)
		return;
	isPlaying = false;
	Sequence(this).To(Field(*this, &FireAnimation::emission), 0.f, duration);
}

void FireAnimation::Dissipate(Direction windDirection)
{
	wind = windDirection == Direction::Forward ? 1.f : -1.f;
	Stop(WIND_FADE);
}

void FireAnimation::Update()
{
	const float delta = Clock::Delta();
	// Wind adds speed to flames already in the air, so they bend away more and more.
	if(wind != 0.f)
		for(Particle &flame : flames->Particles())
			flame.velocity.x += wind * WIND_FORCE * delta;
	// Flames rise, however the thing is turned.
	Owner().SetWorldRotation(quat(1.f, 0.f, 0.f, 0.f));
	const RandomSource::Use use(RandomSource::ForLooks());
	// The fraction stays owed: at 30 flames a second and 60 frames, one leaves every second frame.
	for(owed += emission * delta; owed >= 1.f; owed -= 1.f) {
		Owner().SetPosition(places());
		flames->Emit(1);
	}
}
