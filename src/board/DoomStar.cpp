/*
 * Counts down a fuse, then flashes and beeps at a growing pace, halts and blows up into three
 * children. FirstFrame sets the fuse by the other stars of this kind, and Act leads through the
 * stages: fuse, beepTime, haltTime, BlowUp.
 */
#include "board/DoomStar.h"

#include <algorithm>

#include "core/HapticFeedback.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Sequence.h"
#include "level/PathData.h"

namespace {

// Seconds.
constexpr float BEEP_TIME = 7.5f;
constexpr double BEEP_INTERVAL = .1;
constexpr float HALT = 1.f;
constexpr float BIRTH_DELAY = .12f;
constexpr int CHILDREN = 3;

}

void DoomStar::Describe(Description<DoomStar> &d)
{
	d.Base<ActingStar>();
	d.Field("lamp", &DoomStar::lamp);
	d.Field("heat", &DoomStar::heat);
}

void DoomStar::FirstFrame()
{
	lamp->color.a = heat->color.a = 0.f;
	float last = 0.f;
	if(keeper())
		for(const Ref<Star> &star : keeper()->stars())
			if(const auto *other = dynamic_cast<DoomStar *>(star.Get()); other && other != this)
				last = std::max(last, other->remainingTime());
	// Goes off after the latest of the others: if that one has 20 s left, this fuse gets 28.5 to
	// 30.8 s. Those already beeping report 0 and do not count.
	fuse = last > 0.f ? last + BEEP_TIME + Random::Range(1.f, 3.3f) : Random::Range(20.f, 35.f);
}

void DoomStar::Act(float delta)
{
	if(!isBeeping) {
		fuse -= delta;
		isBeeping = fuse <= 0.f;
		return;
	}
	// Once halted, the star may get a delta of 0, yet the lamp must go on flashing.
	if(delta > 0.f || haltTime > 0.f)
		Flash(delta);
	if(coreStatus() != StarStatus::Normal || beepTime < BEEP_TIME)
		return;
	if(haltTime == 0.f)
		SetInnerSpeedFactor(0.f, HALT);
	// Its own time runs out, so it counts that of the board. Ice may come in between.
	haltTime += Clock::Delta() * coreSpeedFactor;
	if(haltTime >= HALT)
		BlowUp();
}

void DoomStar::Flash(float delta)
{
	beepTime += delta;
	// A share of the whole way for each frame of 1/60 s.
	const float step = std::min(beepTime / BEEP_TIME, 1.f) / 3.f;
	glow = std::clamp(glow + (isFading ? -step : step), 0.f, 1.f);
	if(glow == 0.f)
		isFading = false;
	// At full glow the lamp waits until the interval has passed, which limits how fast the beeps
	// can get. Halfway through BEEP_TIME a step is 1/6, so the lamp needs six frames to light up;
	// at the end, three.
	if(glow == 1.f && !isFading && Clock::Time() - lastBeep > BEEP_INTERVAL) {
		isFading = true;
		lastBeep = Clock::Time();
		PlaySound("Doom Beep");
	}
	lamp->color.a = glow;
	heat->color.a = glow * std::min(beepTime / BEEP_TIME, 1.f);
}

void DoomStar::BlowUp()
{
	SpawnEffect("Doom Star Explosion", position());
	if(keeper())
		keeper()->Shake(.125f, .75f);
	HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
	PlaySound("Doom Explode");
	Detach();
	// The object outlives its Detach by this delay, because the children still need its position
	// and keeper.
	Sequence(this).Wait(BIRTH_DELAY).GameTime().Then([this] {
		const float angle = Random::Range(0.f, 360.f);
		for(int i = 0; i < CHILDREN && keeper(); ++i)
			keeper()->AddStar(StarType::DoomChild, position(), angle + 360.f / CHILDREN * float(i), {}, false, 1.f);
		Destroy();
	});
}
