#include "board/IronEdge.h"

#include <cmath>

#include "core/Math.h"
#include "shape/BoundaryShape.h"

namespace {

// How far the strip reaches into the board and over its edge.
constexpr float EDGE_WIDTH = .2f;
constexpr float OVERHANG = .02f;
// What is left after cuts before the rest falls off, too.
constexpr float LEAST_EDGE_SHARE = .1f;
// Radians.
constexpr float SQUARE = 90.f * Math::RADIANS;
constexpr float SHARPEST_CORNER = 2.6f;
constexpr float SHARPEST_NOTCH = 1.4f;

constexpr float RIVET_DISTANCE = .4f;

// By how much the strip's inner side is shorter at a corner, for each unit of depth. It meets that of a neighbouring
// strip there; else it ends straight, or along the board's other edge where that one is in the way. On a slanted rim it
// ends where the rim does.
float Mitre(const ShapePoint &before, const ShapePoint &corner, const ShapePoint &after, bool isSlanted)
{
	const vec2 in = corner.ToVector2() - before.ToVector2(), out = after.ToVector2() - corner.ToVector2();
	const float turn = Math::Angle2D(in.x, in.y, out.x, out.y) * Math::RADIANS;
	if(!isSlanted && (before.type != ShapePointType::Iron || corner.type != ShapePointType::Iron))
		return turn < -SQUARE ? 1.f / std::tan(std::max(turn, -SHARPEST_CORNER)) : 0.f;
	// In a notch the strips would meet in a long thorn.
	return -std::tan(std::clamp(turn, -SHARPEST_CORNER, SHARPEST_NOTCH) / 2.f);
}

}

void IronEdge::Describe(Description<IronEdge> &d)
{
	d.Base<BaseObstacle>();
}

void IronEdge::Init(
	BoardKeeper *keeper, BoundaryShape &board, int pointIndex, const LevelObjectActionSettings &settings)
{
	const std::vector<ShapePoint> &outline = board.Outline().points;
	const auto corner = [&](int place) -> const ShapePoint & {
		return outline[size_t(pointIndex + place + int(outline.size())) % outline.size()];
	};
	const vec2 from = corner(0).ToVector2(), to = corner(1).ToVector2(), way = to - from;
	length = glm::length(way);
	const float half = length / 2.f;
	// Where the board leans inwards it lies on the slope, out of the way of stars. The faces of cuts are steep.
	const MeshCreatorSettings &rim = board.Slab().Settings();
	const bool isSlanted = rim.upperInset > 0.f && !corner(0).StartsCutEdge() && !corner(1).EndsCutEdge();
	// From its outer to its inner side: how far inwards, and how far towards the viewer.
	const vec2 slope = isSlanted ? vec2(rim.upperInset, rim.upperHeight) : vec2(EDGE_WIDTH, 0.f);
	const float width = glm::length(slope);
	const float left = Mitre(corner(-1), corner(0), corner(1), isSlanted),
				right = Mitre(corner(0), corner(1), corner(2), isSlanted);
	const auto place = [&](float end, float mitre, float depth) {
		return vec3(end * (half - mitre * depth * slope.x / width), -depth, 0.f);
	};

	LevelObjectData start;
	start.position = (from + to) / 2.f;
	cycle->vanishesAtOnce = true;
	BaseObstacle::Init(keeper, board, board.IronEdgeContainer(), start,
		{place(-1.f, left, -OVERHANG), place(1.f, right, -OVERHANG), place(1.f, right, width),
			place(-1.f, left, width)},
		Math::Angle2D(1.f, 0.f, way.x, way.y), settings);
	// The board below casts one for both.
	shape().GetMeshRenderer().shadowless = true;
	if(!isSlanted)
		return;
	obstacleForObject = false;
	Object &picture = shape().GetMeshRenderer().Owner();
	const vec3 out = vec3(0.f, slope.y, -slope.x) / width;
	picture.SetPosition(vec3(0.f, 0.f, -Owner().Position().z) + out * distanceFromShape);
	picture.SetRotation(glm::angleAxis(std::atan2(slope.y, slope.x), vec3(1.f, 0.f, 0.f)));
}

DynamicShape::Materials IronEdge::MakeMaterials(const BoundaryShape &board) const
{
	// One rivet stands in the middle of each repetition of the picture; only whole ones fit on the strip.
	const float count = std::max(std::round(length / RIVET_DISTANCE), 1.f);
	DynamicShape::Materials materials = BaseObstacle::MakeMaterials(board);
	for(std::shared_ptr<Material> &shared : materials) {
		shared = std::make_shared<Material>(*shared);
		shared->textureScale.x = count / (length * MeshCreator::TEXTURE_SCALE);
		shared->textureOffset.x = (count - shared->textureScale.x) * .5f;
	}
	return materials;
}

float IronEdge::lengthSqr() const
{
	const auto &points = shape().Outline().points;
	return ShapePoint::DistanceSquared(points[0], points[1]);
}

void IronEdge::Detach()
{
	shape().GetMeshRenderer().shadowless = false;
	BaseObstacle::Detach();
}

void IronEdge::OnBoardCut(const BoardCut &cut)
{
	if(RemovedObstacle *part = Slice(cut)) {
		KnockOff(*part, cut, {.75f, 1.25f});
		if(shape().AreaPercentage() < LEAST_EDGE_SHARE)
			KnockOff(cut, {.15f, .2f});
	} else if(cut.TakesAway(position() + center())) {
		if(cut.IsHard())
			KnockOff(cut, {.15f, .2f});
		else
			RideWith(cut);
	}
}
