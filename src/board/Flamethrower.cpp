/*
 * Drives a jet of fire through four states: the cycle leads from Out to Warning, a timer on to
 * Burning, the cycle again to Dying, and the last particle's end back to Out. UpdateLogic chooses
 * the state and lets Spit emit particles. Both the slash test and the outlines take their circles
 * from HotSpots, so what is drawn as dangerous is what hurts.
 */
#include "board/Flamethrower.h"

#include <algorithm>

#include "core/Math.h"
#include "engine/base/Random.h"
#include "shape/BoundaryShape.h"

namespace {

constexpr float FLAME_WARNING = 1.f;
constexpr float THROWN_FLAMES = 60.f; // a second and unit of reach
constexpr float FLAME_SPEED = 3.f;
// Flames hurt in the middle of their picture, and only until they begin to fade.
constexpr float HIT_SHARE = .75f;
constexpr float HIT_AGE = .75f;
// Those that stand no further apart look like one device with several mouths.
constexpr float SAME_PLACE = .1f;

}

void Flamethrower::Describe(Description<Flamethrower> &d)
{
	d.Base<Machine>();
	d.Field("fire", &Flamethrower::fire);
}

void Flamethrower::Init(BoardKeeper *keeper, BoundaryShape &board, const LevelFlamethrowerData &data)
{
	reach = data.size;
	rotateType = data.rotateType;
	cycle = {data.flameOn, data.flameDelay, data.flameDurationOn, data.flameDurationOff};
	// One that starts switched on burns at once, without a warning.
	_flame = data.flameOn ? Flame::Burning : Flame::Out;
	Machine::Init(keeper, board, data, 0.f, data.angle);
	StayInPlace();
	// Mouths in the same spot take over the bobbing of one already there, or they would drift
	// apart when floating.
	for(const Flamethrower *other : board.OthersContainer().GetAllBelow<Flamethrower>())
		if(other != this && glm::distance(other->position(), position()) < SAME_PLACE)
			HoverWith(*other);
}

void Flamethrower::UpdateLogic(float delta)
{
	Machine::UpdateLogic(delta);
	if(cycle.Advance(delta)) {
		if(!cycle.isOn)
			_flame = Flame::Dying;
		else if(_flame != Flame::Burning) {
			// This is also reached from Dying, when the cycle comes on again before the last flame
			// is out.
			_flame = Flame::Warning;
			warningTime = 0.f;
		}
	}
	if(_flame == Flame::Warning) {
		owed += delta * THROWN_FLAMES * 2.f;
		Spit(int(owed), .14f, .2f, 1.f);
		if((warningTime += delta) >= FLAME_WARNING)
			_flame = Flame::Burning;
	} else if(_flame == Flame::Burning) {
		owed += delta * THROWN_FLAMES * std::max(std::floor(reach), 1.f);
		// Lifetime times speed gives the length of the stream: a reach of 1.5 means .42 seconds
		// and 1.26 units on average, 1.575 at most.
		Spit(int(owed), .4f, reach * .28f, FLAME_SPEED);
	} else if(_flame == Flame::Dying && fire->Particles().empty())
		_flame = Flame::Out;
}

void Flamethrower::Spit(int count, float size, float lifetime, float speed)
{
	// Only whole flames are paid off; the fraction waits for the next frame.
	owed -= float(count);
	const vec3 mouth = fire->Owner().WorldPosition();
	const vec3 way = Math::RotateVector(vec3(speed, 0.f, 0.f), rotationAngle());
	for(int i = 0; i < count; ++i) {
		Particle particle;
		particle.position = mouth;
		particle.velocity = way;
		particle.angle = Random::Range(0.f, 360.f);
		particle.size = size * Random::Range(.85f, 1.15f);
		particle.lifetime = lifetime * Random::Range(.75f, 1.25f);
		particle.color = glm::mix(fire->colorFrom, fire->colorTo, Random::Value());
		fire->Emit(particle);
	}
}

std::vector<Flamethrower::HotSpot> Flamethrower::HotSpots() const
{
	std::vector<HotSpot> spots;
	if(_flame != Flame::Burning && _flame != Flame::Dying)
		return spots;
	const Object &board = *Owner().Parent();
	// The circle grows with age: a flame of size .4 at half its life has a radius of .4 * .8 * .75
	// / 2 = .12.
	for(const Particle &particle : fire->Particles())
		if(const float age = particle.age / particle.lifetime; age < HIT_AGE)
			spots.push_back({vec2(board.ToLocal(particle.position)), particle.size * (.3f + age) * HIT_SHARE / 2.f});
	return spots;
}

SlashHit Flamethrower::TestSlash(const Slash &slash) const
{
	// A slash outside the board can only meet the fire of a flamethrower that has come loose.
	if(slash.isOutside && !unbinded())
		return {};
	for(const HotSpot &spot : HotSpots())
		if(vec2 contact; Math::CircleCollidesSegment(spot.center, spot.radius, slash.from, slash.to, contact))
			return {SlashHit::Effect::Damage, vec3(contact, Owner().Position().z), "FlamehrowersFlame"};
	return {};
}

std::vector<HitShape> Flamethrower::HitShapes() const
{
	std::vector<HitShape> shapes;
	for(const HotSpot &spot : HotSpots())
		shapes.push_back(HitShape::Circle(spot.center, spot.radius));
	return shapes;
}

void Flamethrower::Detach()
{
	cycle = {};
	if(_flame != Flame::Out)
		_flame = Flame::Dying;
	Machine::Detach();
}
