#include "board/BaseObstacle.h"

#include "core/HapticFeedback.h"
#include "core/Math.h"
#include "engine/base/Random.h"
#include "shape/BoundaryShape.h"

namespace {

// How far a cut reaches beyond the edge of the board, where obstacles stick out.
constexpr float CUT_REACH = .1f;
// Flames a second and square unit.
constexpr float FLAMES = 1350.f;
constexpr float FLAMES_ABOVE = .05f;

}

void BaseObstacle::Describe(Description<BaseObstacle> &d)
{
	d.Base<MoveableObject>();
	d.Field("obstacleForObject", &BaseObstacle::obstacleForObject);
	d.Field("obstacleForBlade", &BaseObstacle::obstacleForBlade);
	d.Field("material", &BaseObstacle::material);
	d.Field("height", &BaseObstacle::SetHeight);
}

void BaseObstacle::Created()
{
	_shape = Owner().Add<ObstacleShape>();
	cycle = Owner().Add<ActionModeCycle>();
	cycle->vanishesAtOnce = true;
}

void BaseObstacle::Init(BoardKeeper *keeper, BoundaryShape &board, Object &parent, const LevelObjectData &start,
	const std::vector<vec3> &points, float angle, const LevelObjectActionSettings &settings)
{
	_shape->Init(points, board.MaterialsLike(material), meshSettings);
	parts = {_shape->GetMeshRenderer().Owner()};
	UpdateSizes();
	MoveableObject::Init(keeper, board, parent, start, 0.f, angle);
	if(!hasPath())
		_velocity = vec2(0.f);
	_isMoving = hasPath() || (isRotating() && rotationSpeed > 0.f);

	std::vector<vec3> corners;
	std::vector<uint32_t> triangles;
	Math::Triangulate(_shape->Outline().points, corners, triangles, -size().z - FLAMES_ABOVE);
	cycle->Start(
		settings, *this, _shape->GetMeshRenderer(),
		[corners, triangles] { return Math::GetRandomPointInPolygon(triangles, corners); },
		_shape->Outline().Area() * FLAMES);
}

void BaseObstacle::UpdateLogic(float delta)
{
	MoveableObject::UpdateLogic(delta);
	cycle->Advance(delta);
}

void BaseObstacle::UpdatePositionAndRotation(vec2 newPosition, float newAngle)
{
	MoveableObject::UpdatePositionAndRotation(newPosition, newAngle);
	_shape->UpdateShapePointsByPositionAndAngle(newPosition, newAngle);
}

void BaseObstacle::Detach()
{
	cycle->Stop();
	MoveableObject::Detach();
}

bool BaseObstacle::IsMetBy(const Slash &slash, vec3 &place) const
{
	if(!obstacleForBlade || (slash.isOutside && !unbinded()))
		return false;
	const auto crossing = _shape->BoardOutline().GetSegmentIntersectionPoint(slash.from, slash.to);
	if(crossing)
		place = vec3(crossing->ToVector2(), Owner().Position().z - size().z);
	return crossing.has_value();
}

SlashHit BaseObstacle::TestSlash(const Slash &slash) const
{
	vec3 place;
	if(!isBurning() || !IsMetBy(slash, place))
		return {};
	return {SlashHit::Effect::Damage, place, BurningName()};
}

SlashHit BaseObstacle::TestBody(const Slash &slash) const
{
	vec3 place;
	if(isBurning() || !IsMetBy(slash, place))
		return {};
	const bool isThrough = slash.type == SlashType::PowerSlash;
	return {isThrough ? SlashHit::Effect::Through : SlashHit::Effect::Iron, place, Name()};
}

RemovedObstacle *BaseObstacle::Slice(const BoardCut &cut)
{
	const vec2 reach = cut.to == cut.from ? vec2(0.f) : glm::normalize(cut.to - cut.from) * CUT_REACH;
	RemovedObstacle *part = _shape->Slice(cut.from - reach, cut.to + reach, cut.removedPoints);
	if(!part)
		return nullptr;
	part->GetMeshRenderer().Owner().SetActive(!isInvisible());
	UpdateSizes();
	HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
	if(keeper())
		keeper()->ObjectSliced(Name());
	return part;
}

void BaseObstacle::KnockOff(RemovedObstacle &part, const BoardCut &cut, vec2 torqueShare)
{
	part.Owner().SetPosition(part.Owner().Position() + cut.offset);
	part.KnockOff(cut.RandomForceForKickedObject(), cut.torque * Random::Range(torqueShare.x, torqueShare.y));
}
