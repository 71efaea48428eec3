#pragma once

#include <functional>

#include "board/HitShape.h"
#include "board/ObjectOnShape.h"
#include "board/Slash.h"
#include "board/TravelPath.h"
#include "level/LevelObjectData.h"

// Something that can move over the board: it drifts and bounces, travels on a path, turns, or does none of it. A cut
// may leave it, take it along or knock it off, and a slash may hurt itself on it.
class MoveableObject : public ObjectOnShape {
public:
	static void Describe(Description<MoveableObject> &d);

	// What a slash does to it. The first is about the parts that hurt, the second about those that stop a slash.
	virtual SlashHit TestSlash(const Slash &) const { return {}; }
	virtual SlashHit TestBody(const Slash &) const { return {}; }
	// The board was cut: stay, be cut, ride along with the piece, or fly off.
	virtual void OnBoardCut(const BoardCut &) {}
	// A slash beside the board went through it.
	virtual void CutInAir(const Slash &) {}
	// Where no star decides which side of a cut stays, most of these do.
	virtual bool HoldsItsSide() const { return false; }
	// What a slash meets there, as far as the object's picture does not tell.
	virtual std::vector<HitShape> HitShapes() const { return {}; }
	// The player can see that only a power slash gets through.
	virtual bool IsSliceableIron() const { return false; }
	// Leave the board's lists and stand still. It stays where it is until something takes it away.
	virtual void Detach();
	// Leave the board and fly, with all parts. They are gone once they have left the screen.
	virtual void KnockOff(vec3 force, vec3 torque);
	bool isDetached() const { return _isDetached; }
	// Take on a colour, over so many seconds.
	void SetColor(Color color, float seconds);

	// In the board's space.
	vec2 position() const { return _position; }
	vec2 velocity() const { return _velocity; }
	float rotationAngle() const { return _rotationAngle; }
	// From where it is to the middle of its model.
	vec2 center() const override;
	bool isMoving() const { return _isMoving; }
	bool isRotating() const { return rotateType != MoveableRotateType::DoNotRotate; }
	bool hasPath() const { return path.Length() > 0.f; }
	float currentSpeed() const { return speed * coreSpeedFactor * innerCoreSpeedFactor; }

	// How fast its time runs, 0..1. The level stops and starts all things with it.
	void SetCoreSpeedFactor(float to, float seconds);
	// Faster or slower than its kind, for players who need it.
	void SetMovementSpeedMultiplier(float multiplier);

	// One stretch of a drift: where it ends, and which way it goes on from there.
	struct Drift {
		vec2 position;
		vec2 velocity;
		bool hasBounced = false;
	};
	// edgeCounts: where an obstacle and the edge push against each other, the edge wins.
	Drift NextDrift(float delta, bool edgeCounts) const;

protected:
	// What keeps it in.
	enum class Walls { None, Board, Screen };

	void Init(BoardKeeper *keeper, BoundaryShape &shape, Object &parent, const LevelObjectData &start,
		float velocityAngle, float rotationAngle);
	void Update() override;
	// Move on by so many seconds.
	virtual void UpdateLogic(float delta);
	// Go on along the path.
	virtual void Travel(float delta);
	// Show where it is.
	virtual void UpdateTransform(float delta);
	virtual void UpdatePositionAndRotation(vec2 newPosition, float newAngle);
	// How far it would have to go back to be clear of its walls; (0, 0) if it is.
	virtual vec2 GetBoundaryShapeIntersectionVector(vec2 at, float angle) const;
	// The same for something that must keep its reach on the screen.
	static vec2 ScreenPush(vec2 at, vec2 reach);

	// Turn as its kind does. speedFactor slows down how it turns into its direction.
	void Turn(float delta, vec2 way, float speedFactor);
	void MoveOnPath(float delta, bool isTrial = false);
	void SetInnerSpeedFactor(float to, float seconds);
	// Knock it off as a cut does that took its ground away.
	void KnockOff(const BoardCut &cut, vec2 torqueShare);
	// Fall with the piece that was cut off.
	void RideWith(const BoardCut &cut);
	void SetWalls(Walls kind, float radius);
	// Do not drift: without a path, stand or turn in place.
	void StayInPlace();

	// Of its kind. Board units and degrees a second.
	float speed = 1.f;
	float rotationSpeed = 100.f;
	MoveableRotateType rotateType = MoveableRotateType::DoNotRotate;
	// How much of the way into its direction it turns at once.
	float rotationResponse = .1f;
	// How many steps a frame takes, so that fast things do not jump over thin ones.
	int stepsAFrame = 5;
	bool bouncesOffObstacles = false;

	vec2 _position{0.f};
	vec2 _velocity{0.f};
	float _rotationAngle = 0.f;
	bool _isMoving = true;
	float coreSpeedFactor = 1.f;
	float innerCoreSpeedFactor = 1.f;

	// The run on the path: seconds since its begin, of how many, and which way.
	struct PathRun {
		float time = 0.f;
		float duration = 0.f;
		Direction direction = Direction::Forward;
	} run;

private:
	void SetPath(const PathData &data);
	float DistanceOnPath() const;
	void TurnOnPath(float delta, vec2 way, float distance);
	void TurnTowards(float target, float share);
	void TurnBack(bool isTrial);
	void DriftOn(float delta);
	bool BounceOffObstacles(Drift &drift) const;
	// No bounce can be trusted in a corner that is narrower than the object.
	void StayOnBoard(vec2 lastPosition);

	TravelPath path;
	Walls walls = Walls::None;
	float wallRadius = 0.f;
	float defaultSpeed = 1.f;
	float defaultRotationSpeed = 100.f;
	float targetAngle = 0.f;
	float timeSinceTurn = 0.f;
	int hastyTurns = 0;
	bool isStuck = false;
	bool _isDetached = false;
};
