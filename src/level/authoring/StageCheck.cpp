#include "level/authoring/StageCheck.h"

#include <algorithm>

#include "core/Math.h"
#include "level/LevelXml.h"
#include "level/authoring/OutlineDrawing.h"

namespace StageCheck {

namespace {

struct Creature {
	StarType type;
	float radius;
	float speed;
};

constexpr Creature creatures[] = {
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

const Creature &Find(StarType type)
{
	for(const Creature &creature : creatures)
		if(creature.type == type)
			return creature;
	return creatures[0];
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

std::string At(const ShapePoint &corner)
{
	return " at " + LevelXml::Text(corner.ToVector2());
}

const ShapePoint &After(const Outline &outline, size_t i)
{
	return outline[(i + 1) % outline.size()];
}

// Twice the area, positive when the outline runs clockwise.
float Turning(const Outline &outline)
{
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
		for(size_t k = i + 2; k < count; ++k) {
			vec2 crossing;
			if((k + 1) % count != i && Math::SegmentsIntersection(outline[i].ToVector2(), After(outline, i).ToVector2(),
										   outline[k].ToVector2(), After(outline, k).ToVector2(), crossing))
				return true;
		}
	}
	return false;
}

void CheckOutline(std::vector<std::string> &problems, const Outline &outline, const std::string &what, float minEdge)
{
	if(outline.size() < 3) {
		problems.push_back(what + " has no outline");
		return;
	}
	if(Turning(outline) <= 0.f)
		problems.push_back(what + " does not run clockwise");
	if(CrossesItself(outline))
		problems.push_back(what + " crosses itself");
	for(size_t i = 0; i < outline.size(); ++i)
		if(ShapePoint::Distance(outline[i], After(outline, i)) < minEdge)
			problems.push_back(what + " has a very short edge" + At(outline[i]));
}

// A neck joins two larger parts: two places of the outline are near each other through the board, but far apart along
// the edge. Pointed ends are none.
void CheckNecks(std::vector<std::string> &problems, const Outline &outline, float minNeck)
{
	constexpr float farAlongEdge = 2.f;
	std::vector<float> way = {0.f};
	for(size_t i = 0; i < outline.size(); ++i)
		way.push_back(way.back() + ShapePoint::Distance(outline[i], After(outline, i)));
	for(size_t i = 0; i < outline.size(); ++i) {
		const vec2 corner = outline[i].ToVector2();
		for(size_t k = 0; k < outline.size(); ++k) {
			const vec2 edge = outline[k].ToVector2();
			const vec2 opposite = Math::ClosestPointToPointOnLine(corner, edge, After(outline, k).ToVector2());
			const float between = std::abs(way[k] + glm::distance(edge, opposite) - way[i]);
			if(glm::distance(corner, opposite) < minNeck && std::min(between, way.back() - between) > farAlongEdge &&
				Math::PointInPolygon((corner + opposite) / 2.f, outline)) {
				problems.push_back("the board is too narrow" + At(outline[i]));
				return;
			}
		}
	}
}

bool LiesInside(const Outline &outline, vec2 position, float radius)
{
	return Math::PointInPolygon(position, outline) && !Math::CircleCollidesSegments(outline, position, radius);
}

void CheckStars(std::vector<std::string> &problems, const LevelStageData &stage, const Outline &outline)
{
	for(const auto &list : stage.stars) {
		for(const LevelStarData &star : list) {
			const float radius = StarRadius(star.type);
			std::vector<vec2> places = {star.position};
			const PathData &path = star.pathData;
			for(int i = 0; path.IsPath() && i <= 40; ++i)
				places.push_back(path.spline ? Math::PointOnSpline(path.points, i / 40.f)
											 : vec2(path.points[i % path.points.size()]));
			if(!std::all_of(
				   places.begin(), places.end(), [&](vec2 place) { return LiesInside(outline, place, radius); }))
				problems.push_back(star.name + " leaves the board");
			for(const LevelObstacleData &obstacle : stage.obstacles) {
				Outline slab;
				for(const vec3 &point : obstacle.DrawPoints())
					slab.push_back({point.x, point.y});
				if(Math::PointInPolygon(star.position, slab) ||
					Math::CircleCollidesSegments(slab, star.position, radius))
					problems.push_back(star.name + " starts in an obstacle");
			}
		}
	}
}

}

std::vector<std::string> FindProblems(const LevelStageData &stage)
{
	std::vector<std::string> problems;
	const Outline outline = stage.shape.Outline();
	CheckOutline(problems, outline, "the board", OutlineDrawing::minEdge - .005f);
	if(outline.size() < 3)
		return problems;

	const Rect bound = Math::GetBound(outline);
	if(bound.x < boardMin.x || bound.y < boardMin.y || bound.x + bound.width > boardMax.x ||
		bound.y + bound.height > boardMax.y)
		problems.push_back("the board lies under the bars or beside the screen");
	if(stage.gameMode == GameMode::Boss && bound.y + bound.height > bossFeet)
		problems.push_back("the board leaves no room for the boss");
	const MeshCreatorSettings &mesh = stage.shape.meshSettings;
	CheckNecks(problems, outline, 2.f * (std::max(0.f, mesh.upperInset) + std::max(0.f, mesh.bevelInset)) + .3f);

	float cuttable = 0.f;
	float whole = 0.f;
	for(size_t i = 0; i < outline.size(); ++i) {
		const float length = ShapePoint::Distance(outline[i], After(outline, i));
		whole += length;
		cuttable += outline[i].type == ShapePointType::Normal ? length : 0.f;
	}
	if(cuttable < whole * .35f)
		problems.push_back("too little of the edge can be cut");
	if(int(stage.shape.ironEdgeSettings.size()) != stage.shape.IronEdgeCount())
		problems.push_back("iron edges and their settings differ in number");

	if(stage.gameMode == GameMode::Standard &&
		(stage.GetTargetPercent(LevelMode::Casual) <= 0.f || stage.GetTargetPercent(LevelMode::Casual) >= 1.f))
		problems.push_back("the share that must remain is no share");
	if(stage.stars[0].empty())
		problems.push_back("there is no star");
	for(const LevelObstacleData &obstacle : stage.obstacles) {
		Outline slab;
		for(const vec3 &point : obstacle.points)
			slab.push_back({point.x, point.y});
		CheckOutline(problems, slab, obstacle.name, .05f);
	}
	CheckStars(problems, stage, outline);
	return problems;
}

std::vector<std::string> FindProblems(const std::vector<LevelData> &levels)
{
	std::vector<std::string> problems;
	for(size_t i = 0; i < levels.size(); ++i) {
		if(levels[i].stages.empty())
			problems.push_back(std::to_string(i + 1) + " has no stages");
		for(size_t k = 0; k < levels[i].stages.size(); ++k)
			for(const std::string &problem : FindProblems(levels[i].stages[k]))
				problems.push_back(
					std::to_string(i + 1) + "." + std::to_string(k + 1) + " " + levels[i].name + ": " + problem);
	}
	return problems;
}

}
