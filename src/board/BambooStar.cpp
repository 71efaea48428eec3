/*
 * Splits the star along the cut: a flat picture of it is shattered in two, and the star itself is
 * taken off the board. Effect, sound and a light tap go with it.
 */
#include "board/BambooStar.h"

#include "board/FlatPicture.h"
#include "core/HapticFeedback.h"
#include "core/Math.h"
#include "engine/base/Clock.h"
#include "shape/BoundaryShape.h"
#include "shape/ShatteredObjectPiece.h"

namespace {

// Several stars split by one cut make one sound.
constexpr double SOUND_INTERVAL = .1;
constexpr vec3 APART(1.8f, 1.f, -1.5f);

}

void BambooStar::Slice(const BoardCut &cut)
{
	MeshRenderer &picture = MakeFlatPicture(Owner(), boundaryShape().Owner().Parent());
	const vec3 place = Owner().WorldPosition();
	// The break runs through the star's middle, as the cut does.
	const vec2 way = cut.to - cut.from;
	// The cut needs some length, as a zero vector cannot be normalized.
	const vec2 across = glm::normalize(Math::GetVectorPerpendicular(way));
	// The offset makes the plane pass through the star's place, however far from the middle the
	// cut went.
	const Plane middle{vec3(across, 0.f), -glm::dot(across, vec2(place))};
	Shatter(picture, middle, {.force = cut.force * .5f + APART, .torque = vec3(0.f, 0.f, 1.f)});
	SpawnEffect("Bamboo Split", position(), Math::Angle2D(1.f, 0.f, way.x, way.y));
	if(keeper())
		keeper()->RemoveObject(*this);

	// Shared by all bamboo stars, and set back by one interval so that a cut at time 0 is heard.
	static double lastSound = -SOUND_INTERVAL;
	if(Clock::Time() - lastSound >= SOUND_INTERVAL) {
		lastSound = Clock::Time();
		PlaySound("Bamboo Star Slash");
	}
	HapticFeedback::Impact(HapticFeedback::ImpactType::Light);
}
