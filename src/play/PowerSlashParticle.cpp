/*
 * Lays two kinds of particles along the way its object has moved. Each late update compares the
 * object's world position with lastPosition, fills the stretch between them by its length, and
 * moves lastPosition on.
 */
#include "play/PowerSlashParticle.h"

#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"
#include "engine/scene/Object.h"

namespace {

// A particle for each stretch of the way, of a colour between two.
struct Look {
	float perUnit;
	int least;
	Color color1, color2;
	vec2 size;
	float lifetime;
};
constexpr Look FLAMES{9.f, 4, Color(.9f, .5f, .15f, 1.f), Color(.6f, .12f, 0.f, 1.f), vec2(.45f, .85f), .4f};
constexpr Look SMOKE{3.f, 2, Color(.45f, .4f, .4f, .5f), Color(.3f, .28f, .3f, .2f), vec2(.5f, .8f), .8f};

void EmitAlong(ParticleEmitter &emitter, const Look &look, vec3 from, vec3 to)
{
	const RandomSource::Use use(RandomSource::ForLooks());
	// By length, but no fewer than least: over 2 units the flames give 18, over .1 unit 4 instead
	// of 0.
	const int count = std::max(look.least, int(look.perUnit * glm::distance(from, to)));
	for(int i = 0; i < count; ++i)
		emitter.Emit({.position = glm::mix(from, to, float(i) / float(count)),
			.color = glm::mix(look.color1, look.color2, Random::Value()),
			.size = Random::Range(look.size.x, look.size.y),
			.angle = Random::Range(0.f, 360.f),
			.lifetime = look.lifetime});
}

}

void PowerSlashParticle::Describe(Description<PowerSlashParticle> &d)
{
	d.Field("flames", &PowerSlashParticle::flames);
	d.Field("smoke", &PowerSlashParticle::smoke);
}

void PowerSlashParticle::SetVisible(bool value)
{
	// Without this, the first stretch would begin where it was last shown.
	if(value && !isVisible)
		lastPosition = Owner().WorldPosition();
	isVisible = value;
}

void PowerSlashParticle::LateUpdate()
{
	const vec3 position = Owner().WorldPosition();
	// Only x and y count; a move in depth alone emits nothing.
	if(!isVisible || vec2(position) == vec2(lastPosition))
		return;
	EmitAlong(*flames, FLAMES, lastPosition, position);
	EmitAlong(*smoke, SMOKE, lastPosition, position);
	lastPosition = position;
}
