// How the finger becomes a slash over the board.

#include "engine/base/Clock.h"
#include "play/GameController.h"
#include "ui/Button.h"

namespace {

// Ends of a slash that lie on the board reach on by so much, so that it need not leave the board to cut.
constexpr float REACH = .5f;
// Seconds of real time: after catching a bonus, the finger does not cut; and a slash must be over by then.
constexpr double PAUSE_AFTER_BONUS = .15, SLICE_TIME_OUT = 1.;
// Less is no movement.
constexpr float MIN_MOVE = .001f;

}

void GameController::OnTouchStart(const Touch &touch)
{
	if(isPaused() || (touch.picked && touch.picked->Get<Button>()))
		return;
	// Who touches the board during an explanation has seen enough, and slashes at once.
	_tutorialManager->OnTouchStart();
	if(!MayPlayerSlash())
		return;
	isFingerDown = true;
	_touchPositionOnShape = _lastTouchPositionOnShape = GetShapeTouchPosition(touch.start);
	_isFirstPointOnShapeExtend = false;
	_lastActivityTimeWithoutSlash = -1.;
	DrawTrail();
	_slashSoundHelper->OnTouchStart(touch.start);
}

void GameController::OnTouchDown(const Touch &touch)
{
	if(!MayPlayerSlash())
		ForgetFinger();
	else if(isFingerDown)
		HandleTouch(touch.position);
}

void GameController::OnTouchUp(const Touch &touch)
{
	if(!isFingerDown)
		return;
	if(MayPlayerSlash())
		HandleTouch(touch.position);
	ForgetFinger();
	_slashSoundHelper->OnTouchEnd();
}

void GameController::HandleTouch(vec2 pixel)
{
	_lastTouchPositionOnShape = _touchPositionOnShape;
	_touchPositionOnShape = GetShapeTouchPosition(pixel);
	const vec2 move = glm::abs(_touchPositionOnShape - _lastTouchPositionOnShape);
	if(std::max(move.x, move.y) > MIN_MOVE)
		CheckSlices(_lastTouchPositionOnShape, _touchPositionOnShape);
	// A finger that rests on the board has drawn no sword yet.
	if(isFingerDown && (_lastIntersection || !_boundaryShape->Outline().PointIsInside(_touchPositionOnShape)))
		DrawTrail();
	_slashSoundHelper->OnTouchMove(pixel);
}

vec2 GameController::GetShapeTouchPosition(vec2 pixel) const
{
	const auto [eye, way] = cameraPerspective()->Ray(pixel);
	return vec2(eye + way * ((_boundaryShape->FrontZ() - eye.z) / way.z));
}

void GameController::DrawTrail()
{
	slashTrail->Draw(vec3(_touchPositionOnShape, _boundaryShape->FrontZ()));
}

void GameController::ForgetFinger()
{
	if(std::exchange(isFingerDown, false))
		SliceCanceled();
}

void GameController::CheckSlices(vec2 last, vec2 current)
{
	if(Clock::RealTime() - _lastActivityTimeWithoutSlash < PAUSE_AFTER_BONUS)
		return;
	const ShapeOutline &board = _boundaryShape->Outline();
	const vec2 reach = glm::normalize(current - last) * REACH;
	const bool reachesBack = !_isFirstPointOnShapeExtend && board.PointIsInside(last);
	_isFirstPointOnShapeExtend = true;
	const std::vector<IntersectionPoint> crossings = UpdateIntersections(
		reachesBack ? last - reach : last, board.PointIsInside(current) ? current + reach : current);

	const bool isStopped = !_isTutorialEnabled && CheckCollideOutOfTheShape(last, current);
	if(crossings.size() > 1) {
		if(!isStopped)
			SliceShape(crossings);
		_firstIntersectionTime.reset();
	}
	if(!_boundaryShape->Outline().PointIsInside(current)) {
		_lastIntersection.reset();
		_firstIntersectionTime.reset();
		_slashSoundHelper->OnShapeIntersectionEnd();
	}
}

void GameController::SliceCanceled()
{
	_lastIntersection.reset();
	_firstIntersectionTime.reset();
	slashTrail->Stop();
}

void GameController::SliceInterrupted()
{
	SliceCanceled();
	_slashSoundHelper->OnSlashInteruppted();
}

void GameController::CheckOpenSlash()
{
	if(!_firstIntersectionTime)
		return;
	// Who learns has time, and is not hurt.
	if(!_isTutorialEnabled && Clock::RealTime() - *_firstIntersectionTime >= SLICE_TIME_OUT)
		SliceCanceled();
	else if(_isTutorialEnabled || !CheckHazards(_lastTouchPositionOnShape, _touchPositionOnShape))
		CheckBodies(_lastTouchPositionOnShape, _touchPositionOnShape);
}
