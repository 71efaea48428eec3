// What stands and moves on the board, and what a slash does to it.

#include <algorithm>
#include <cmath>

#include "board/ActionModeCycle.h"
#include "board/DecorativeObject.h"
#include "board/Dragon.h"
#include "board/Hazards.h"
#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "board/Star.h"
#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "core/Math.h"
#include "data/DataManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "play/GameController.h"
#include "stagecraft/AssetManager.h"

namespace {

// Seconds in which iron gives off sparks only once.
constexpr double IRON_HIT_PAUSE = .1;

// The stage's own speeds for that kind of obstacle: of travel, and of turning.
std::pair<float, float> StageSpeeds(const LevelStageData &stage, ObstacleType type)
{
	// Kinds without a stage setting of their own yield -1 for both speeds. AddObstacle takes a
	// stage speed only when it is above 0, so these kinds, and a stage value of 0, end up with the
	// defaults from the basic settings.
	switch(type) {
	case ObstacleType::Iron:
		return {stage.ironObstacleSpeed, stage.ironObstacleRotationSpeed};
	case ObstacleType::FlatIron:
		return {stage.flatIronObstacleSpeed, stage.flatIronObstacleRotationSpeed};
	case ObstacleType::Wood:
		return {stage.woodObstacleSpeed, stage.woodObstacleRotationSpeed};
	default:
		return {-1.f, -1.f};
	}
}

// A copy of the template with its component, or none.
template<class T>
T *Create(const std::string &prefab)
{
	Object *object = prefab.empty() ? nullptr : Template::Instantiate(prefab);
	return object ? object->Get<T>() : nullptr;
}

// Stores the object first and names it afterwards, so the number is its place in the list counted
// from 1: the third star is named "Star 3 - " and its kind. Because the number follows the current
// size of the list, it is a label and not a lasting key.
template<class T>
T *List(std::vector<Ref<T>> &objects, T &object, const std::string &name, std::string_view kind = {})
{
	objects.emplace_back(object);
	object.Owner().SetName(
		name + " " + std::to_string(objects.size()) + (kind.empty() ? "" : " - " + std::string(kind)));
	return &object;
}

}

// SetStage calls this only after it has chosen _stageData and built the new board, since what is
// created here is initialised against *_boundaryShape.
void GameController::AddStageObjects()
{
	// Dragons care for nobody's sword: they fly on while the rest is set up anew.
	std::vector<Ref<MoveableObject>> dragons;
	for(const Ref<MoveableObject> &object : objects.All())
		if(dynamic_cast<const Dragon *>(object.Get()))
			dragons.push_back(object);
		else
			RemoveObject(*object);
	for(const LevelStarData &star : _stageData->GetStars(_levelMode))
		AddStar(star);
	for(const LevelObstacleData &obstacle : _stageData->obstacles)
		AddObstacle(obstacle);
	const std::vector<LevelShapePointData> &corners = _stageData->shape.points;
	// Settings are handed out in the order of the iron corners, not by corner index. With corners
	// iron, plain, iron, the corners 0 and 2 take settings 0 and 1; an iron corner for which none
	// is left gets default settings.
	const std::vector<LevelObjectActionSettings> &edgeSettings = _stageData->shape.ironEdgeSettings;
	size_t edges = 0;
	for(int i = 0; i < int(corners.size()); ++i)
		if(corners[i].type == ShapePointType::Iron)
			AddIronEdge(i, edges < edgeSettings.size() ? edgeSettings[edges++] : LevelObjectActionSettings());
	objects.others = AddHazards(*this, *_stageData, dragons.empty());
	// The assignment above has replaced the whole list, so the dragons set aside at the start must
	// be put back here, or later passes over the lists would miss them.
	objects.others.insert(objects.others.end(), dragons.begin(), dragons.end());
	for(const LevelDecalData &decal : _stageData->shape.decals)
		if(decal.unbinded)
			AddDecoration(decal);
}

Star *GameController::AddStar(const LevelStarData &data)
{
	return AddStar(data.type, data.position, PickStartAngle(data.angleType, data.angleStart, data.angle), data.pathData,
		false, 1.f);
}

// Returns null when the prefab gives no star. The difficulty is applied to each star as it is
// created, so stars added in the middle of a stage get the same multipliers as the first ones.
Star *GameController::AddStar(
	StarType type, vec2 position, float angle, const PathData &path, bool changing, float scale)
{
	Star *star = Create<Star>(assetManager().GetStarPrefab(type));
	if(!star)
		return nullptr;
	LevelObjectData start;
	start.position = position;
	start.pathData = path;
	star->Init(this, *_boundaryShape, start, angle, changing, scale);
	ApplyDifficulty(*star);
	willUpdateObjectCounts = true;
	return List(objects.stars, *star, "Star", NameOf(type));
}

// Lists a star that already exists, without initialising or naming it again. The search keeps it
// from being listed twice, which would make UpdateObjectCounts count it twice.
void GameController::AddStar(Star &star)
{
	if(std::ranges::find(objects.stars, Ref<Star>(star)) == objects.stars.end())
		objects.stars.emplace_back(star);
}

Obstacle *GameController::AddObstacle(const LevelObstacleData &data)
{
	Obstacle *obstacle = Create<Obstacle>(assetManager().GetObstaclePrefab(data.type));
	if(!obstacle)
		return nullptr;
	const auto settings = DataManager::Instance()->basicSettings();
	const auto [speed, rotationSpeed] = StageSpeeds(*_stageData, data.type);
	// The two speeds fall back separately: a stage that gives 2 for travel and -1 for turning
	// keeps the 2 and takes only the turning from the defaults.
	obstacle->Init(this, *_boundaryShape, data, speed > 0.f ? speed : settings->DefaultObstacleSpeed(data.type),
		rotationSpeed > 0.f ? rotationSpeed : settings->DefaultObstacleRotationSpeed(data.type));
	willUpdateObjectCounts = true;
	return List(objects.obstacles, *obstacle, "Obstacle", NameOf(data.type));
}

// shapePointIndex is an index into the points of the stage's shape, as AddStageObjects counts
// them. The edge and the board must be given the same one.
IronEdge *GameController::AddIronEdge(int shapePointIndex, const LevelObjectActionSettings &settings)
{
	IronEdge *edge = Create<IronEdge>(assetManager().GetGameObject("Iron Edge"));
	if(!edge)
		return nullptr;
	edge->Init(this, *_boundaryShape, shapePointIndex, settings);
	_boundaryShape->ArmourEdge(shapePointIndex);
	willUpdateObjectCounts = true;
	return List(objects.ironEdges, *edge, "Iron Edge");
}

void GameController::AddDecoration(const LevelDecalData &data)
{
	const auto preset = DataManager::Instance()->GetShapeDecalData(data.id);
	const std::string picture = preset ? "Decals/" + preset->textureFilename : "";
	// Sprite::Load below is reached only for a picture that exists; otherwise the decoration is
	// simply left out.
	if(!Sprite::Exists(picture))
		return;
	DecorativeObject *decoration = Create<DecorativeObject>("Decoration");
	decoration->Init(this, *_boundaryShape, data, *Sprite::Load(picture));
	objects.others.emplace_back(*decoration);
}

// Takes the object off the lists but leaves it alive, for callers that still need it; RemoveObject
// destroys it as well. The counts are not redone here but once in LateUpdate, however many objects
// go in a frame.
void GameController::DetachObject(MoveableObject &object)
{
	objects.Remove(object);
	willUpdateObjectCounts = true;
}

void GameController::RemoveObject(MoveableObject &object)
{
	DetachObject(object);
	object.Destroy();
}

// Each event is sent only when its number has changed, and std::exchange has stored the new number
// before the listeners hear of it. The iron counts are stored after the star event, so a listener
// to that event still finds the old ones.
void GameController::UpdateObjectCounts()
{
	int stars = 0;
	// A star weighs as much as its starCount, so one object can add more than 1 to the sum.
	for(const Ref<Star> &star : objects.stars)
		stars += star && star->explodable() ? star->starCount() : 0;
	const auto countIron = [](const auto &all) {
		return int(std::ranges::count_if(all, [](const auto &object) { return object && object->IsSliceableIron(); }));
	};
	// Iron among the other objects counts as sliceable but not as removeable: two iron edges, one
	// iron obstacle and one such other object give 3 removeable and 4 sliceable.
	const int removeableIron = countIron(objects.ironEdges) + countIron(objects.obstacles);
	const int sliceableIron = removeableIron + countIron(objects.others);
	if(std::exchange(_explodableStarCount, stars) != stars)
		EventManager::ExplodableStarCountChanged();
	if(std::exchange(_sliceableIronObjectCount, sliceableIron) != sliceableIron)
		EventManager::SliceableIronObjectCountChanged();
	if(std::exchange(_removeableIronObjectCount, removeableIron) != removeableIron)
		EventManager::RemoveableIronObjectCountChanged();
}

// Suffer acts as well as answers: it hurts the player or throws sparks. any_of ends at the first
// object that stops the slash, so one call has at most one such consequence.
bool GameController::CheckHazards(vec2 from, vec2 to)
{
	const Slash slash{from, to, _slashType};
	return std::ranges::any_of(objects.All(),
		[&](const Ref<MoveableObject> &object) { return Suffer(*object, object->TestSlash(slash), from); });
}

// Asks the same question as CheckHazards but without Suffer, so nothing happens to the player or
// the statistics. Only damage counts here; a slash that iron would stop gives false.
bool GameController::WouldHurt(vec2 from, vec2 to) const
{
	const Slash slash{from, to, _slashType};
	return std::ranges::any_of(objects.All(), [&](const Ref<MoveableObject> &object) {
		return object->TestSlash(slash).effect == SlashHit::Effect::Damage;
	});
}

bool GameController::CheckBodies(vec2 from, vec2 to)
{
	const Slash slash{from, to, _slashType};
	return std::ranges::any_of(objects.All(),
		[&](const Ref<MoveableObject> &object) { return Suffer(*object, object->TestBody(slash), from); });
}

// Tests both the slash and the body of each iron edge and leaves the other objects alone. The body
// is tested only if the first test has not already stopped the slash.
bool GameController::CheckIronEdgesCollide(vec2 from, vec2 to)
{
	const Slash slash{from, to, _slashType};
	return std::ranges::any_of(objects.ironEdges, [&](const Ref<IronEdge> &edge) {
		return Suffer(*edge, edge->TestSlash(slash), from) || Suffer(*edge, edge->TestBody(slash), from);
	});
}

bool GameController::CheckCollideOutOfTheShape(vec2 from, vec2 to)
{
	const Slash slash{from, to, _slashType, true};
	// Both tests of an object run before either result is looked at, because the braces build the
	// whole list first.
	for(const Ref<MoveableObject> &object : objects.All())
		for(const SlashHit &hit : {object->TestSlash(slash), object->TestBody(slash)}) {
			if(Suffer(*object, hit, from))
				return true;
			// An object that lets the slash through ends the search as well: it is cut in the air,
			// the slash goes on, and the objects after it are not tested.
			if(hit.effect == SlashHit::Effect::Through) {
				object->CutInAir(slash);
				return false;
			}
		}
	return false;
}

// Tells whether the hit ends the slash, and carries out what follows from it. Of the hits that
// stop a slash, damage hurts the player and every other effect is treated as iron.
bool GameController::Suffer(const MoveableObject &object, const SlashHit &hit, vec2 from)
{
	if(!hit.StopsSlash())
		return false;
	if(hit.effect == SlashHit::Effect::Damage)
		PlayerHadDamage(hit.contact);
	else {
		// The direction runs from the start of the tested stretch to the contact, turned back by
		// 90 degrees: a slash straight up, at 90, gives 0, and one to the right, at 0, gives -90.
		SliceCollidedWithIron(
			hit.contact, Math::Angle2D(1.f, 0.f, hit.contact.x - from.x, hit.contact.y - from.y) - 90.f);
		if(auto *cycle = object.Owner().Get<ActionModeCycle>())
			cycle->Reveal();
	}
	_levelStats->CollidedWithObject(hit.name);
	return true;
}

void GameController::SliceCollidedWithIron(vec3 position, float angle)
{
	// A hit within the pause returns before the time is stored, so it does not lengthen the pause.
	// Suffer still reports the slash as stopped; only sparks, shake, haptics and sound are left
	// out.
	if(Clock::RealTime() - lastIronHitPlayTime < IRON_HIT_PAUSE)
		return;
	lastIronHitPlayTime = Clock::RealTime();
	// The sparks fly back and, as far as they can, upwards.
	if(angle < 0.f)
		angle += 360.f;
	// Squeezes the downward half towards its two ends: 90 to 180 becomes 90 to 126, and 180 to 270
	// becomes 234 to 270. For example, 150 turns into 60 * .4 + 90 = 114, and 210 into 270 - 60 *
	// .4 = 246. Other angles stay as they are. The negative angles must have been lifted by 360
	// before, or -120 would miss its range.
	if(angle > 90.f && angle < 180.f)
		angle = (angle - 90.f) * .4f + 90.f;
	else if(angle >= 180.f && angle < 270.f)
		angle = (270.f - angle) * -.4f + 270.f;
	if(Object *sparks = Template::Instantiate("Iron Hit Anim", &_boundaryShape->FxContainer())) {
		sparks->SetPosition(vec3(vec2(position), _boundaryShape->FrontZ()));
		sparks->SetAngle(angle);
	}
	Shake(.075f, .2f);
	HapticFeedback::Impact(HapticFeedback::ImpactType::Light);
	_soundManager->PlayIronCollide();
}

// Answers which of the two slices must stay on the board. Both sides true means that stars hold
// both, and CreateSlices then refuses the cut; both false never leaves this method.
GameController::SidesToKeep GameController::DecideToRemaningPart(
	const ShapeOutline::Slices &slices, const Slash &slash) const
{
	SidesToKeep keep;
	for(const Ref<Star> &star : objects.stars) {
		// A star that the slash itself cuts does not hold its side, and neither does a frozen one,
		// so such stars can be cut off with the piece.
		const bool isCut = star->sliceable() &&
						   Math::CircleCollidesSegment(star->position(), star->radiusForSlice(), slash.from, slash.to);
		if(isCut || star->coreStatus() == StarStatus::Frozen)
			continue;
		(Math::PointInPolygon(star->position(), slices.first) ? keep.first : keep.second) = true;
	}
	if(!keep.first && !keep.second) {
		// Without a star, the machines decide, and then the area.
		int machines = 0;
		for(const Ref<MoveableObject> &other : objects.others)
			if(other->HoldsItsSide())
				machines += Math::PointInPolygon(other->position(), slices.first) ? 1 : -1;
		// Each machine votes +1 for the first slice or -1 for the second: two against one gives 1
		// and keeps the first. At 0 the larger slice stays, and with equal areas the second, since
		// the comparison is strict.
		keep.first = machines != 0 ? machines > 0 : Math::ShapeArea(slices.first) > Math::ShapeArea(slices.second);
		keep.second = !keep.first;
	}
	return keep;
}
