// How a slash becomes a cut.

#include <algorithm>

#include "board/MoveableObject.h"
#include "core/EventManager.h"
#include "core/Math.h"
#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"
#include "play/GameController.h"
#include "play/SlashPush.h"

namespace {

// A removed piece falls through what is near for a moment, so that it comes free.
constexpr float FREE_FALL_TIME = .25f;
// Splinters fly along the cut, up to so many degrees off their way.
constexpr float SPREAD = 40.f;
// Radians a second for each unit of torque, for a small piece.
constexpr float SPIN = 3.f;
// A thinner piece is none: the finger has only run along the edge.
constexpr float MIN_THICKNESS = .005f;

}

// Works through neighbouring pairs of crossings, since one slash can enter and leave the board
// several times. Returns true if at least one pair has become a cut, even when a hazard ended the
// slash later on.
bool GameController::SliceShape(const std::vector<IntersectionPoint> &crossings)
{
	const float areaBefore = _boundaryShape->CurrentArea();
	int slices = 0;
	for(size_t i = 0; i + 1 < crossings.size(); ++i) {
		const IntersectionPoint &point1 = crossings[i], &point2 = crossings[i + 1];
		// With four crossings the pairs are 0-1, 1-2 and 2-3, and the middle one may lie outside
		// the board. The outline is fetched anew for each pair because an earlier cut of the same
		// slash has changed it.
		if(!_boundaryShape->Outline().RunsThrough(point1, point2))
			continue;
		if(_isTutorialEnabled) {
			// Who learns is not hurt, but learns no wrong cut either.
			if(WouldHurt(point1.ToVector2(), point2.ToVector2()) ||
				!_tutorialManager->AllowsSlice(point1.ToVector2(), point2.ToVector2())) {
				RefuseSlice(point1.ToVector2(), point2.ToVector2());
				continue;
			}
		} else if(CheckHazards(point1.ToVector2(), point2.ToVector2())) {
			// A hazard ends the whole slash, but pieces cut before it are still counted below. A
			// body in the way, tested next, costs only its own stretch.
			break;
		}
		if(!CheckBodies(point1.ToVector2(), point2.ToVector2()))
			slices += CreateSlices(point1, point2);
	}
	if(slices == 0)
		return false;
	// The share refers to the original area, not to what was left: going from 8 to 6 on a board of
	// 10 gives .2, not .25.
	const float cut = (areaBefore - _boundaryShape->CurrentArea()) / _boundaryShape->OriginalArea();
	const float share = ApplySlice(cut);
	// The same slash may have cost the stage.
	if(MayPlayerAct()) {
		_levelStats->ShapeSliced(_stage, slices);
		OnShapeSliced(slices, share);
	}
	return true;
}

float GameController::ApplySlice(float cut)
{
	// Two measures run side by side: the adjusted share, which moves the bar or hurts the boss,
	// and the real cut, which goes to the score keeper.
	const float share = AdjustShare(cut);
	_shapePercentageAdjusted -= share;
	if(_boss)
		_boss->Hit(share * _bossBoosterPower, slashInput->slicePower());
	else
		hud->bar().SetPercentage(_shapePercentageAdjusted, slashInput->slicePower());
	// A stage that the same slash has lost scores nothing.
	if(_status == GameStatus::Playing)
		_scoreKeeper->AddSliceScore(_shapePercentage, cut, combo->sliceCountInChain());
	return share;
}

// The tests come first and the board is changed only after them, so a cut refused by them leaves
// no trace on it. False means that SliceShape does not count this stretch as a slice.
bool GameController::CreateSlices(const IntersectionPoint &point1, const IntersectionPoint &point2)
{
	const vec2 from = point1.ToVector2(), to = point2.ToVector2();
	const float length = glm::distance(from, to);
	const std::optional<ShapeOutline::Slices> slices = _boundaryShape->Outline().GetSlices(point1, point2);
	if(!slices)
		return false;
	const SidesToKeep keep = DecideToRemaningPart(*slices, {from, to, _slashType});
	const std::vector<ShapePoint> &removed = keep.first ? slices->second : slices->first;
	// The limit grows with the cut: at a length of 4, a piece with an area under .02 is ignored.
	// This stands before the refusal below, so that such a sliver brings up no warning.
	if(Math::ShapeArea(removed) < length * MIN_THICKNESS)
		return false;
	if(keep.first && keep.second) {
		RefuseSlice(from, to);
		return false;
	}

	const BoundaryShape::Push push = RemovedShapeForce(from, to, slashInput->slicePower(), removed);
	_boundaryShape->SetPiecesAreGhosts(_powerUpCtrl->activeBonus() == BonusType::Buddha);
	RemovedShape *piece = _boundaryShape->CreateSlice(*slices, keep.first, {push.force, vec3(0.f), push.offset});
	if(!piece)
		return false;
	piece->EnableCollider(false, FREE_FALL_TIME);
	// Large pieces tumble slowly.
	piece->GetBody().SetSpin(push.torque * SPIN / std::sqrt(Math::ShapeArea(removed) + 1.f));
	const BoardCut cut{from, to, Math::MakeSlicePlane(from, to, std::abs(cameraPerspective()->Owner().Position().z)),
		*piece, removed, push.force, push.torque, push.offset};
	for(const Ref<MoveableObject> &object : objects.All())
		if(object)
			object->OnBoardCut(cut);
	// Must be read after the board has been cut, because ApplySlice hands this value to the score
	// keeper.
	_shapePercentage = _boundaryShape->AreaPercentage();

	// Here the removed area is compared with what remains: 2 cut from 10 gives 2 / 8 = .25.
	ThrowBonus(Math::ShapeArea(removed) / _boundaryShape->CurrentArea(), point1, point2, push.force);

	_slashLineCtrl->ShowSlashRay(_slashType, from, to);
	ShowSlashParticles(cut);
	slashInput->sound().OnShapeSliced(length);
	// Both values grow with the cut up to a limit: a length of 3 gives .06 and .15, and from 12.5
	// on they stay at .25 and .2.
	Shake(std::min(length * .02f, .25f), glm::clamp(length * .05f, .1f, .2f));
	return true;
}

// Only shows and sounds the refusal. The outline stays as it was, and a slash with nothing but
// refused cuts is not taken from the budget.
void GameController::RefuseSlice(vec2 from, vec2 to)
{
	_slashLineCtrl->ShowWarningLine(from, to);
	_soundManager->PlaySlashWrong();
	slashInput->sound().OnSlashInteruppted();
}

void GameController::OnShapeSliced(int, float slicePercentage)
{
	_hasLevelPlayed = true;
	EventManager::ShapeSliced(slicePercentage);
	// One slash is taken however many pieces it cut. A budget of 0 means that slashes are not
	// limited, so none is taken and running out is not tested either.
	if(targetSlashCount > 0)
		TakeSlash();
	// Victory is tested before the lack of slashes, so the very last slash can still win the
	// stage.
	if(IsStageWon())
		StageCompleted();
	else if(targetSlashCount > 0 && _remainingSlashCount <= 0)
		help.ShowExtraSlashPopup();
}

void GameController::ShowSlashParticles(const BoardCut &cut)
{
	// While this object lives, the random numbers come from the source for looks, so the number of
	// splinters does not shift the draws that decide the game.
	const RandomSource::Use use(RandomSource::ForLooks());
	const vec2 way = cut.to - cut.from;
	const float length = glm::length(way), angle = Math::Angle2D(1.f, 0.f, way.x, way.y);
	const float speed = std::max(glm::length(cut.force), 5.f);
	// The 25 degrees always lean upwards: a cut to the right, at 0, sends splinters around 25, and
	// one to the left, at 180, around 155. With the spread, that is -15 to 65 and 115 to 195.
	const float direction = angle + (way.x > 0.f ? 25.f : -25.f);
	const int count = std::max(int(length * Random::Range(5.f, 10.f)), 15);
	// The largest size follows the length between .12 and .28: a cut of 3.2 allows .2. The lower
	// limit keeps it above the smallest size, .08, used below.
	const float largest = glm::clamp(length / 16.f, .12f, .28f), front = _boundaryShape->FrontZ();
	for(int i = 1; i <= count; ++i) {
		const vec2 place = cut.from + way * (float(i) / float(count));
		const float spread = glm::radians(direction + Random::Range(-SPREAD, SPREAD));
		const vec2 velocity = vec2(std::cos(spread), std::sin(spread)) * speed * Random::Range(.3f, 1.3f);
		slashParticles->Emit(Particle{.position = vec3(place, Random::Range(front + cut.offset.z, front)),
			.velocity = vec3(velocity, Random::Range(-1.25f, -.5f)),
			.color = glm::mix(_slashParticleColor1, _slashParticleColor2, Random::Value()),
			.size = Random::Range(.08f, largest),
			.angle = Random::Range(0.f, 360.f),
			.spin = Random::Range(-360.f, 360.f),
			.lifetime = Random::Range(1.5f, 2.25f)});
	}
}
