#include "board/Slash.h"

#include "core/Math.h"
#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"

namespace {

// A cut pushes its piece softly or hard; the length of the push tells which.
constexpr float HARD = 5.f;

}

bool BoardCut::TakesAway(vec2 place) const
{
	return Math::PointInPolygon(place, removedPoints);
}

bool BoardCut::IsHard() const
{
	return glm::length(force) > HARD;
}

vec3 BoardCut::RandomForceForKickedObject() const
{
	const RandomSource::Use use(RandomSource::ForLooks());
	return force * vec3(Random::Range(1.15f, 1.4f), Random::Range(1.15f, 1.4f), Random::Range(1.5f, 2.f));
}
