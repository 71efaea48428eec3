/*
 * Turns touches into points on the board's front plane and tests each movement against the board's
 * outline. Crossings gather in an open slash, held by _lastIntersection and
 * _firstIntersectionTime, and two or more are offered to the game controller as a cut. Update goes
 * on testing the last movement while the finger rests, and closes a slash that takes too long.
 * Closing a slash does not lift the finger; only ForgetFinger does that.
 */
#include "play/SlashInput.h"

#include "core/EventManager.h"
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

void SlashInput::Describe(Description<SlashInput> &d)
{
	d.Field("gameController", &SlashInput::gameController);
	d.Field("soundManager", &SlashInput::soundManager);
	d.Field("slashTrail", &SlashInput::slashTrail);
	d.Field("minSlicePower", &SlashInput::minSlicePower);
	d.Field("slicePowerUnitSpeed", &SlashInput::slicePowerUnitSpeed);
}

void SlashInput::Created()
{
	soundHelper.emplace(*soundManager);
}

void SlashInput::Enabled()
{
	Listen(Input::TouchStarted, &SlashInput::OnTouchStart);
	Listen(Input::TouchHeld, &SlashInput::OnTouchDown);
	Listen(Input::TouchEnded, &SlashInput::OnTouchUp);
	Listen(EventManager::OnBonusUsed, [this](auto &&...) { _lastActivityTimeWithoutSlash = Clock::RealTime(); });
}

void SlashInput::OnTouchStart(const Touch &touch)
{
	if(gameController->isPaused() || (touch.picked && touch.picked->Get<Button>()))
		return;
	// Who touches the board during an explanation has seen enough, and slashes at once if he can see the board.
	if(!gameController->tutorialManager().OnTouchStart() || !gameController->MayPlayerSlash())
		return;
	_isFingerDown = true;
	// Both points start out equal, or the first movement would begin where the previous touch
	// ended.
	_touchPositionOnShape = _lastTouchPositionOnShape = GetShapeTouchPosition(touch.start);
	_isFirstPointOnShapeExtend = false;
	// A new touch need not wait out the pause after a bonus.
	_lastActivityTimeWithoutSlash = -1.;
	DrawTrail();
	soundHelper->OnTouchStart(touch.start);
}

void SlashInput::OnTouchDown(const Touch &touch)
{
	if(!gameController->MayPlayerSlash())
		ForgetFinger();
	else if(_isFingerDown)
		HandleTouch(touch.position);
}

void SlashInput::OnTouchUp(const Touch &touch)
{
	if(!_isFingerDown)
		return;
	// The last stretch may still complete a cut, so it is handled before the finger is forgotten.
	if(gameController->MayPlayerSlash())
		HandleTouch(touch.position);
	ForgetFinger();
	soundHelper->OnTouchEnd();
}

void SlashInput::HandleTouch(vec2 pixel)
{
	_lastTouchPositionOnShape = _touchPositionOnShape;
	_touchPositionOnShape = GetShapeTouchPosition(pixel);
	const vec2 move = glm::abs(_touchPositionOnShape - _lastTouchPositionOnShape);
	// This also keeps CheckSlices from normalizing a vector of length zero.
	if(std::max(move.x, move.y) > MIN_MOVE)
		CheckSlices(_lastTouchPositionOnShape, _touchPositionOnShape);
	// A finger that rests on the board has drawn no sword yet.
	if(_isFingerDown &&
		(_lastIntersection || !gameController->boundaryShape().Outline().PointIsInside(_touchPositionOnShape)))
		DrawTrail();
	soundHelper->OnTouchMove(pixel);
}

vec2 SlashInput::GetShapeTouchPosition(vec2 pixel) const
{
	const auto [eye, way] = GameController::cameraPerspective()->Ray(pixel);
	// Stretches the ray until it meets the plane of the board's face: from z = -10 to a face at
	// -1, a way.z of .9 needs 9 / .9 = 10 times the way. way.z must not be 0.
	return vec2(eye + way * ((gameController->boundaryShape().FrontZ() - eye.z) / way.z));
}

void SlashInput::DrawTrail()
{
	slashTrail->Draw(vec3(_touchPositionOnShape, gameController->boundaryShape().FrontZ()));
}

void SlashInput::ForgetFinger()
{
	// This may be called on every held touch, but cancels only once for each finger that counted.
	if(std::exchange(_isFingerDown, false))
		SliceCanceled();
}

void SlashInput::CheckSlices(vec2 last, vec2 current)
{
	// HandleTouch has moved the points on already, so what the finger passes during the pause is
	// not cut afterwards.
	if(Clock::RealTime() - _lastActivityTimeWithoutSlash < PAUSE_AFTER_BONUS)
		return;
	const ShapeOutline &board = gameController->boundaryShape().Outline();
	const vec2 reach = glm::normalize(current - last) * REACH;
	// Only the first stretch of a touch, or the first after a cut, reaches back.
	const bool reachesBack = !_isFirstPointOnShapeExtend && board.PointIsInside(last);
	_isFirstPointOnShapeExtend = true;
	// A first move from x = 0 to 1 on the board is tested from -.5 to 1.5, so an edge at 1.3
	// counts as crossed.
	const std::vector<IntersectionPoint> crossings = UpdateIntersections(
		reachesBack ? last - reach : last, board.PointIsInside(current) ? current + reach : current);

	// Asked with the finger's own points, not the lengthened ones.
	const bool isStopped =
		!gameController->isTutorialEnabled() && gameController->CheckCollideOutOfTheShape(last, current);
	if(crossings.size() > 1) {
		if(!isStopped) {
			// Set before the slash is handed over, so that slicePower() already answers for it
			// during SliceShape.
			_slicePower = MeasurePower();
			if(gameController->SliceShape(crossings)) {
				// The finger may come back from where it is.
				_isFirstPointOnShapeExtend = false;
				_lastIntersection.reset();
			}
		}
		// Whether it cut or not, the next slash is timed anew.
		_firstIntersectionTime.reset();
	}
	if(!board.PointIsInside(current)) {
		_lastIntersection.reset();
		_firstIntersectionTime.reset();
		soundHelper->OnShapeIntersectionEnd();
	}
}

// Lists the remembered crossing first, then those in between, then the new ones. The last of them
// is where the next call takes up the slash.
std::vector<IntersectionPoint> SlashInput::UpdateIntersections(vec2 from, vec2 to)
{
	const ShapeOutline &board = gameController->boundaryShape().Outline();
	const std::vector<IntersectionPoint> crossings = board.GetSegmentIntersectionPoints(from, to);
	std::vector<IntersectionPoint> all;
	if(_lastIntersection) {
		all.push_back(*_lastIntersection);
		// What the finger has crossed since, in a bend.
		const int next = crossings.empty() ? -1 : crossings.back().index;
		// Crossings with the index of the remembered one or of the newest are left out, as the
		// list gets those anyway: with 2 remembered and 5 newest, a way across 2, 3 and 5 adds
		// only 3.
		for(const IntersectionPoint &crossing :
			board.GetSegmentIntersectionPoints(_lastIntersection->ToVector2(), _touchPositionOnShape))
			if(crossing.index != next && crossing.index != _lastIntersection->index)
				all.push_back(crossing);
	}
	all.insert(all.end(), crossings.begin(), crossings.end());
	if(all.empty())
		return all;
	// Later crossings keep the first time, from which both the power and the time limit are
	// reckoned.
	if(!_firstIntersectionTime) {
		_firstIntersectionTime = Clock::RealTime();
		soundHelper->OnShapeIntersectionStart();
	}
	// If this reports a collision, the older crossing stays remembered, though the new ones are
	// still returned.
	if(!gameController->CheckIronEdgesCollide(to, from))
		_lastIntersection = all.back();
	return all;
}

float SlashInput::MeasurePower() const
{
	const float time = float(Clock::RealTime() - _firstIntersectionTime.value_or(Clock::RealTime()));
	// The length of the last movement over the time since the first crossing: 20 units and .4
	// seconds make 50, which by the default settings is halfway from .2 to 1, or .6.
	const float speed = time > 0.f ? glm::distance(_touchPositionOnShape, _lastTouchPositionOnShape) / time : 1.f;
	return glm::mix(minSlicePower, 1.f, glm::clamp(speed / slicePowerUnitSpeed, 0.f, 1.f));
}

void SlashInput::SliceCanceled()
{
	_lastIntersection.reset();
	_firstIntersectionTime.reset();
	slashTrail->Stop();
}

void SlashInput::SliceInterrupted()
{
	SliceCanceled();
	soundHelper->OnSlashInteruppted();
}

void SlashInput::Update()
{
	// Things move into an open slash, too.
	if(!_firstIntersectionTime || gameController->isPaused() || gameController->status() != GameStatus::Playing)
		return;
	const vec2 from = _lastTouchPositionOnShape, to = _touchPositionOnShape;
	// Who learns has time, and is not hurt.
	const bool isLearning = gameController->isTutorialEnabled();
	// Bodies are checked only if CheckHazards returns false, and nothing is checked in the frame
	// in which time runs out.
	if(!isLearning && Clock::RealTime() - *_firstIntersectionTime >= SLICE_TIME_OUT)
		SliceCanceled();
	else if(isLearning || !gameController->CheckHazards(from, to))
		gameController->CheckBodies(from, to);
}
