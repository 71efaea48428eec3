/*
 * Starts one routine on each emitter below, which waits, scatters its particles and lets the
 * emitter end; the burst goes when no child is left.
 */
#include "board/ShapeBurst.h"

#include <algorithm>

#include "engine/base/RandomSource.h"

void ShapeBurst::Describe(Description<ShapeBurst> &d)
{
	d.Field("least", &ShapeBurst::least);
}

void ShapeBurst::Play(const std::function<vec3()> &anyPlace, float area)
{
	// The routine outlives Play, so it captures nothing and holds the function and count by value.
	const auto burst = [](ParticleEmitter &emitter, std::function<vec3()> anyPlace, int count) -> Routine {
		co_await Wait::Seconds(emitter.startDelay);
		const RandomSource::Use use(RandomSource::ForLooks());
		for(int i = 0; i < count; ++i) {
			emitter.Owner().SetPosition(anyPlace());
			emitter.Emit(1);
		}
		emitter.destroyWhenDone = true;
	};
	for(ParticleEmitter *emitter : Owner().GetAllBelow<ParticleEmitter>()) {
		// A burst of 10 on an area of .25 gives 2, or least if that is more.
		const int count = std::max(int(float(emitter->burst) * area), least);
		emitter->Run(burst(*emitter, anyPlace, count));
	}
}

void ShapeBurst::Update()
{
	if(Owner().Children().empty())
		Destroy();
}
