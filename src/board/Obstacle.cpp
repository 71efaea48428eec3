/*
 * Sets up an obstacle that stands, turns, travels or floats, and decides what a cut does to it. A
 * cut first tries to slice it; if it misses the shape, the obstacle stays, rides with the piece or
 * flies off, depending on the ground under it. On a path it looks after each step for a star
 * squeezed against its walls and, if there is one, tries to move out of its way.
 */
#include "board/Obstacle.h"

#include "board/Star.h"
#include "core/Math.h"
#include "engine/scene/Template.h"
#include "shape/BoundaryShape.h"

namespace {

// How near its middle may come to the edge of the board.
constexpr float COLLIDE_RADIUS = .1f;
constexpr float STAND_RADIUS = .2f;
// What is left of a still one after cuts before the rest falls off, too.
constexpr float LEAST_SHARE = .1f;
constexpr float FLOAT_HEIGHT = .05f;
constexpr float TURN_HEIGHT = .03f;
constexpr int ESCAPE_TRIES = 3;

}

void Obstacle::Describe(Description<Obstacle> &d)
{
	d.Base<BaseObstacle>();
	d.Field("type", &Obstacle::_type);
}

void Obstacle::Init(
	BoardKeeper *keeper, BoundaryShape &board, const LevelObstacleData &data, float aSpeed, float aRotationSpeed)
{
	// Zero or less keeps the speed it already has. Speeds and distanceFromShape are settled before
	// BaseObstacle::Init, which works with them.
	if(aSpeed > 0.f)
		speed = aSpeed;
	if(aRotationSpeed > 0.f)
		rotationSpeed = aRotationSpeed;
	rotateType = data.rotateType;
	if(data.unbinded) {
		distanceFromShape = FLOAT_HEIGHT;
		obstacleForObject = false;
	}
	if(data.unbinded || isRotating()) {
		stand = Template::Instantiate(data.unbinded ? "Obstacle Stand" : "Obstacle Pin", &Owner());
		if(!data.unbinded)
			distanceFromShape = TURN_HEIGHT;
	}
	cycle->vanishesAtOnce = true;
	BaseObstacle::Init(keeper, board, board.ObstacleContainer(), data, data.points, data.angle, data.settings);
	SetWalls(Walls::Board, COLLIDE_RADIUS);
	if(stand)
		stand->SetPosition(vec3(0.f, 0.f, -size().z));
}

std::string Obstacle::Name() const
{
	return std::string(NameOf(_type)) + "Obstacle";
}

SlashHit Obstacle::TestBody(const Slash &slash) const
{
	SlashHit hit = BaseObstacle::TestBody(slash);
	vec2 place;
	// What goes through a floating one may still meet its stand.
	if(hit.effect == SlashHit::Effect::Through && slash.isOutside &&
		Math::CircleCollidesSegment(position(), STAND_RADIUS, slash.from, slash.to, place))
		return {SlashHit::Effect::Iron, vec3(place, hit.contact.z), "IronObstacleStand"};
	return hit;
}

void Obstacle::OnBoardCut(const BoardCut &cut)
{
	if(RemovedObstacle *part = Slice(cut)) {
		// Slice has already made the shape smaller here. A moving one falls when its middle has
		// lost the ground, a still one when less than a tenth is left.
		const bool falls = isMoving() ? LosesGround() : shape().AreaPercentage() < LEAST_SHARE;
		if(cut.IsHard() || isMoving())
			BaseObstacle::KnockOff(*part, cut, {.15f, .2f});
		else
			part->Owner().SetParent(&cut.piece.Owner());
		if(falls)
			KnockOff(cut, {.2f, .3f});
		return;
	}
	// A turning one hangs on its pin, so its position counts; a still one goes with the middle of
	// its model.
	if(unbinded() || !cut.TakesAway(position() + (isRotating() ? vec2(0.f) : center())))
		return;
	if(cut.IsHard())
		KnockOff(cut, {.2f, .3f});
	else
		RideWith(cut);
}

bool Obstacle::LosesGround() const
{
	const ShapeOutline &board = boundaryShape().Outline();
	return unbinded() || !board.PointIsInside(position()) ||
		   Math::CircleCollidesSegments(board.points, position(), COLLIDE_RADIUS);
}

// Travelling among stars

void Obstacle::Travel(float delta)
{
	if(!obstacleForObject || !keeper())
		return BaseObstacle::Travel(delta);
	const float step = delta / float(stepsAFrame);
	for(int i = 0; i < stepsAFrame; ++i) {
		MoveOnPath(step);
		// After giving way, the remaining steps of this frame are dropped, since they could
		// squeeze the star again.
		if(const Star *star = FindPinnedStar(step))
			return GiveWay(*star, delta);
	}
}

bool Obstacle::Touches(const Star &star, vec2 place) const
{
	return Math::CircleCollidesSegments(shape().BoardOutline().points, place, star.radius());
}

const Star *Obstacle::FindPinnedStar(float delta) const
{
	for(const Ref<Star> &star : keeper()->stars()) {
		if(!star || star->hasPath() || !Touches(*star, star->position()))
			continue;
		const Drift next = star->NextDrift(delta, true);
		// Touching alone is no harm, as the star can bounce away. It is pinned when its wall
		// pushes it and it would still touch the obstacle afterwards.
		if(next.hasBounced && Touches(*star, next.position))
			return star.Get();
	}
	return nullptr;
}

// Tries up to three steps the other way, each as long as the whole frame, then three the old way.
// runBefore holds the old direction too, so goBack restores it before the second attempt. If
// neither helps, everything is as it was and the next frame tries again.
void Obstacle::GiveWay(const Star &star, float delta)
{
	const PathRun runBefore = run;
	const vec2 positionBefore = position();
	const float angleBefore = rotationAngle();
	const auto goBack = [&] {
		run = runBefore;
		UpdatePositionAndRotation(positionBefore, angleBefore);
	};
	const auto frees = [&] {
		for(int i = 0; i < ESCAPE_TRIES; ++i) {
			MoveOnPath(delta, true);
			if(!Touches(star, star.position()))
				return true;
		}
		return false;
	};
	run.direction = run.direction == Direction::Forward ? Direction::Reverse : Direction::Forward;
	if(frees())
		return;
	goBack();
	if(!frees())
		goBack();
}
