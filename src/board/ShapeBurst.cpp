#include "board/ShapeBurst.h"

#include <algorithm>

void ShapeBurst::Describe(Description<ShapeBurst> &d)
{
	d.Field("least", &ShapeBurst::least);
}

void ShapeBurst::Play(const SurfacePlaces &places)
{
	const auto burst = [](ParticleEmitter &emitter, SurfacePlaces places, int count) -> Routine {
		co_await Wait::Seconds(emitter.startDelay);
		for(int i = 0; i < count; ++i) {
			emitter.Owner().SetPosition(places.Pick());
			emitter.Emit(1);
		}
		emitter.destroyWhenDone = true;
	};
	for(ParticleEmitter *emitter : Owner().GetAllBelow<ParticleEmitter>()) {
		const int count = std::max(int(float(emitter->burst) * places.Area()), least);
		emitter->Run(burst(*emitter, places, count));
	}
}

void ShapeBurst::Update()
{
	if(Owner().Children().empty())
		Destroy();
}
