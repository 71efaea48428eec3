/*
 * Spreads particles at even steps along a line, in two layers that share one helper. The sparks
 * are denser and stay where they appear; the glow is sparser and drifts slowly.
 */
#include "shape/ShapeRegeneraionFx.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"

namespace {

constexpr int FEWEST = 5;

// Particles along the line, without its outermost ends. Their size, life and colour are the emitter's.
void EmitAlong(ParticleEmitter &emitter, vec3 from, vec3 to, float perUnit, float drift)
{
	const RandomSource::Use use(RandomSource::ForLooks());
	// A line of length 4 at 30 per unit gives a count of 120 and a margin of 2, so steps 2 to 117
	// emit 116 particles. Below a count of 50 the margin is 0, and even a line without length gets
	// FEWEST.
	const int count = std::max(int(glm::distance(from, to) * perUnit), FEWEST), margin = count / 50;
	for(int i = margin; i < count - margin; ++i) {
		Particle particle;
		particle.position = glm::mix(from, to, float(i) / float(count));
		particle.velocity = vec3(Random::Range(-drift, drift), Random::Range(-drift, drift), 0.f);
		particle.size = Random::Range(emitter.size.x, emitter.size.y);
		particle.lifetime = Random::Range(emitter.lifetime.x, emitter.lifetime.y);
		particle.color = glm::mix(emitter.colorFrom, emitter.colorTo, Random::Value());
		emitter.Emit(particle);
	}
}

}

void ShapeRegeneraionFx::Describe(Description<ShapeRegeneraionFx> &d)
{
	d.Field("sparks", &ShapeRegeneraionFx::sparks);
	d.Field("glow", &ShapeRegeneraionFx::glow);
}

void ShapeRegeneraionFx::Play(vec3 point1, vec3 point2)
{
	EmitAlong(*sparks, point1, point2, 30.f, 0.f);
	EmitAlong(*glow, point1, point2, 20.f, .25f);
}
