/*
 * Animates the alpha of a line around the screen and sends out streaks of light from the edges.
 * The changes of light go through one sequence, fading: it first brings the line to some alpha and
 * then either blinks without end or destroys the object. Update copies the line's alpha to the
 * glow each frame, so only the line has to be animated.
 */
#include "play/powerups/BuddhaFx.h"

#include "core/Device.h"
#include "core/EventManager.h"
#include "core/Utils.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"

namespace {

constexpr float SHINE_ALPHA = .65f, FLASH_ALPHA = 1.f;
constexpr float DIMMED = .8f, BLINK_TIME = 1.f;
constexpr float FADE_IN = .2f, FADE_OUT = .5f, AFTERGLOW = .6f;
constexpr Color ZEN(1.f, .92f, .5f, .75f);
constexpr Color STREAK(1.f, .92f, .5f, .3f);

}

void BuddhaFx::Describe(Description<BuddhaFx> &d)
{
	d.Field("streaks", &BuddhaFx::streaks);
	d.Field("line", &BuddhaFx::line);
	d.Field("glow", &BuddhaFx::glow);
	d.Field("streaksASecond", &BuddhaFx::streaksASecond);
}

void BuddhaFx::Created()
{
	// The fade starts from the line's present alpha, so it must be 0 here for the frame to come up
	// softly.
	line->color.a = 0.f;
	Shine(FADE_IN);
}

void BuddhaFx::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

void BuddhaFx::Flash()
{
	// Jumps to full light at once, then sinks to the usual .65 within .6 seconds.
	line->color.a = FLASH_ALPHA;
	Shine(AFTERGLOW);
}

void BuddhaFx::StartZenMode()
{
	// The running fade writes to the same colour, so it ends before the new one is set.
	fading.Stop();
	line->color = ZEN;
	Blink();
}

void BuddhaFx::Stop()
{
	// No new streaks come while the line fades, but the object lives on until the fade is over.
	isPlaying = false;
	FadeTo(0.f, FADE_OUT);
	fading.Then([this] { Destroy(); });
}

void BuddhaFx::FadeTo(float alpha, float seconds)
{
	// Only alpha changes, so the frame keeps the zen colour if it has it.
	fading = Sequence(this).To(Field(*line, &LineRenderer::color), Color(vec3(line->color), alpha), seconds);
}

void BuddhaFx::Shine(float fadeTime)
{
	FadeTo(SHINE_ALPHA, fadeTime);
	fading.Then([this] { Blink(); });
}

void BuddhaFx::Blink()
{
	// The dim end is taken from the alpha at this moment: .65 swings down to .52 and back, and the
	// zen light of .75 down to .6.
	fading = Sequence(this)
				 .To(Field(*line, &LineRenderer::color), Color(vec3(line->color), line->color.a * DIMMED), BLINK_TIME)
				 .Loop(-1, Sequence::Repeat::BackAndForth);
}

void BuddhaFx::Update()
{
	glow->color.a = line->color.a;
	if(!isPlaying || Clock::Delta() <= 0.f)
		return;
	// Parts of a streak are carried over to the next frame. At 60 a second, a frame of .025
	// seconds owes 1.5: one is sent out now and .5 stays owed.
	for(owed += Clock::RealDelta() * streaksASecond; owed >= 1.f; --owed)
		EmitStreak();
}

void BuddhaFx::EmitStreak()
{
	const RandomSource::Use use(RandomSource::ForLooks());
	// Each comes from one of the four edges and drifts inwards.
	const vec2 half = vec2(Device::orthoScreenWidth(), Device::orthoScreenHeight()) * .5f;
	// The upper end is excluded, so this is 0 for the left or right edge and 1 for the top or
	// bottom. The other coordinate is then free along that edge.
	const int axis = Random::Range(0, 2);
	vec2 place, drift(0.f);
	place[axis] = half[axis] * Utils::PlusOrMinus();
	place[1 - axis] = Random::Range(-half[1 - axis], half[1 - axis]);
	drift[axis] = place[axis] > 0.f ? -1.f : 1.f;
	streaks->Emit(Particle{.position = vec3(place, 0.f),
		.velocity = vec3(drift * Random::Range(.3f, 1.2f), 0.f),
		.color = STREAK,
		.size = Random::Range(.15f, .7f),
		.lifetime = Random::Range(.4f, 1.4f)});
}
