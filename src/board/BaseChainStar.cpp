/*
 * Moves stars that hang together in a chain. Each link knows its mother ahead and its child
 * behind; the head roams as an ordinary star, while the others steer by their mother's position
 * and measured pace. Explode, ChangeTo and Freeze are passed down to the last link, so a chain is
 * used up from its end. Links must be joined by Lead and parted by LeaveMother, which keep both
 * directions in step.
 */
#include "board/BaseChainStar.h"

#include <algorithm>
#include <cmath>

#include "core/Math.h"
#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"
#include "engine/scene/Template.h"
#include "shape/BoundaryShape.h"

namespace {

// What a link keeps of its speed in a frame of 1/60 s, on a tight leash and on a slack one.
constexpr float FRICTION = .95f;
constexpr float SLACK_FRICTION = .9f;
// The chain runs under the stars.
constexpr vec3 BEHIND(0.f, 0.f, .03f);

}

void BaseChainStar::Describe(Description<BaseChainStar> &d)
{
	d.Base<Star>();
	d.Optional("chain", &BaseChainStar::chain);
}

void BaseChainStar::LateUpdate()
{
	if(!chain)
		return;
	// Without a mother the line stays empty, so the chain vanishes as soon as a link is free.
	chain->points.clear();
	if(mother)
		chain->points = {mother->Owner().WorldPosition() + BEHIND, Owner().WorldPosition() + BEHIND};
}

void BaseChainStar::Lead(BaseChainStar &follower, float leash)
{
	child = follower;
	follower.mother = this;
	follower.maxDistance = leash;
}

BaseChainStar *BaseChainStar::AddLink(const std::string &name, float scale, float leash)
{
	Object *object = Template::Instantiate(name);
	auto *link = object ? object->Get<BaseChainStar>() : nullptr;
	if(!link)
		return nullptr;
	LevelObjectData start;
	start.position = position();
	start.unbinded = unbinded();
	// The qualified call skips overrides of Init, so a link does not grow links of its own. It
	// begins on top of this star, and the chain stretches out as the head moves away.
	link->Star::Init(keeper(), boundaryShape(), start, 0.f, false, scale);
	link->Owner().SetName(Owner().Name() + " - Child");
	Last().Lead(*link, leash);
	return link;
}

void BaseChainStar::UpdateLogic(float delta)
{
	// A step without time would also divide by zero when the pace is taken.
	if(!isMoving() || delta <= 0.f)
		return;
	const vec2 start = position();
	if(mother)
		FollowMother(delta);
	else
		Star::UpdateLogic(delta);
	pace = glm::distance(start, position()) / delta;
}

void BaseChainStar::FollowMother(float delta)
{
	const vec2 toMother = mother->position() - position(), start = position();
	const float distance = glm::length(toMother);
	// Friction is scaled to the step: at 1/30 s a share of .95 is applied twice, giving about .9.
	const auto slowDown = [&](float share) { _velocity *= std::pow(share, delta * 60.f); };
	if(distance < maxDistance)
		slowDown(distance < maxDistance / 2.f ? SLACK_FRICTION : FRICTION);
	else {
		// The leash is tight: it cannot get further away, and is pulled along as fast as the one ahead.
		if(const float away = glm::dot(_velocity, toMother); away < 0.f)
			_velocity -= toMother * (away / glm::dot(toMother, toMother));
		slowDown(FRICTION);
		const vec2 way = toMother * std::min(distance / maxDistance, 2.f) + _velocity;
		// The two parts can cancel out, and a zero vector has no direction to normalize.
		if(way != vec2(0.f))
			_velocity = glm::normalize(way) * mother->pace;
	}
	for(int i = 1; i <= stepsAFrame; ++i) {
		const Drift next = NextDrift(delta / float(stepsAFrame), i == stepsAFrame);
		_position = next.position;
		_velocity = next.velocity;
	}
	const vec2 left = mother->position() - _position;
	// The excess is used as a share of the way to the mother, at most all of it. With a leash of
	// .67 and a distance of .77 the link moves a tenth of the way, to about .69.
	if(const float tooFar = glm::length(left) - maxDistance; tooFar > 0.f)
		_position += left * std::min(tooFar, 1.f);
	// Turning reaches full strength at half the star's own speed. A star whose speed is 0 gets
	// full strength, which avoids the division.
	Turn(delta, _position - start, speed > 0.f ? std::min(glm::length(_velocity) / speed * 2.f, 1.f) : 1.f);
}

void BaseChainStar::LeaveMother()
{
	if(mother)
		mother->child = nullptr;
	mother = nullptr;
}

void BaseChainStar::Explode()
{
	if(child)
		return child->Explode();
	Star::Explode();
}

void BaseChainStar::ChangeTo(StarType newType)
{
	if(child)
		return child->ChangeTo(newType);
	Star::ChangeTo(newType);
}

void BaseChainStar::Freeze(float duration)
{
	if(child)
		return child->Freeze(duration);
	Star::Freeze(duration);
	// A star without a mother just freezes. A link comes loose and is handed to the keeper as a
	// star of its own, so freezing a chain of three again and again frees the third, then the
	// second.
	if(!mother)
		return;
	LeaveMother();
	// When it thaws, it goes at its own pace.
	const float way =
		_velocity == vec2(0.f) ? Random::Range(0.f, 360.f) : Math::Angle2D(1.f, 0.f, _velocity.x, _velocity.y);
	_velocity = Math::RotateVector(vec2(speed, 0.f), way);
	if(keeper())
		keeper()->AddStar(*this);
}

void BaseChainStar::KnockOff(vec3 force, vec3 torque)
{
	const RandomSource::Use use(RandomSource::ForLooks());
	// The follower is remembered first, since Detach clears child and the rest of the chain would
	// then be missed.
	const Ref<BaseChainStar> follower = child;
	Star::KnockOff(force, torque);
	if(follower)
		follower->KnockOff(force * Random::Range(.8f, 1.2f), torque * Random::Range(.8f, 1.2f));
}

void BaseChainStar::Detach()
{
	Star::Detach();
	// Both neighbours are let go, so the star behind becomes the head of what is left.
	LeaveMother();
	if(child)
		child->LeaveMother();
}

void BaseChainStar::Destroyed()
{
	// Each child destroys the next in turn. One that has left its mother is spared.
	if(child)
		child->Destroy();
}

void Comet::Init(BoardKeeper *keeper, BoundaryShape &shape, const LevelObjectData &start, float velocityAngle,
	bool changing, float scale)
{
	Star::Init(keeper, shape, start, velocityAngle, changing, scale);
	// Both calls are made on the head, but AddLink hangs each new star onto the last, so the
	// smaller one follows the larger.
	AddLink("Star CometChild", .8f, .67f);
	AddLink("Star CometChild", .6f, .55f);
}
