#include "play/AmbianceParticle.h"

#include "core/Device.h"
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
	for(ParticleEmitter *emitter : Owner().GetAllBelow<ParticleEmitter>()) {
		if(quality == QualityLevel::Medium)
			emitter->rate *= .5f;
		// Fill the air over the whole screen.
		emitter->shapeSize.x = Device::orthoScreenWidth() / Device::contentScale() + 1.f;
		emitter->Play();
		emitter->Simulate(secondsBefore);
	}
}
