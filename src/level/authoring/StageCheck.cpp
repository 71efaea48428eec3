/*
 * Measures the data of a stage against limits of geometry and collects a line of text for what
 * breaks them. FindProblems takes the board's outline from the stage, gives up early if it is no
 * polygon, and then hands the outline and one shared list of problems to the checks for necks,
 * obstacles, stars and flights. Movement is not simulated: PlacesOf and Footprints replace it by a
 * handful of places on the path, and each of these is tested by itself. The stage is only read, so
 * the checks do not depend on each other's results.
 */
#include "level/authoring/StageCheck.h"

#include <algorithm>

#include "core/Math.h"
#include "level/HazardKinds.h"
#include "level/LevelXml.h"
#include "level/authoring/OutlineDrawing.h"

namespace StageCheck {

namespace {

struct Creature {
	StarType type;
	float radius;
	float speed;
};

constexpr Creature CREATURES[] = {
	{StarType::Standard, .38f, 1.4f},
	{StarType::Fast, .35f, 2.6f},
	{StarType::Big, .62f, .9f},
	{StarType::Ghost, .4f, 1.6f},
	{StarType::Doom, .46f, 1.2f},
	{StarType::Comet, .44f, 1.8f},
	{StarType::Mother, .6f, 1.f},
	{StarType::Bamboo, .42f, 1.2f},
	{StarType::Saw, .46f, 1.6f},
};

// A type without a row gets the first one, so the Standard row has to stay in front.
const Creature &Find(StarType type)
{
	for(const Creature &creature : CREATURES)
		if(creature.type == type)
			return creature;
	return CREATURES[0];
}

}

float StarRadius(StarType type)
{
	return Find(type).radius;
}

float StarSpeed(StarType type)
{
	return Find(type).speed;
}

namespace {

using Outline = std::vector<ShapePoint>;

// Degrees.
constexpr float MIN_CORNER = 12.f;

std::string At(const ShapePoint &corner)
{
	return " at " + LevelXml::Text(corner.ToVector2());
}

// The index wraps, and may itself lie past the end: with 4 corners, After(outline, 4) is corner 1.
// The outline must not be empty, as the remainder by zero is undefined.
const ShapePoint &After(const Outline &outline, size_t i)
{
	return outline[(i + 1) % outline.size()];
}

// Twice the area, positive when the outline runs clockwise.
float Turning(const Outline &outline)
{
	// The shoelace sum with y upwards. The square 0,0 0,1 1,1 1,0 adds 0 + 1 + 1 + 0 = 2, twice
	// its area; the same corners in reverse give -2.
	float sum = 0.f;
	for(size_t i = 0; i < outline.size(); ++i)
		sum += After(outline, i).x * outline[i].y - outline[i].x * After(outline, i).y;
	return sum;
}

// Whether two edges cross or touch that are no neighbours.
bool CrossesItself(const Outline &outline)
{
	const size_t count = outline.size();
	for(size_t i = 0; i < count; ++i) {
		// Starting at i + 2 leaves out the next edge, which shares a corner with this one. The
		// test of k + 1 below does the same for the last edge and the first. In a triangle no pair
		// remains.
		for(size_t k = i + 2; k < count; ++k) {
			vec2 crossing;
			if((k + 1) % count != i && Math::SegmentsIntersection(outline[i].ToVector2(), After(outline, i).ToVector2(),
										   outline[k].ToVector2(), After(outline, k).ToVector2(), crossing))
				return true;
		}
	}
	return false;
}

// Serves the board as well as single obstacles, which differ in the shortest edge they may have.
// Fewer than three corners end the check, since the other tests need a polygon; otherwise one
// outline can add several problems.
void CheckOutline(std::vector<std::string> &problems, const Outline &outline, const std::string &what, float minEdge)
{
	if(outline.size() < 3) {
		problems.push_back(what + " has no outline");
		return;
	}
	// Zero counts too: corners that all lie on one line enclose nothing.
	if(Turning(outline) <= 0.f)
		problems.push_back(what + " does not run clockwise");
	if(CrossesItself(outline))
		problems.push_back(what + " crosses itself");
	for(size_t i = 0; i < outline.size(); ++i)
		if(ShapePoint::Distance(outline[i], After(outline, i)) < minEdge)
			problems.push_back(what + " has a very short edge" + At(outline[i]));
	// No slash gets a hold on a needle.
	for(size_t i = 0; i < outline.size(); ++i) {
		const ShapePoint &corner = After(outline, i);
		// Both vectors lead away from the corner, so a straight edge that runs on gives 180
		// degrees and a spike an angle near 0. For the last i the corner is the first one and the
		// edge after it ends at the second.
		const vec2 back = outline[i].ToVector2() - corner.ToVector2();
		const vec2 on = After(outline, i + 1).ToVector2() - corner.ToVector2();
		const float angle = Math::Angle2D(back.x, back.y, on.x, on.y);
		if(angle > 0.f && angle < MIN_CORNER)
			problems.push_back(what + " has a needle" + At(corner));
	}
}

// A neck joins two larger parts: two places of the outline are near each other through the board, but far apart along
// the edge. Pointed ends are none.
void CheckNecks(std::vector<std::string> &problems, const Outline &outline, float minNeck)
{
	constexpr float FAR_ALONG_EDGE = 2.f;
	// The way along the edge from the first corner to each corner, with the full length as an
	// additional last entry. A square with sides of 1 gives 0, 1, 2, 3, 4.
	std::vector<float> way = {0.f};
	for(size_t i = 0; i < outline.size(); ++i)
		way.push_back(way.back() + ShapePoint::Distance(outline[i], After(outline, i)));
	// Testing corners against edges is enough, because the shortest gap between two edges that do
	// not cross begins at an end of one of them.
	for(size_t i = 0; i < outline.size(); ++i) {
		const vec2 corner = outline[i].ToVector2();
		for(size_t k = 0; k < outline.size(); ++k) {
			const vec2 edge = outline[k].ToVector2();
			const vec2 opposite = Math::ClosestPointToPointOnLine(corner, edge, After(outline, k).ToVector2());
			// The outline is closed, so the shorter way round counts. The first corner also ends
			// the last edge: there between is the full length, and the min below turns it into 0.
			// Without that each board would have a neck at its first corner. The test of the
			// middle point leaves out notches, where the gap lies outside the board.
			const float between = std::abs(way[k] + glm::distance(edge, opposite) - way[i]);
			if(glm::distance(corner, opposite) < minNeck && std::min(between, way.back() - between) > FAR_ALONG_EDGE &&
				Math::PointInPolygon((corner + opposite) / 2.f, outline)) {
				// One neck is enough to report; the same place would usually be found again from
				// its other side.
				problems.push_back("the board is too narrow" + At(outline[i]));
				return;
			}
		}
	}
}

// Both halves are needed: the centre alone would let the rim hang over the edge, and the circle
// alone would accept one that lies wholly outside without touching an edge.
bool LiesInside(const Outline &outline, vec2 position, float radius)
{
	return Math::PointInPolygon(position, outline) && !Math::CircleCollidesSegments(outline, position, radius);
}

// Where the object starts and, if it has a path, comes by.
std::vector<vec2> PlacesOf(const LevelObjectData &object)
{
	std::vector<vec2> places = {object.position};
	const PathData &path = object.pathData;
	// On a spline the 41 steps run from 0 to 1 in fortieths. On a straight path they go round its
	// points, so these repeat and nothing between them is listed. Without a path only the start is
	// returned.
	for(int i = 0; path.IsPath() && i <= 40; ++i)
		places.push_back(
			path.spline ? Math::PointOnSpline(path.points, i / 40.f) : vec2(path.points[i % path.points.size()]));
	return places;
}

// The room that each takes up around its place. Obstacles have outlines instead.
const HazardRules radiusOf{
	[](const LevelElectricPodData &) { return MACHINE_RADIUS * 1.5f; },
	[](const LevelFlamethrowerData &) { return MACHINE_RADIUS * 1.5f; },
	[](const LevelWindBladeData &) { return MACHINE_RADIUS * 1.5f; },
	[](const LevelDeathRingData &ring) { return ring.radius; },
	[](const LevelDeathStickData &stick) { return stick.length / 2.f; },
	[](const LevelDragonData &) { return DRAGON_RADIUS; },
};

// Call visit with each of them and its radius.
template<class Visit>
void ForEachRoundHazard(const LevelStageData &stage, const Visit &visit)
{
	// The overload for obstacles does nothing but must be there: it is preferred to the generic
	// one, which would ask radiusOf for a kind it has no rule for.
	ForEachHazardKind(stage, HazardRules{
								 [](const std::vector<LevelObstacleData> &) {},
								 [&](const auto &hazards) {
									 for(const auto &hazard : hazards)
										 visit(hazard, radiusOf(hazard));
								 },
							 });
}

// What lies on the board, as circles that must not overlap when the stage starts.
struct Circle {
	std::string name;
	vec2 position;
	float radius;
};

// If no edges cross, the outlines are either apart or one holds the other, so a single corner of
// each settles it. Empty outlines have no such corner and overlap nothing.
bool Overlap(const Outline &one, const Outline &other)
{
	if(one.empty() || other.empty())
		return false;
	vec2 crossing;
	for(size_t i = 0; i < one.size(); ++i)
		if(Math::SegmentCollidesSegments(other, one[i].ToVector2(), After(one, i).ToVector2(), crossing))
			return true;
	return Math::PointInPolygon(one[0].ToVector2(), other) || Math::PointInPolygon(other[0].ToVector2(), one);
}

Outline Slab(const LevelObstacleData &obstacle)
{
	Outline slab;
	for(const vec3 &point : obstacle.DrawPoints())
		slab.push_back({point.x, point.y});
	return slab;
}

// All that an obstacle covers in time: round if it turns, and once for each of some places on its path.
std::vector<Outline> Footprints(LevelObstacleData obstacle)
{
	// The obstacle is a copy, so its points and position can be changed here without touching the
	// stage. A turning one becomes a regular polygon of ten corners, 36 degrees apart, as far out
	// as its farthest corner. Its sides come in to about .95 of that reach.
	if(obstacle.rotateType != MoveableRotateType::DoNotRotate) {
		float reach = 0.f;
		for(const vec3 &point : obstacle.points)
			reach = std::max(reach, glm::length(vec2(point)));
		obstacle.points.clear();
		for(int i = 0; i < 10; ++i)
			obstacle.points.emplace_back(Math::RotateVector(vec2(reach, 0.f), -36.f * i), 0.f);
	}
	// The start always comes first; CheckObstacles relies on this when it tests footprints[0]
	// against the edge.
	std::vector<Outline> footprints = {Slab(obstacle)};
	for(const vec3 &point : obstacle.pathData.points) {
		obstacle.position = point;
		footprints.push_back(Slab(obstacle));
	}
	return footprints;
}

void CheckObstacles(std::vector<std::string> &problems, const LevelStageData &stage, const Outline &outline)
{
	// Holds the obstacles already passed, so each pair is compared once and none with itself.
	std::vector<std::pair<vec2, std::vector<Outline>>> others;
	for(const LevelObstacleData &obstacle : stage.obstacles) {
		// An unbinded obstacle is left out altogether: it may leave the board, and neither other
		// obstacles nor the paths of stars are held against it here.
		if(obstacle.unbinded)
			continue;
		// This follows the centre along the path with a margin of .1. That the corners lie on the
		// board at the start is tested in FindProblems.
		if(!std::ranges::all_of(PlacesOf(obstacle), [&](vec2 place) { return LiesInside(outline, place, .1f); }))
			problems.push_back(obstacle.name + " leaves the board");
		std::vector<Outline> footprints = Footprints(obstacle);
		if(obstacle.rotateType != MoveableRotateType::DoNotRotate &&
			!std::ranges::all_of(footprints[0],
				[&](const ShapePoint &point) { return Math::PointInPolygon(point.ToVector2(), outline); }))
			problems.push_back(obstacle.name + " turns beyond the edge");
		const auto meets = [&](const Outline &other) {
			return std::ranges::any_of(footprints, [&](const Outline &own) { return Overlap(own, other); });
		};
		// Those that turn around the same place are meant to cross.
		for(const auto &[position, prints] : others)
			if(position != obstacle.position && std::ranges::any_of(prints, meets))
				problems.push_back(obstacle.name + " comes upon another");
		// What follows a path does not bounce off it.
		for(const LevelStarData &star : stage.stars[0])
			if(star.pathData.IsPath() && std::ranges::any_of(PlacesOf(star), [&](vec2 place) {
				   // The star may graze the obstacle by a fifth of its radius: for a Standard one
				   // .38 * .8 = .304 must stay clear. The first test catches a star so deep inside
				   // that it touches no edge.
				   return std::ranges::any_of(footprints, [&](const Outline &own) {
					   return Math::PointInPolygon(place, own) ||
							  Math::CircleCollidesSegments(own, place, StarRadius(star.type) * .8f);
				   });
			   }))
				problems.push_back(star.name + " comes upon an obstacle");
		// This has to come last, because meets refers to footprints and would find them empty
		// after the move.
		others.emplace_back(obstacle.position, std::move(footprints));
	}
}

void CheckStars(std::vector<std::string> &problems, const LevelStageData &stage, const Outline &outline)
{
	// Filled by put, first with the stars and then with the hazards that do not fly, and read
	// again for the obstacles below. Each newcomer is compared with those before it.
	std::vector<Circle> circles;
	const auto put = [&](const LevelObjectData &object, float radius) {
		if(object.unbinded)
			return;
		for(vec2 place : PlacesOf(object)) {
			// Stopping at the first bad place gives one line for a path that leaves the board
			// several times.
			if(!LiesInside(outline, place, radius)) {
				problems.push_back(object.name + " leaves the board");
				break;
			}
		}
		// Only the starts are compared, and circles may overlap by .1: two Standard stars need a
		// distance of .38 + .38 - .1 = .66.
		for(const Circle &other : circles)
			if(glm::distance(other.position, object.position) < other.radius + radius - .1f)
				problems.push_back(object.name + " starts on " + other.name);
		circles.push_back({object.name, object.position, radius});
	};
	for(const LevelStarData &star : stage.stars[0])
		put(star, StarRadius(star.type));
	ForEachRoundHazard(stage, [&](const auto &hazard, float radius) {
		if(!Flies(hazard))
			put(hazard, radius);
	});
	for(const auto &thrower : stage.flamethrowers) {
		// A point at 70 percent of the flame's length, in its starting direction, has to be above
		// the board. A flame of size 2 is tested 1.4 from its thrower, so its tip may reach beyond
		// the edge.
		const vec2 flame = thrower.position + Math::RotateVector(vec2(thrower.size * .7f, 0.f), thrower.angle);
		if(!Math::PointInPolygon(flame, outline))
			problems.push_back(thrower.name + " burns beside the board");
	}
	for(const LevelObstacleData &obstacle : stage.obstacles) {
		const Outline slab = Slab(obstacle);
		for(const Circle &circle : circles)
			if(!obstacle.unbinded && (Math::PointInPolygon(circle.position, slab) ||
										 Math::CircleCollidesSegments(slab, circle.position, circle.radius)))
				problems.push_back(circle.name + " starts in an obstacle");
	}
}

// Whoever flies over the screen turns back at its sides, also where his path goes on.
void CheckFlights(std::vector<std::string> &problems, const LevelStageData &stage)
{
	const auto check = [&](const LevelObjectData &object, float radius) {
		if(object.pathData.IsPath() && !std::ranges::all_of(PlacesOf(object), [&](vec2 place) {
			   // A place equals its clamped self just when it lies within the limits. With a
			   // radius of .38 that is x from -2.82 to 2.82 and y from -4.8 to 5.3.
			   return place == glm::clamp(place, SCREEN_MIN + radius, SCREEN_MAX - radius);
		   }))
			problems.push_back(object.name + " cannot finish its path");
	};
	for(const LevelStarData &star : stage.stars[0])
		if(star.unbinded)
			check(star, StarRadius(star.type));
	ForEachRoundHazard(stage, [&](const auto &hazard, float radius) {
		if(Flies(hazard))
			check(hazard, radius);
	});
}

}

std::vector<std::string> FindProblems(const LevelStageData &stage)
{
	std::vector<std::string> problems;
	const Outline outline = stage.shape.Outline();
	// Rounding to a thousandth can bring two corners nearer by about .0014, so an edge drawn at
	// exactly .3 is measured against .295.
	CheckOutline(problems, outline, "the board", OutlineDrawing::MIN_EDGE - .005f);
	// CheckOutline has reported this already, and what follows needs a polygon.
	if(outline.size() < 3)
		return problems;

	const Rect bound = Math::GetBound(outline);
	if(bound.x < BOARD_MIN.x || bound.y < BOARD_MIN.y || bound.x + bound.width > BOARD_MAX.x ||
		bound.y + bound.height > BOARD_MAX.y)
		problems.push_back("the board lies under the bars or beside the screen");
	// A board under a boss must end 2 units lower than others, at 1.9 instead of 3.9.
	if(stage.gameMode == GameMode::Boss && bound.y + bound.height > BOSS_FEET)
		problems.push_back("the board leaves no room for the boss");
	const MeshCreatorSettings &mesh = stage.shape.meshSettings;
	// The insets narrow a neck from both sides, hence twice, and .3 must remain between them.
	// Insets of .1 and .05 ask for 2 * .15 + .3 = .6. A negative inset counts as none, so it
	// cannot lower the limit.
	CheckNecks(problems, outline, 2.f * (std::max(0.f, mesh.upperInset) + std::max(0.f, mesh.bevelInset)) + .3f);

	float cuttable = 0.f;
	float whole = 0.f;
	for(size_t i = 0; i < outline.size(); ++i) {
		const float length = ShapePoint::Distance(outline[i], After(outline, i));
		whole += length;
		// The type of a corner belongs to the edge that starts there. Of an outline 20 long, at
		// least 7 must be Normal.
		cuttable += outline[i].type == ShapePointType::Normal ? length : 0.f;
	}
	if(cuttable < whole * .35f)
		problems.push_back("too little of the edge can be cut");
	// TrialHazards::TestEdge takes the settings in the order of the iron edges, one for each, and
	// counts on this match.
	if(int(stage.shape.ironEdgeSettings.size()) != stage.shape.IronEdgeCount())
		problems.push_back("iron edges and their settings differ in number");

	// The target is a fraction strictly between 0 and 1, so .55 passes and 55 does not.
	if(stage.gameMode == GameMode::Standard &&
		(stage.GetTargetPercent(LevelMode::Casual) <= 0.f || stage.GetTargetPercent(LevelMode::Casual) >= 1.f))
		problems.push_back("the share that must remain is no share");
	if(stage.stars[0].empty())
		problems.push_back("there is no star");
	for(const LevelObstacleData &obstacle : stage.obstacles) {
		Outline slab;
		for(const vec3 &point : obstacle.points)
			slab.push_back({point.x, point.y});
		// These are the obstacle's own points, before it is placed, and unbinded ones are checked
		// as well. Only the test against the board's edge spares them.
		CheckOutline(problems, slab, obstacle.name, .05f);
		const std::vector<vec3> corners = obstacle.DrawPoints();
		if(!obstacle.unbinded &&
			!std::ranges::all_of(corners, [&](vec3 corner) { return Math::PointInPolygon(vec2(corner), outline); }))
			problems.push_back(obstacle.name + " hangs over the edge");
	}
	CheckStars(problems, stage, outline);
	CheckObstacles(problems, stage, outline);
	CheckFlights(problems, stage);
	return problems;
}

std::vector<std::string> FindProblems(const std::vector<LevelData> &levels)
{
	std::vector<std::string> problems;
	for(size_t i = 0; i < levels.size(); ++i) {
		if(levels[i].stages.empty())
			problems.push_back(std::to_string(i + 1) + " has no stages");
		// Levels and stages are counted from 1 in the text: the second stage of the first level
		// begins with "1.2".
		for(size_t k = 0; k < levels[i].stages.size(); ++k)
			for(const std::string &problem : FindProblems(levels[i].stages[k]))
				problems.push_back(
					std::to_string(i + 1) + "." + std::to_string(k + 1) + " " + levels[i].name + ": " + problem);
	}
	return problems;
}

}
