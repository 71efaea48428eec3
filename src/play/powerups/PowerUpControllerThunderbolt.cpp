// The thunderbolt: the player chooses the iron that it strikes.

#include <algorithm>

#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "core/Math.h"
#include "engine/scene/Template.h"
#include "play/GameController.h"
#include "play/powerups/PowerUpThrow.h"

namespace {

// Iron along a curve is made of short edges. Those that meet with a lesser turn look like one piece.
constexpr float SMOOTH_TURN = 40.f, TOUCHING = .15f;
// The bolts run along such a piece, so many seconds apart.
constexpr float CHAIN_DELAY = .05f;

// Whether one edge goes on where the other ends, in either order. Direction counts: (0,0)-(1,0)
// and (1,0)-(2,.5) turn by about 27 degrees and meet, so they belong together. A right angle
// doesn't, nor does an edge that runs the opposite way.
bool Continues(const IronEdge &a, const IronEdge &b)
{
	const auto ends = [](const IronEdge &edge) {
		const auto &corners = edge.shape().BoardOutline().points;
		return std::pair(corners[0].ToVector2(), corners[1].ToVector2());
	};
	const auto [from1, to1] = ends(a);
	const auto [from2, to2] = ends(b);
	const vec2 way1 = to1 - from1, way2 = to2 - from2;
	const bool isSmooth = std::abs(Math::Angle2D(way1.x, way1.y, way2.x, way2.y)) < SMOOTH_TURN;
	return isSmooth && std::min(glm::distance(to1, from2), glm::distance(to2, from1)) < TOUCHING;
}

// Everything that the player takes for one piece of iron, this obstacle first.
std::vector<Ref<BaseObstacle>> WholePiece(BaseObstacle &obstacle, const std::vector<Ref<IronEdge>> &edges)
{
	std::vector<Ref<BaseObstacle>> piece{obstacle};
	// The list grows while it is walked, hence the index: neighbours of neighbours are found until
	// no edge is added. The order leads outwards from the first one. An obstacle that is no edge
	// stays alone.
	for(size_t i = 0; i < piece.size(); ++i)
		for(const Ref<IronEdge> &other : edges) {
			const auto *edge = dynamic_cast<const IronEdge *>(piece[i].Get());
			if(edge && std::ranges::find(piece, Ref<BaseObstacle>(other.Get())) == piece.end() &&
				Continues(*edge, *other))
				piece.emplace_back(other.Get());
		}
	return piece;
}

}

bool PowerUpController::UseThunderboltPowerUp(bool selectBest)
{
	// What the player can see, the best target first: the longest edge, then the largest obstacle.
	std::vector<Ref<BaseObstacle>> targets;
	for(const Ref<IronEdge> &edge : gameController->ironEdges())
		if(edge->IsSliceableIron())
			targets.emplace_back(edge.Get());
	// Must come before the other obstacles are added, as the cast holds for edges only. The
	// squared length gives the same order as the length.
	std::ranges::stable_sort(targets, std::greater(),
		[](const Ref<BaseObstacle> &edge) { return static_cast<const IronEdge &>(*edge).lengthSqr(); });
	const size_t edgeCount = targets.size();
	for(const Ref<Obstacle> &obstacle : gameController->obstacles())
		if(obstacle->IsSliceableIron())
			targets.emplace_back(obstacle.Get());
	// Sorts only the part behind the edges, so any edge stays ahead of any other obstacle. With
	// two edges and three obstacles, places 2 to 4 are sorted.
	std::ranges::stable_sort(targets.begin() + long(edgeCount), targets.end(), std::greater(),
		[](const Ref<BaseObstacle> &obstacle) { return obstacle->shape().Outline().Area(); });
	if(targets.empty())
		return false;

	// Old markers go only once there is a target, so a false answer leaves everything as it was.
	RemoveObstaclePoints();
	for(const Ref<BaseObstacle> &target : targets) {
		const auto piece = WholePiece(*target, gameController->ironEdges());
		// A piece gets one marker. As longer edges come first, edges of length 1, 3 and 2 that
		// form one piece are marked on the one of length 3.
		const bool isMarked = std::ranges::any_of(obstaclePoints, [&](const Ref<ObstacleSelectPoint> &point) {
			return std::ranges::find(piece, Ref<BaseObstacle>(point->obstacle())) != piece.end();
		});
		if(isMarked)
			continue;
		auto &point = *Template::Instantiate("Obstacle Select Point", &target->Owner())->Get<ObstacleSelectPoint>();
		point.Init(*target, Owner());
		obstaclePoints.emplace_back(point);
	}
	// The best target is handled while the list is still empty, so it always has a marker, and
	// that marker is the first.
	if(selectBest)
		SelectObstacle(targets.front().Get());
	return true;
}

vec2 PowerUpController::FirstObstaclePoint() const
{
	// The marker may have been destroyed since, in which case the reference is empty and the
	// middle of the overlay is the answer.
	const bool isMarked = !obstaclePoints.empty() && obstaclePoints.front();
	return isMarked ? vec2(PowerUpThrow::ToOverlay(obstaclePoints.front()->Owner().WorldPosition())) : vec2(0.f);
}

void PowerUpController::OnIronEdgeTouched(Button *point)
{
	SelectObstacle(static_cast<ObstacleSelectPoint *>(point)->obstacle());
	gameController->tutorialManager().UserTouched("ThunderboltIronSelect");
}

void PowerUpController::SelectObstacle(BaseObstacle *obstacle)
{
	// Also ends a cancel at once when nothing is selected.
	if(selectedObstacle.Get() == obstacle)
		return;
	// The old blinking must stop before the new one starts, since both choices may belong to the
	// same piece.
	if(selectedObstacle)
		for(const Ref<BaseObstacle> &part : WholePiece(*selectedObstacle, gameController->ironEdges()))
			part->StopBlink();
	selectedObstacle = obstacle;
	for(const Ref<ObstacleSelectPoint> &point : obstaclePoints)
		if(point)
			point->SetSelected(obstacle && point->obstacle() == obstacle);
	if(obstacle)
		for(const Ref<BaseObstacle> &part : WholePiece(*obstacle, gameController->ironEdges()))
			part->StartBlink();
}

bool PowerUpController::ConfirmThunderboltPowerUpSelection()
{
	// The chosen obstacle may be gone or have vanished meanwhile.
	const Ref<BaseObstacle> target = selectedObstacle;
	// Clears the selection, so the target was copied before. The markers go even if the strike
	// then fails.
	CancelThunderboltPowerUp();
	if(!target || target->isDetached() || target->isInvisible())
		return false;
	float delay = 0.f;
	// The piece is gathered before any part is destroyed, as a gap would cut off the edges behind
	// it. The parts are struck after 0, .05, .1 seconds and so on, and one that has left the board
	// by then is skipped.
	for(const Ref<BaseObstacle> &part : WholePiece(*target, gameController->ironEdges())) {
		Sequence(this).Wait(delay).Then([part] {
			if(part && !part->isDetached())
				part->DestroyByThunderbolt();
		});
		delay += CHAIN_DELAY;
	}
	return true;
}

void PowerUpController::CancelThunderboltPowerUp()
{
	// The markers go first, so that SelectObstacle finds an empty list and only ends the blinking.
	// The other way round, the leaving markers would play their appearance again.
	RemoveObstaclePoints();
	SelectObstacle(nullptr);
}

void PowerUpController::RemoveObstaclePoints()
{
	// The list is emptied before the markers shrink. They destroy themselves afterwards.
	for(const Ref<ObstacleSelectPoint> &point : std::exchange(obstaclePoints, {}))
		if(point)
			point->Dissapear();
}
