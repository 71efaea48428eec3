/*
 * Looks for the straight slash that takes the most from the board without meeting stars, iron or
 * other hazards. PickSlash reads the board from the given state and tries parallel lines in many
 * directions; AreaTaken rates each of them by geometry alone. Only a line better than the best so
 * far is shortened and tested against hazards, which come from the running level and not from the
 * state, so the state must be of the same moment.
 */
#include "SensiblePlayer.h"

#include <cmath>

#include "LevelView.h"
#include "core/Math.h"
#include "geometry/ShapeOutline.h"

namespace {

// Spread over half a turn, thus 5 degrees apart; the other half would give the same cuts
// backwards.
constexpr int DIRECTIONS = 36;
// Between parallel lines, in board units.
constexpr float STEP = .1f;
// From a star, which moves on while the finger draws, from iron, and from other hazards.
constexpr float STAR_CLEARANCE = .28f, IRON_CLEARANCE = .12f, HAZARD_CLEARANCE = .15f;
// Beyond the board, where the finger comes down and leaves.
constexpr float RUN_UP = .5f;
// Smaller cuts are not worth a slash, unless little is left of the board.
constexpr float MIN_AREA = .25f, MIN_SHARE = .02f;

struct Circle {
	vec2 center;
	float radius;
};

// A corner is x, y and its type; the index is its place in the list.
ShapeOutline ReadOutline(const nlohmann::json &corners)
{
	ShapeOutline outline;
	for(const nlohmann::json &corner : corners)
		outline.points.push_back({.x = corner[0],
			.y = corner[1],
			.type = ShapePointType(corner[2].get<int>()),
			.index = int(outline.points.size())});
	return outline;
}

// The area that a slash from end to end would take; 0 when it should not be tried.
float AreaTaken(const ShapeOutline &board, const std::vector<Circle> &stars, const std::vector<ShapeOutline> &obstacles,
	vec2 from, vec2 to)
{
	const std::vector<IntersectionPoint> crossings = board.GetSegmentIntersectionPoints(from, to);
	// Exactly two crossings are wanted: a line that enters a hollow board twice has four and is
	// dropped.
	if(crossings.size() != 2 || !board.RunsThrough(crossings[0], crossings[1]))
		return 0.f;
	for(const IntersectionPoint &crossing : crossings)
		if(crossing.type == ShapePointType::Iron)
			return 0.f;
	const auto slices = board.GetSlices(crossings[0], crossings[1]);
	if(!slices)
		return 0.f;
	// The clearance is measured from the obstacle's center, in addition to the test against its
	// outline.
	for(const ShapeOutline &obstacle : obstacles)
		if(!obstacle.GetSegmentIntersectionPoints(from, to).empty() ||
			Math::CircleCollidesSegment(Math::GetShapeCenter(obstacle.points), IRON_CLEARANCE, from, to))
			return 0.f;
	bool isInFirst = false, isInSecond = false;
	for(const Circle &star : stars) {
		// A star of radius .3 needs .58 between its center and the line.
		if(Math::CircleCollidesSegment(star.center, star.radius + STAR_CLEARANCE, from, to))
			return 0.f;
		(Math::PointInPolygon(star.center, slices->first) ? isInFirst : isInSecond) = true;
	}
	// With stars on both sides neither part can fall away without one.
	if(isInFirst && isInSecond)
		return 0.f;
	const float first = Math::ShapeArea(slices->first), second = Math::ShapeArea(slices->second);
	// The side without stars falls away, even if it is the larger one: of 6 and 2 with a star in
	// the 2, the answer is 6. Without any stars it is the smaller side.
	return isInFirst ? second : isInSecond ? first : std::min(first, second);
}

bool MeetsHazard(const SensiblePlayer::Line &slash, vec2 aside)
{
	return LevelView::MeetsHazard(slash.from, slash.to) ||
		   LevelView::MeetsHazard(slash.from + aside, slash.to + aside) ||
		   LevelView::MeetsHazard(slash.from - aside, slash.to - aside);
}

}

std::optional<SensiblePlayer::Line> SensiblePlayer::PickSlash(const nlohmann::json &state)
{
	const ShapeOutline board = ReadOutline(state["outline"]);
	std::vector<Circle> stars;
	for(const nlohmann::json &star : state["stars"])
		stars.push_back({{star[0], star[1]}, star[2]});
	std::vector<ShapeOutline> obstacles;
	for(const nlohmann::json &obstacle : state["obstacles"])
		obstacles.push_back(ReadOutline(obstacle));

	const Rect bound = Math::GetBound(board.points);
	const vec2 middle(bound.x + bound.width * .5f, bound.y + bound.height * .5f);
	// Half the diagonal reaches every corner from the middle, whatever the direction: a board of 6
	// by 8 gives 5.
	const float reach = std::hypot(bound.width, bound.height) * .5f;
	// The best starts at the least area worth a slash: .25 for a board of 30, but .1 for one of 5.
	float best = std::min(MIN_AREA, MIN_SHARE * Math::ShapeArea(board.points));
	std::optional<Line> line;
	for(int i = 0; i < DIRECTIONS; ++i) {
		const float angle = Math::PI * float(i) / float(DIRECTIONS);
		const vec2 along(std::cos(angle), std::sin(angle)), across(-along.y, along.x);
		for(float offset = -reach; offset < reach; offset += STEP) {
			const vec2 center = middle + across * offset;
			const vec2 from = center - along * (reach + RUN_UP), to = center + along * (reach + RUN_UP);
			const float area = AreaTaken(board, stars, obstacles, from, to);
			if(area <= best)
				continue;
			// An area above 0 means that AreaTaken found exactly two crossings, so both can be
			// used here.
			const auto crossings = board.GetSegmentIntersectionPoints(from, to);
			const Line slash{crossings[0].ToVector2() - along * RUN_UP, crossings[1].ToVector2() + along * RUN_UP};
			// Tested last and before the best is raised, so a line stopped by a hazard does not
			// keep a smaller free one from being chosen.
			if(MeetsHazard(slash, across * HAZARD_CLEARANCE))
				continue;
			best = area;
			line = slash;
		}
	}
	return line;
}
