/*
 * Suits the emitters below its object to the device: at low quality it destroys itself, at medium
 * it halves their rates, and it keeps them as wide as the screen.
 */
#include "play/AmbianceParticle.h"

#include "core/Device.h"
#include "core/EventManager.h"
#include "engine/scene/Object.h"
#include "stagecraft/QualityManager.h"

void AmbianceParticle::Describe(Description<AmbianceParticle> &d)
{
	d.Field("secondsBefore", &AmbianceParticle::secondsBefore);
}

void AmbianceParticle::Created()
{
	const QualityLevel quality = QualityManager::qualitySettings().particleQuality;
	if(quality == QualityLevel::Low)
		return Destroy();
	if(quality == QualityLevel::Medium)
		for(ParticleEmitter *emitter : Owner().GetAllBelow<ParticleEmitter>())
			emitter->rate *= .5f;
	// The width is set before the seconds are simulated, so that particles from that time are
	// spread over the whole screen too.
	Fit();
	for(ParticleEmitter *emitter : Owner().GetAllBelow<ParticleEmitter>()) {
		emitter->Play();
		emitter->Simulate(secondsBefore);
	}
}

void AmbianceParticle::Enabled()
{
	Listen(EventManager::OnScreenChanged, &AmbianceParticle::Fit);
}

void AmbianceParticle::Fit()
{
	// A screen width of 20 at a scale of 2 gives emitters 11 wide.
	for(ParticleEmitter *emitter : Owner().GetAllBelow<ParticleEmitter>())
		emitter->shapeSize.x = Device::orthoScreenWidth() / Device::contentScale() + 1.f;
}
