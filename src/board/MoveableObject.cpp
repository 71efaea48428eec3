/*
 * Moves an object over the board once a frame, in scaled and capped time. With a path it runs
 * along it through Travel and MoveOnPath; without one it drifts in small steps, bounces off its
 * walls and obstacles, and then turns. Both ways write _position and _rotationAngle through
 * UpdatePositionAndRotation, and UpdateTransform copies them to the scene object. Init must come
 * first, since it takes the default speeds and sets up either a velocity or a path. Detach ends
 * the movement for good, and after it the object stays, rides with a cut piece or flies off in
 * parts.
 */
#include "board/MoveableObject.h"

#include <algorithm>
#include <cmath>

#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "core/Config.h"
#include "core/Device.h"
#include "core/Math.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"
#include "engine/physics/Body.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Sequence.h"
#include "shape/BoundaryShape.h"
#include "stagecraft/Remover.h"

namespace {

// A longer frame counts as that long, so that nothing is carried through a wall.
constexpr float MAX_DELTA = .05f;
// Whoever turns back so soon again and again is stuck.
constexpr float HASTY = .2f;
// The count is not set back after a longer stretch, so the fourth hasty turn in its life stops it.
constexpr int MOST_HASTY_TURNS = 3;
// The lower edge of what can be reached on the screen, above the bar with the buttons.
constexpr float SCREEN_BOTTOM = .5f;

// Come off the wall that pushes, and head away from it.
bool Bounce(MoveableObject::Drift &drift, vec2 push)
{
	if(push == vec2(0.f))
		return false;
	drift.position -= push;
	// A velocity that already leads away is kept. Mirroring it would send the object back into the
	// wall it is just leaving.
	if(glm::dot(drift.velocity, push) > 0.f)
		drift.velocity = Math::ReflectVector(drift.velocity, Math::GetVectorPerpendicular(push));
	return true;
}

}

void MoveableObject::Describe(Description<MoveableObject> &d)
{
	d.Base<ObjectOnShape>();
	d.Field("speed", &MoveableObject::speed);
	d.Field("rotationSpeed", &MoveableObject::rotationSpeed);
	d.Field("rotateType", &MoveableObject::rotateType);
	d.Field("rotationResponse", &MoveableObject::rotationResponse);
}

// Set speed and rotationSpeed before this call: they are kept here as the defaults for
// SetMovementSpeedMultiplier, and the velocity is made from speed. A path in the data replaces
// both the start position and the velocity, so SetPath has to come after them and before the
// transform is shown.
void MoveableObject::Init(BoardKeeper *keeper, BoundaryShape &shape, Object &parent, const LevelObjectData &start,
	float velocityAngle, float rotationAngle)
{
	ObjectOnShape::Init(keeper, shape, parent, start.position, rotationAngle, start.unbinded);
	defaultSpeed = speed;
	defaultRotationSpeed = rotationSpeed;
	_position = start.position;
	_rotationAngle = targetAngle = rotationAngle;
	_velocity = Math::RotateVector(vec2(speed, 0.f), velocityAngle);
	SetPath(start.pathData);
	UpdatePositionAndRotation(_position, _rotationAngle);
	UpdateTransform(0.f);
}

void MoveableObject::SetWalls(Walls kind, float radius)
{
	walls = kind;
	wallRadius = radius;
}

// Call it after Init, which would set the velocity again. Something with no path and no turn to
// make stops updating its logic altogether.
void MoveableObject::StayInPlace()
{
	_velocity = vec2(0.f);
	_isMoving = hasPath() || (isRotating() && rotationSpeed > 0.f);
}

vec2 MoveableObject::center() const
{
	// The model's middle is measured unturned, so it has to turn along with the object.
	return Math::RotateVector(ObjectOnShape::center(), _rotationAngle);
}

void MoveableObject::Update()
{
	if(_isDetached || !isOnBoard())
		return;
	// Time beyond the cap is dropped, not caught up: a frame of .2 seconds at full speed moves it
	// on by only .05.
	const float delta = std::min(Clock::Delta() * coreSpeedFactor * innerCoreSpeedFactor, MAX_DELTA);
	UpdateLogic(delta);
	UpdateTransform(delta);
}

void MoveableObject::UpdateLogic(float delta)
{
	if(!_isMoving || delta <= 0.f)
		return;
	if(hasPath())
		return Travel(delta);
	// The way handed to Turn is what was really covered, bounces included, and not what the
	// velocity promised.
	const vec2 start = _position;
	// What only turns may stand beside the board.
	if(_velocity != vec2(0.f) || walls != Walls::Board)
		DriftOn(delta);
	Turn(delta, _position - start, 1.f);
	UpdatePositionAndRotation(_position, _rotationAngle);
}

void MoveableObject::UpdateTransform(float)
{
	Owner().SetPosition(vec3(_position, Owner().Position().z));
	Owner().SetAngle(_rotationAngle);
}

void MoveableObject::UpdatePositionAndRotation(vec2 newPosition, float newAngle)
{
	_position = newPosition;
	_rotationAngle = newAngle;
}

// Drifting

void MoveableObject::DriftOn(float delta)
{
	const vec2 start = _position;
	// Only the last step lets the edge push again after an obstacle did, so a frame does not end
	// with an obstacle's push carrying it over the edge.
	for(int i = 1; i <= stepsAFrame; ++i) {
		const Drift next = NextDrift(delta / float(stepsAFrame), i == stepsAFrame);
		_position = next.position;
		_velocity = next.velocity;
	}
	if(walls == Walls::Board)
		StayOnBoard(start);
}

// Changes nothing in the object, so others can ask where it would go next. hasBounced tells of its
// walls alone; a bounce off an obstacle does not set it. Obstacle relies on this to find pinned
// stars.
MoveableObject::Drift MoveableObject::NextDrift(float delta, bool edgeCounts) const
{
	Drift drift{_position + _velocity * delta, _velocity};
	drift.hasBounced = Bounce(drift, GetBoundaryShapeIntersectionVector(drift.position, _rotationAngle));
	if(bouncesOffObstacles && BounceOffObstacles(drift) && edgeCounts)
		drift.hasBounced |= Bounce(drift, GetBoundaryShapeIntersectionVector(drift.position, _rotationAngle));
	return drift;
}

vec2 MoveableObject::GetBoundaryShapeIntersectionVector(vec2 at, float) const
{
	if(walls == Walls::Screen)
		return ScreenPush(at, vec2(wallRadius));
	float distance = 0.f;
	vec2 push(0.f);
	if(walls == Walls::Board)
		Math::CircleSegmentIntersectionVector(boundaryShape().Outline().points, true, at, wallRadius, distance, push);
	return push;
}

vec2 MoveableObject::ScreenPush(vec2 at, vec2 reach)
{
	const float scale = Device::contentScale();
	const vec2 high = vec2(Device::orthoScreenWidth(), Device::orthoScreenHeight()) / (scale * 2.f);
	const vec2 low = -high + vec2(0.f, SCREEN_BOTTOM / scale);
	return glm::max(at + reach - high, vec2(0.f)) + glm::min(at - reach - low, vec2(0.f));
}

bool MoveableObject::BounceOffObstacles(Drift &drift) const
{
	if(!keeper())
		return false;
	// One distance and one push go through all outlines, so there is at most one bounce a call,
	// however many obstacles are near.
	float distance = 0.f;
	vec2 push(0.f);
	const auto test = [&](const auto &obstacles) {
		for(const auto &obstacle : obstacles)
			if(obstacle && obstacle->obstacleForObject)
				Math::CircleSegmentIntersectionVector(
					obstacle->shape().BoardOutline().points, false, drift.position, wallRadius, distance, push);
	};
	test(keeper()->ironEdges());
	test(keeper()->obstacles());
	return Bounce(drift, push);
}

void MoveableObject::StayOnBoard(vec2 lastPosition)
{
	const ShapeOutline &outline = boundaryShape().Outline();
	if(outline.PointIsInside(_position))
		return;
	// The whole frame is undone and the object sent back the way it came, because the place it
	// started from is known to be inside.
	if(outline.PointIsInside(lastPosition)) {
		_position = lastPosition;
		_velocity = -_velocity;
		return;
	}
	// The board is gone from under it: go to where it is nearest.
	vec2 nearest = _position;
	float distance = INFINITY;
	for(size_t i = 0; i < outline.points.size(); ++i) {
		const vec2 from = outline.points[i].ToVector2();
		const vec2 to = outline.points[(i + 1) % outline.points.size()].ToVector2();
		const vec2 place = Math::ClosestPointToPointOnLine(_position, from, to);
		// Points to the right of the edge's direction: from (0, 0) to (0, 1) it is (1, 0). That is
		// inwards only if the outline runs clockwise. The tiny addition keeps two equal points
		// from giving a zero vector, which cannot be normalized.
		const vec2 inwards = glm::normalize(vec2(to.y - from.y, from.x - to.x) + vec2(1e-9f, 0.f));
		if(Math::DistanceSquared(place, _position) < distance) {
			distance = Math::DistanceSquared(place, _position);
			nearest = place + inwards * wallRadius;
		}
	}
	_position = nearest;
}

// Turning

void MoveableObject::Turn(float delta, vec2 way, float speedFactor)
{
	if(rotateType == MoveableRotateType::CW)
		_rotationAngle -= rotationSpeed * delta * speedFactor;
	else if(rotateType == MoveableRotateType::CCW)
		_rotationAngle += rotationSpeed * delta * speedFactor;
	else if(rotateType == MoveableRotateType::ByDirection) {
		// When it hardly moved, the way has no usable direction, so the old target stays.
		if(glm::length(way) > 1e-6f)
			targetAngle = Math::Angle2D(1.f, 0.f, way.x, way.y);
		// The share is taken at each call, whatever delta is. A drift calls once a frame, a path
		// once a step: at .1, five steps close about 41 percent of the gap.
		TurnTowards(targetAngle, rotationResponse * speedFactor);
	}
}

void MoveableObject::TurnTowards(float target, float share)
{
	// The remainder lies between -180 and 180, so it turns the short way round: from 350 to 10 it
	// is 20 and not -340.
	_rotationAngle += share * std::remainder(target - _rotationAngle, 360.f);
}

// Travelling

void MoveableObject::SetPath(const PathData &data)
{
	path = TravelPath(data);
	if(!data.IsPath())
		return;
	_velocity = vec2(0.f);
	_position = data.points.front();
	// Without a way to go or the speed to go it, it stands there.
	if(!hasPath() || speed <= 0.f)
		return;
	// At the end of a lap the distance jumps back to 0, which TurnOnPath would take for a long
	// stretch and a great turn. The pace on a closed path is steady, so turning by the clock comes
	// to the same without the jump.
	if(path.IsClosed() && rotateType == MoveableRotateType::PinponOnPath)
		rotateType = MoveableRotateType::CW;
	if(path.IsClosed() && rotateType == MoveableRotateType::ReversePinponOnPath)
		rotateType = MoveableRotateType::CCW;

	run.duration = path.Length() / speed;
	run.direction = data.reverseDir ? Direction::Reverse : Direction::Forward;
	const float share = path.DistanceAt(data.positionOnPath) / path.Length();
	// The inverse of DistanceOnPath, so that it starts just where the data puts it. On an open
	// path of 3 seconds, a share of .25 gives acos(.5) / PI = 1/3, which is 1 second;
	// DistanceOnPath turns that back into .25.
	run.time = run.duration * (path.IsClosed() ? share : std::acos(1.f - 2.f * share) / Math::PI);
	const float distance = DistanceOnPath();
	_position = path.PointAt(distance);
	if(rotateType == MoveableRotateType::ByDirection) {
		// Two points close by on either side give the direction here. The angle is set at once, or
		// it would be seen swinging round at the start.
		const vec2 way = path.PointAt(distance + .01f) - path.PointAt(distance - .01f);
		_rotationAngle = targetAngle = Math::Angle2D(1.f, 0.f, way.x, way.y);
	}
}

void MoveableObject::Travel(float delta)
{
	for(int i = 0; i < stepsAFrame; ++i)
		MoveOnPath(delta / float(stepsAFrame));
}

float MoveableObject::DistanceOnPath() const
{
	const float share = run.time / run.duration;
	// Open paths are run back and forth, with a rest at the ends.
	return path.Length() * (path.IsClosed() ? share : (1.f - std::cos(share * Math::PI)) / 2.f);
}

// Makes one step and takes it back whole if the new place touches a wall. A trial moves the object
// just the same, but its turns do not count as hasty; the caller restores run, place and angle if
// it does not like the result.
void MoveableObject::MoveOnPath(float delta, bool isTrial)
{
	if(run.duration <= 0.f)
		return;
	const PathRun runBefore = run;
	const vec2 positionBefore = _position;
	const float angleBefore = _rotationAngle;

	const float distanceBefore = DistanceOnPath();
	run.time += run.direction == Direction::Forward ? delta : -delta;
	bool isAtEnd = false;
	// The floor wraps both ways: with a duration of 3, a time of 3.5 becomes .5 and one of -.5
	// becomes 2.5.
	if(path.IsClosed())
		run.time -= run.duration * std::floor(run.time / run.duration);
	else if(run.time <= 0.f || run.time >= run.duration) {
		run.time = std::clamp(run.time, 0.f, run.duration);
		isAtEnd = true;
	}
	const float distance = DistanceOnPath();
	const vec2 next = path.PointAt(distance);
	// Must come before the place is updated, since the way is measured from the old one.
	TurnOnPath(delta, next - _position, std::abs(distance - distanceBefore));
	UpdatePositionAndRotation(next, _rotationAngle);

	const bool isBlocked = GetBoundaryShapeIntersectionVector(next, _rotationAngle) != vec2(0.f);
	if(isBlocked) {
		// The old run goes back before TurnBack, which would otherwise have its new direction
		// overwritten.
		run = runBefore;
		UpdatePositionAndRotation(positionBefore, angleBefore);
	}
	if(isBlocked || isAtEnd)
		TurnBack(isTrial);
	else if(!isTrial)
		timeSinceTurn += delta;
}

void MoveableObject::TurnOnPath(float delta, vec2 way, float distance)
{
	// Turns by distance, so on an open path it slows down towards the ends as the run does. A
	// stretch of .1 at speed 2 and 100 degrees a second makes 5 degrees.
	const float turn = speed > 0.f ? distance / speed * rotationSpeed : 0.f;
	if(rotateType == MoveableRotateType::PinponOnPath)
		_rotationAngle -= turn;
	else if(rotateType == MoveableRotateType::ReversePinponOnPath)
		_rotationAngle += turn;
	else
		// On its way back it goes backwards.
		Turn(delta, run.direction == Direction::Forward ? way : -way, 1.f);
}

void MoveableObject::TurnBack(bool isTrial)
{
	run.direction = run.direction == Direction::Forward ? Direction::Reverse : Direction::Forward;
	// isStuck lets it be stopped only once; whoever raises the speed factor later sets it going
	// again.
	if(!isTrial && !isStuck && timeSinceTurn < HASTY && ++hastyTurns > MOST_HASTY_TURNS) {
		isStuck = true;
		SetCoreSpeedFactor(0.f, .5f);
	}
	timeSinceTurn = 0.f;
}

// Its time

void MoveableObject::SetCoreSpeedFactor(float to, float seconds)
{
	Sequence(this)
		.To(Field(*this, &MoveableObject::coreSpeedFactor), std::clamp(to, 0.f, 1.f), seconds)
		.GameTime()
		.Id(Config::tweenIdGame);
	// Without a duration the factor holds at once, not only when the sequence gets its turn.
	if(seconds <= 0.f)
		coreSpeedFactor = std::clamp(to, 0.f, 1.f);
}

void MoveableObject::SetInnerSpeedFactor(float to, float seconds)
{
	Sequence(this)
		.To(Field(*this, &MoveableObject::innerCoreSpeedFactor), to, seconds)
		.GameTime()
		.Id(Config::tweenIdGame);
}

void MoveableObject::SetColor(Color color, float seconds)
{
	for(const Ref<Object> &part : parts)
		if(Renderer *picture = part ? part->Get<Renderer>() : nullptr)
			Sequence(this).To(Field(*picture, &Renderer::color), color, seconds).GameTime().Id(Config::tweenIdGame);
}

// Works from the defaults, so calls do not add up: 1.5 twice is still 1.5. It needs Init before
// it. A drift keeps its direction and takes the new speed; what rests stays at rest.
void MoveableObject::SetMovementSpeedMultiplier(float multiplier)
{
	speed = defaultSpeed * multiplier;
	rotationSpeed = defaultRotationSpeed * multiplier;
	if(const float now = glm::length(_velocity); now > 0.f)
		_velocity *= speed / now;
}

// Leaving

void MoveableObject::Detach()
{
	if(_isDetached)
		return;
	// Set before the keeper is told, so that a second call on the way returns at once.
	_isDetached = true;
	_isMoving = false;
	if(keeper())
		keeper()->DetachObject(*this);
}

// Being enabled decides, not being attached: what already rides on a piece can still be knocked
// off, but nothing flies twice.
void MoveableObject::KnockOff(vec3 force, vec3 torque)
{
	const RandomSource::Use use(RandomSource::ForLooks());
	if(!IsEnabled())
		return;
	Detach();
	SetEnabled(false);
	if(shadow)
		shadow->SetActive(false);
	for(const Ref<Object> &part : parts) {
		if(!part)
			continue;
		const bool isFirst = part == parts[0];
		// For the first part the owner itself flies. The others get the board's parent as theirs,
		// so that each moves on its own.
		Object &flying = isFirst ? Owner() : *part;
		flying.SetParent(boundaryShape().Owner().Parent());
		Body &body = flying.Get<Body>() ? *flying.Get<Body>() : flying.Add<Body>();
		// The others fly ahead, so that they come apart.
		body.Push(force * (isFirst ? 1.f : Random::Range(1.f, 1.25f)));
		body.Twist(torque * (isFirst ? 1.f : Random::Range(1.f, 1.25f)));
		flying.Add<Remover>().model = part;
	}
}

// torqueShare is a range: {.2, .3} passes on between 20 and 30 percent of the cut's torque.
void MoveableObject::KnockOff(const BoardCut &cut, vec2 torqueShare)
{
	const RandomSource::Use use(RandomSource::ForLooks());
	Owner().SetPosition(Owner().Position() + cut.offset);
	KnockOff(cut.RandomForceForKickedObject(), cut.torque * Random::Range(torqueShare.x, torqueShare.y));
}

void MoveableObject::RideWith(const BoardCut &cut)
{
	// The offset is added while the old parent still holds. Detach ends the updates, which would
	// otherwise write _position over its place on the piece.
	Owner().SetPosition(Owner().Position() + cut.offset);
	Owner().SetParent(&cut.piece.Owner());
	Detach();
}
