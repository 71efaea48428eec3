/*
 * Builds a solid slab from an outline, answers slashes that meet it, and takes it apart by cuts or
 * by a thunderbolt. Init shapes the mesh, puts it on the board and starts a cycle that UpdateLogic
 * advances; whether that cycle burns decides which of TestSlash and TestBody may answer, and both
 * look for the crossing through IsMetBy. Slice and CutOffInAir cut the shape and share OnSliced,
 * which measures what is left. The thunderbolt instead detaches the slab at once and shatters its
 * mesh after a delay.
 */
#include "board/BaseObstacle.h"

#include "board/ShapeBurst.h"
#include "core/Config.h"
#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "core/Math.h"
#include "core/Utils.h"
#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"
#include "shape/BoundaryShape.h"
#include "shape/ShatteredObjectPiece.h"

namespace {

// How far a cut reaches beyond the edge of the board, where obstacles stick out.
constexpr float CUT_REACH = .1f;
constexpr float AIR_CUT_REACH = .2f;
// Flames a second and square unit.
constexpr float FLAMES = 1350.f;
constexpr float FLAMES_ABOVE = .05f;

constexpr Color TARGET(.55f, 1.f, .25f, 1.f);
constexpr Color FLASH(.149f, .972f, 1.f, 1.f);
constexpr float FLASH_SIZE = 1.35f;
constexpr float FLASH_TIME = .2f;
// From the order to the bolt, and from the bolt to the burst; real seconds.
constexpr float BOLT_DELAY = .25f;

}

void BaseObstacle::Describe(Description<BaseObstacle> &d)
{
	d.Base<MoveableObject>();
	d.Field("obstacleForObject", &BaseObstacle::obstacleForObject);
	d.Field("obstacleForBlade", &BaseObstacle::obstacleForBlade);
	d.Field("material", &BaseObstacle::material);
	// Ends up in meshSettings.upperHeight, which Init passes to the shape, so it has to be set
	// before Init.
	d.Field("height", &BaseObstacle::SetHeight);
}

void BaseObstacle::Created()
{
	_shape = Owner().Add<ObstacleShape>();
	// isBurning() and isInvisible() dereference cycle unchecked, so it is made here and not in
	// Init.
	cycle = Owner().Add<ActionModeCycle>();
}

void BaseObstacle::Init(BoardKeeper *keeper, BoundaryShape &board, Object &parent, const LevelObjectData &start,
	const std::vector<vec3> &points, float angle, const LevelObjectActionSettings &settings)
{
	_shape->Init(points, MakeMaterials(board), meshSettings);
	parts = {_shape->GetMeshRenderer().Owner()};
	UpdateSizes();
	MoveableObject::Init(keeper, board, parent, start, 0.f, angle);
	StayInPlace();
	MeasureSurface();
	// The picker reads surface when it is called, so after a cut it draws from what MeasureSurface
	// stored last. The rate is a plain number worked out here: an area of .5 gives 675 flames a
	// second.
	cycle->Start(
		settings, *this, _shape->GetMeshRenderer(), [this] { return surface.Pick(); }, surface.Area() * FLAMES);
}

DynamicShape::Materials BaseObstacle::MakeMaterials(const BoundaryShape &board) const
{
	return board.MaterialsLike(material);
}

void BaseObstacle::MeasureSurface()
{
	surface = SurfacePlaces(_shape->Outline().points, -size().z - FLAMES_ABOVE);
}

void BaseObstacle::UpdateLogic(float delta)
{
	MoveableObject::UpdateLogic(delta);
	cycle->Advance(delta);
}

void BaseObstacle::UpdatePositionAndRotation(vec2 newPosition, float newAngle)
{
	MoveableObject::UpdatePositionAndRotation(newPosition, newAngle);
	// The shape gets the same position and angle as the object, because slashes are tested against
	// the shape's outline on the board.
	_shape->UpdateShapePointsByPositionAndAngle(newPosition, newAngle);
}

void BaseObstacle::Detach()
{
	cycle->Stop();
	MoveableObject::Detach();
}

bool BaseObstacle::IsMetBy(const Slash &slash, vec3 &place) const
{
	// A slash beside the board can meet only an unbinded obstacle.
	if(!obstacleForBlade || (slash.isOutside && !unbinded()))
		return false;
	const auto crossing = _shape->BoardOutline().GetSegmentIntersectionPoint(slash.from, slash.to);
	// Written on a hit only; callers must not read place after false. Its z is that of the slab's
	// face, size().z in front of the owner.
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
	// A power slash goes through, while a slash of another type meets iron.
	const bool isThrough = slash.type == SlashType::PowerSlash;
	return {isThrough ? SlashHit::Effect::Through : SlashHit::Effect::Iron, place, Name()};
}

RemovedObstacle *BaseObstacle::Slice(const BoardCut &cut)
{
	// Normalizing a zero vector would give NaN, so a cut without length gets no reach. A cut from
	// (0, 0) to (2, 0) is made from (-.1, 0) to (2.1, 0).
	const vec2 reach = cut.to == cut.from ? vec2(0.f) : glm::normalize(cut.to - cut.from) * CUT_REACH;
	RemovedObstacle *part = _shape->Slice(cut.from - reach, cut.to + reach, cut.removedPoints);
	if(!part)
		return nullptr;
	OnSliced(*part);
	return part;
}

void BaseObstacle::OnSliced(RemovedObstacle &part)
{
	// A slab that is invisible at the moment must not show itself by the part that comes off.
	part.GetMeshRenderer().Owner().SetActive(!isInvisible());
	// MeasureSurface reads size().z, so the sizes are renewed first.
	UpdateSizes();
	MeasureSurface();
	HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
	if(keeper())
		keeper()->ObjectSliced(Name());
}

void BaseObstacle::KnockOff(RemovedObstacle &part, const BoardCut &cut, vec2 torqueShare)
{
	const RandomSource::Use use(RandomSource::ForLooks());
	part.Owner().SetPosition(part.Owner().Position() + cut.offset);
	// One share is drawn for all three axes: with {.15, .2} the part gets 15 to 20 percent of the
	// cut's torque, about the same axis.
	part.KnockOff(cut.RandomForceForKickedObject(), cut.torque * Random::Range(torqueShare.x, torqueShare.y));
}

bool BaseObstacle::CutOffInAir(const Slash &slash)
{
	const vec2 reach = glm::normalize(slash.to - slash.from) * AIR_CUT_REACH;
	RemovedObstacle *part = _shape->Slice(slash.from - reach, slash.to + reach, {});
	if(!part)
		return false;
	OnSliced(*part);
	const auto [force, torque] = RandomPush();
	part->KnockOff(force, torque);
	return true;
}

// Pushes to either side, always up and towards negative z. Each call draws anew, so a part and the
// rest it came from fly apart differently when both ask for a push.
std::pair<vec3, vec3> BaseObstacle::RandomPush()
{
	const RandomSource::Use use(RandomSource::ForLooks());
	const vec3 force(
		Random::Range(1.f, 2.f) * Utils::PlusOrMinus(), Random::Range(3.f, 6.f), Random::Range(-3.f, -1.f));
	return {force, vec3(Random::Range(0.f, 5.f), Random::Range(0.f, 5.f), Random::Range(5.f, 15.f))};
}

// The thunderbolt and the iron boss

void BaseObstacle::StartBlink()
{
	Sequence(this)
		.To(Field(_shape->GetMeshRenderer(), &MeshRenderer::color), TARGET, .7f)
		.Loop(-1, Sequence::Repeat::BackAndForth)
		.GameTime()
		.Id(Config::tweenIdGame);
}

void BaseObstacle::StopBlink()
{
	Sequence(this)
		.To(Field(_shape->GetMeshRenderer(), &MeshRenderer::color), Color(1.f), .5f)
		.GameTime()
		.Id(Config::tweenIdGame);
}

void BaseObstacle::DestroyByThunderbolt()
{
	// Leaves the board before the first wait, so the slab is out of play while it still stands
	// there. The burst follows half a second after the call.
	Detach();
	StopBlink();
	EventManager::FadeToBlack(.4f, .1f, .15f);
	Run([this]() -> Routine {
		co_await Wait::RealSeconds(BOLT_DELAY);
		SpawnEffect("Thunderbolt Anim", position() + center());
		PlaySound("Thunderbolt");
		if(keeper())
			keeper()->Shake(.075f, .75f, false);
		HapticFeedback::Impact(HapticFeedback::ImpactType::Heavy);
		co_await Wait::RealSeconds(BOLT_DELAY);
		EventManager::FadeToWhite(.1f, .1f);
		Burst("Obstacle Smoke");
		Shatter();
	});
}

void BaseObstacle::Shatter()
{
	const RandomSource::Use use(RandomSource::ForLooks());
	const vec3 middle = _shape->GetMeshRenderer().WorldBounds().Center();
	// A plane upright on the board through the middle of the slab. With the angle 0 and the middle
	// at x = 2 the normal is (1, 0, 0) and the distance -2, which makes the middle itself come out
	// as 0.
	const auto planeAt = [&](float angle) {
		const vec2 normal = Math::RotateVector(vec2(1.f, 0.f), angle);
		return Plane{vec3(normal, 0.f), -glm::dot(normal, vec2(middle))};
	};
	const ShatteredObjectPiece flight{
		.force = vec3(-2.f, 3.f, -1.f), .torque = vec3(0.f), .maxForce = vec3(2.f, 6.f, -3.f), .maxTorque = vec3(15.f)};
	std::vector<Ref<Object>> pieces = {_shape->GetMeshRenderer().Owner()};
	// Taken out from under this object, since Destroy at the end must not take the pieces along.
	pieces[0]->SetParent(boundaryShape().Owner().Parent());
	// Even at the worst draws, such as 0 + 25 against 60 - 25, two cuts stay 10 degrees apart, so
	// none repeats another.
	for(const float angle : {0.f, 60.f, 120.f}) {
		const Plane cut = planeAt(rotationAngle() + angle + Random::Range(-25.f, 25.f));
		// The exchange empties pieces and loops over the old list, so parts can be added meanwhile
		// and the same plane does not cut them again.
		for(const Ref<Object> &piece : std::exchange(pieces, {}))
			for(const Ref<Object> &part : ::Shatter(*piece->Get<MeshRenderer>(), cut, flight))
				pieces.push_back(part);
	}
	Destroy();
}

void BaseObstacle::ShowWithElectricityAnim()
{
	Burst("Obstalce Electricity");
	MeshRenderer &picture = _shape->GetMeshRenderer();
	picture.color = FLASH;
	picture.Owner().SetScale(FLASH_SIZE);
	// Starts from the enlarged, tinted picture set above and brings size and colour back to
	// normal; the jolt belongs to the end of that.
	Sequence(this)
		.To(ScaleOf(picture.Owner()), vec3(1.f), FLASH_TIME)
		.Ease(Ease::OutSine)
		.To(Field(picture, &MeshRenderer::color), Color(1.f), FLASH_TIME)
		.Along()
		.Then([this] {
			if(keeper())
				keeper()->Shake(.1f, .15f, false);
			HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
		});
}

void BaseObstacle::Burst(const std::string &effect) const
{
	Object *burst = Template::Instantiate(effect, Owner().Parent());
	if(!burst)
		return;
	burst->SetLayerBelow(Owner().Layer());
	burst->SetPosition(Owner().Position());
	burst->SetAngle(rotationAngle());
	// The places are copied into the picker, because the burst hangs on the parent and may outlive
	// this obstacle, which DestroyByThunderbolt destroys right after.
	burst->Get<ShapeBurst>()->Play([places = surface] { return places.Pick(); }, surface.Area());
}
