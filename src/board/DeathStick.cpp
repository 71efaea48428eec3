/*
 * Sets up a thin bar as an unbinded obstacle that drifts between the edges of the screen or
 * follows a path. Cuts on the board and in the air both throw the severed part and then the bar
 * itself.
 */
#include "board/DeathStick.h"

#include "core/Math.h"
#include "shape/BoundaryShape.h"

namespace {

constexpr float WIDTH = .15f;

}

void DeathStick::Init(BoardKeeper *keeper, BoundaryShape &board, const LevelDeathStickData &data)
{
	length = data.length;
	speed = data.speed;
	rotateType = data.rotateType;
	obstacleForObject = false;
	LevelObjectData start = data;
	start.unbinded = true;
	const vec2 half(length / 2.f, WIDTH / 2.f);
	BaseObstacle::Init(keeper, board, board.OthersContainer(), start,
		{vec3(-half.x, half.y, 0.f), vec3(half.x, half.y, 0.f), vec3(half.x, -half.y, 0.f),
			vec3(-half.x, -half.y, 0.f)},
		data.rotationStartAngle, data.settings);
	// data.angle is the direction of flight; the bar's own tilt starts from
	// data.rotationStartAngle.
	if(!hasPath())
		_velocity = Math::RotateVector(vec2(speed, 0.f), data.angle);
	_isMoving = true;
	SetWalls(Walls::Screen, 0.f);
}

// Its ends must stay on the screen, unless it follows a path.
vec2 DeathStick::GetBoundaryShapeIntersectionVector(vec2 at, float angle) const
{
	if(hasPath())
		return vec2(0.f);
	// Half the bar's extent along each axis: a length of 1.5 gives (.75, 0) lying and (0, .75)
	// upright.
	return ScreenPush(at, glm::abs(Math::RotateVector(vec2(length / 2.f, 0.f), angle)));
}

void DeathStick::OnBoardCut(const BoardCut &cut)
{
	if(RemovedObstacle *part = Slice(cut)) {
		KnockOff(*part, cut, {.15f, .2f});
		KnockOff(cut, {.2f, .3f});
	}
}

void DeathStick::CutInAir(const Slash &slash)
{
	if(!CutOffInAir(slash))
		return;
	const auto [force, torque] = RandomPush();
	KnockOff(force, torque);
}
