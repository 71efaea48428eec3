/*
 * Takes over the stepping of particle emitters and feeds them the real time that has passed.
 * Created switches off their own movement, Update counts down the delay and then simulates, and
 * LateUpdate looks whether all is over.
 */
#include "stagecraft/ParticleUnscaledUpdater.h"

#include "core/EventManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Object.h"

void ParticleUnscaledUpdater::Describe(Description<ParticleUnscaledUpdater> &d)
{
	d.Field("pauseWhenGamePaused", &ParticleUnscaledUpdater::pauseWhenGamePaused);
	d.Field("autoDestruct", &ParticleUnscaledUpdater::autoDestruct);
}

void ParticleUnscaledUpdater::Created()
{
	emitter = Owner().Get<ParticleEmitter>();
	// Otherwise the emitters would move by themselves as well as through Simulate.
	for(ParticleEmitter *below : Owner().GetAllBelow<ParticleEmitter>())
		below->movesItself = false;
}

void ParticleUnscaledUpdater::Enabled()
{
	Listen(EventManager::OnGamePause, &ParticleUnscaledUpdater::OnGamePause);
	Listen(EventManager::OnGameResume, &ParticleUnscaledUpdater::OnGameResume);
}

void ParticleUnscaledUpdater::FirstFrame()
{
	lastTime = Clock::RealTime();
	// The delay moves here and is counted in real time; left in the emitter it would be waited for
	// twice.
	if(emitter)
		delayTime = std::exchange(emitter->startDelay, 0.f);
}

void ParticleUnscaledUpdater::Update()
{
	// The clock is read even while paused, so the pause isn't made up for in one leap afterwards.
	const float delta = float(Clock::RealTime() - std::exchange(lastTime, Clock::RealTime()));
	if(isPaused)
		return;
	if(delayTime > 0.f)
		delayTime -= delta;
	else
		for(ParticleEmitter *below : Owner().GetAllBelow<ParticleEmitter>())
			below->Simulate(delta);
}

void ParticleUnscaledUpdater::LateUpdate()
{
	if(!autoDestruct || !emitter || delayTime > 0.f)
		return;
	// An emitter is also empty before its first particle, hence the flag.
	if(!emitter->Particles().empty())
		hasEmitted = true;
	else if(hasEmitted)
		Destroy();
}
