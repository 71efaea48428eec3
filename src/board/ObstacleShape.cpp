/*
 * Keeps an obstacle's outline in its own space, with a copy in the board's space for collisions,
 * and cuts both outline and mesh. A cut comes in board coordinates, is turned into the obstacle's
 * own, and splits the outline in two; the half lying in the board's removed part becomes a new
 * object. One Slice rebuilds the shape from its outline, the other splits the present mesh along a
 * plane. After each change of the outline the board's copy and the rim have to be renewed.
 */
#include "board/ObstacleShape.h"

#include "core/Math.h"
#include "engine/physics/Body.h"
#include "engine/render/LineRenderer.h"
#include "engine/scene/Object.h"
#include "shape/ShatteredObjectPiece.h"
#include "stagecraft/Remover.h"

namespace {

constexpr Color INK(.106f, .075f, .149f, 1.f);
constexpr float RIM_WIDTH = .07f;

// A line around its foot, which sets it apart from any board.
void DrawRim(const DynamicShape &shape)
{
	Object &picture = shape.GetMeshRenderer().Owner();
	LineRenderer *rim = picture.GetBelow<LineRenderer>();
	// After a cut the old line is found and only gets new points, so there is one rim for each
	// picture.
	if(!rim) {
		rim = &Object::Create("Rim", &picture).Add<LineRenderer>();
		rim->Owner().SetLayer(picture.Layer());
		rim->closed = true;
		rim->colors = {INK};
		rim->widths = {RIM_WIDTH};
	}
	rim->points.clear();
	// Points that stand twice blunt the corners. Sharp ones would stick out beyond the next piece of an iron edge.
	for(const ShapePoint &point : shape.Outline().points)
		rim->points.insert(rim->points.end(), 2, vec3(point.x, point.y, .01f));
}

}

void RemovedObstacle::KnockOff(vec3 force, vec3 torque)
{
	AddCollider(ShapeColliderType::BoxCollider);
	Body &body = Owner().Add<Body>();
	body.Push(force);
	body.Twist(torque);
	Owner().Add<Remover>().model = GetMeshRenderer().Owner();
}

void ObstacleShape::Init(
	const std::vector<vec3> &points, const Materials &someMaterials, const MeshCreatorSettings &meshSettings)
{
	std::vector<ShapePoint> corners;
	for(const vec3 &point : points)
		corners.push_back({.x = point.x, .y = point.y, .index = int(corners.size())});
	DynamicShape::Init(std::move(corners), someMaterials, meshSettings, true);
	DrawRim(*this);
	// Taken once, before any cut, as the full size.
	originalArea = outline.Area();
	boardOutline = outline;
}

void ObstacleShape::UpdateShapePointsByPositionAndAngle(vec2 newPosition, float newAngle)
{
	// Only a new place or angle counts here. A cut changes the points without either, so Slice
	// calls UpdateBoardOutline directly.
	if(newPosition == position && newAngle == angle)
		return;
	position = newPosition;
	angle = newAngle;
	UpdateBoardOutline();
}

void ObstacleShape::UpdateBoardOutline()
{
	// A cut can change the number of points, and the copy must have as many as the original.
	boardOutline.points.resize(outline.points.size());
	Math::UpdateShapePointsByPositionAngle(boardOutline.points, outline.points, vec3(position, 0.f), angle);
}

vec2 ObstacleShape::ToBoard(vec2 local) const
{
	return Math::RotateVector(local, angle) + position;
}

vec2 ObstacleShape::ToOwn(vec2 onBoard) const
{
	// Undoes ToBoard in reverse order: first the shift, then the turn. At (2, 0) turned by 90
	// degrees, (1, 0) becomes (2, 1) on the board and comes back as (1, 0).
	return Math::RotateVector(onBoard - position, -angle);
}

std::optional<ShapeOutline::Slices> ObstacleShape::GetSlices(vec2 point1, vec2 point2) const
{
	const auto crossings = outline.GetSegmentIntersectionPoints(ToOwn(point1), ToOwn(point2));
	// A cut needs a way in and a way out. Where a hollow outline is crossed more often, only the
	// first two crossings count.
	return crossings.size() < 2 ? std::nullopt : outline.GetSlices(crossings[0], crossings[1]);
}

bool ObstacleShape::DoesFirstStay(const ShapeOutline::Slices &slices, const std::vector<ShapePoint> &removedPart) const
{
	const auto isTaken = [&](const std::vector<ShapePoint> &half) {
		return Math::PointInPolygon(ToBoard(Math::GetShapeCenter(half)), removedPart);
	};
	// A cut that only grazes a corner leaves both middles on the same side; the larger half belongs there.
	const bool isFirstTaken = isTaken(slices.first),
			   isFirstLarger = Math::ShapeArea(slices.first) > Math::ShapeArea(slices.second);
	// With areas 3 and 1 and both middles in the removed part, the larger half goes and the
	// smaller stays; with neither in it, the larger stays.
	return isFirstTaken == isTaken(slices.second) ? isFirstLarger != isFirstTaken : !isFirstTaken;
}

RemovedObstacle *ObstacleShape::Slice(vec2 point1, vec2 point2, const std::vector<ShapePoint> &removedPart)
{
	const auto slices = GetSlices(point1, point2);
	if(!slices)
		return nullptr;
	const bool firstStays = DoesFirstStay(*slices, removedPart);
	if(!CutShape(*slices, firstStays))
		return nullptr;
	UpdateBoardOutline();
	DrawRim(*this);

	Object &object = Object::Create("_Removed_Piece");
	object.SetLayer(Owner().Layer());
	object.SetWorldPosition(Owner().WorldPosition());
	object.SetWorldRotation(Owner().WorldRotation());
	RemovedObstacle &piece = object.Add<RemovedObstacle>();
	piece.Init(firstStays ? slices->second : slices->first, *this);
	// The picture has a place of its own below its owner, so that is copied as well, or the piece
	// would jump as it comes off.
	piece.GetMeshRenderer().Owner().SetPosition(GetMeshRenderer().Owner().Position());
	piece.GetMeshRenderer().Owner().SetRotation(GetMeshRenderer().Owner().Rotation());
	DrawRim(piece);
	return &piece;
}

Object *ObstacleShape::Slice(
	vec2 point1, vec2 point2, const Plane &slicePlane, const std::vector<ShapePoint> &removedPart)
{
	const auto slices = GetSlices(point1, point2);
	MeshRenderer &picture = GetMeshRenderer();
	auto [staying, removed] = SplitAlong(picture, slicePlane);
	// Outline and mesh must both fall into two parts. If either does not, the outline is left as
	// it was and there is no piece.
	if(!slices || staying.positions.empty() || removed.positions.empty())
		return nullptr;
	outline.points = DoesFirstStay(*slices, removedPart) ? slices->first : slices->second;
	UpdateBoardOutline();
	const vec3 middle(ToBoard(Math::GetShapeCenter(outline.points)), 0.f);
	// The split only knows the sides of the plane, not which one stays. The middle of the staying
	// outline decides: with the normal (1, 0, 0), a distance of -2 and a middle at x = 1.5 the sum
	// is -.5, so the two are swapped.
	if(glm::dot(middle, slicePlane.normal) + slicePlane.distance < 0.f)
		std::swap(staying, removed);

	Object &piece = Object::Create("Obstacle_Removed");
	piece.SetLayer(picture.Owner().Layer());
	piece.SetWorldPosition(picture.Owner().WorldPosition());
	piece.SetWorldRotation(picture.Owner().WorldRotation());
	// The piece has no parent, so it takes the world scale to keep its size.
	piece.SetScale(picture.Owner().WorldScale());
	MeshRenderer &pieceOfIt = piece.Add<MeshRenderer>();
	pieceOfIt.mesh = std::make_shared<Mesh>(std::move(removed));
	pieceOfIt.materials = picture.materials;
	picture.mesh->Set(std::move(staying));
	DrawRim(*this);
	return &piece;
}
