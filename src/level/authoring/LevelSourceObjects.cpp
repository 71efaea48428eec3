/*
 * Fills a stage record from the objects listed in a stage, a difficulty or a group. ReadObjects
 * walks one list and finds the reader for each element by its name in OBJECT_KINDS. The readers
 * check the attributes with Expect, write into the stage, and pass positions through the
 * Placement. ReadGroup calls ReadObjects again with the group's own Placement, so the same readers
 * serve stages and groups. Pod numbers depend on the order of reading, because they count the pods
 * that the stage already has.
 */
#include <cmath>

#include "core/Math.h"
#include "level/authoring/LevelSource.h"
#include "level/authoring/OutlineDrawing.h"
#include "level/authoring/SourceWords.h"

using namespace SourceWords;

namespace {

// "rhythm": seconds on and off; "delay" before it begins; first="off".
void ReadRhythm(pugi::xml_node element, bool &isOn, float &delay, float &durationOn, float &durationOff)
{
	const vec2 rhythm = Point(element.attribute("rhythm"), vec2(0.f));
	// Only the word off starts it switched off; a missing or different word counts as on.
	isOn = element.attribute("first").value() != std::string_view("off");
	delay = Number(element.attribute("delay"), 0.f);
	durationOn = rhythm.x;
	durationOff = rhythm.y;
}

}

vec2 LevelSource::Placement::operator()(vec2 point) const
{
	// Spread widens the distances from the group's middle, not the objects themselves. With at
	// (10, 0), spread 2 and no turn, (1, 3) becomes (12, 6).
	return OutlineDrawing::Rounded(at + Math::RotateVector(point * spread, turn));
}

float LevelSource::Placement::Angle(pugi::xml_attribute own) const
{
	// Rounded to hundredths and not wrapped at 360: 350 in a group turned by 20 gives 370. A
	// missing attribute gives the group's turn alone.
	return std::round((Number(own, 0.f) + turn) * 100.f) / 100.f;
}

const std::map<std::string_view, LevelSource::ReadObject> LevelSource::OBJECT_KINDS = {
	{"group", &LevelSource::ReadGroup},
	{"bonus", &LevelSource::ReadBonus},
	{"boss", &LevelSource::ReadBoss},
	{"decal", &LevelSource::ReadDecal},
	{"litter", &LevelSource::ReadLitter},
	{"star", &LevelSource::ReadStar},
	{"obstacle", &LevelSource::ReadObstacle},
	{"pod", &LevelSource::ReadPod},
	{"flamethrower", &LevelSource::ReadFlamethrower},
	{"windblade", &LevelSource::ReadWindBlade},
	{"ring", &LevelSource::ReadRing},
	{"stick", &LevelSource::ReadStick},
	{"dragon", &LevelSource::ReadDragon},
};

void LevelSource::ReadObjects(pugi::xml_node list, Placement placement, LevelStageData &stage)
{
	// Counted once at the start of each list, in this call's own copy, so beam numbers count from
	// the first pod of their list. Pods that a group adds in between count too: if a stage's list
	// starts with a group of two pods, its first own pod is number 3.
	placement.podsBefore = int(stage.electricPods.size());
	for(pugi::xml_node element : list.children()) {
		const std::string_view kind = element.name();
		// These belong to the outline.
		if(kind == "iron" || kind == "join" || kind == "bite")
			continue;
		const auto reader = OBJECT_KINDS.find(kind);
		if(reader == OBJECT_KINDS.end()) {
			// No reader has called Expect for this element yet, so current is set here to give the
			// message the right line.
			current = element;
			throw FormatError("unknown: " + std::string(kind));
		}
		(this->*reader->second)(element, placement, stage);
	}
}

void LevelSource::ReadGroup(pugi::xml_node element, const Placement &, LevelStageData &stage)
{
	Expect(element, {"name", "at", "turn", "spread"});
	// Groups in Pieces.xml are group elements themselves, so one inside another has the wrong
	// parent. This also keeps a group from calling itself without end.
	if(element.parent().name() != std::string_view("stage"))
		throw FormatError("a group cannot hold another");
	const auto group = groups.find(element.attribute("name").value());
	if(group == groups.end())
		throw FormatError(std::string("nothing is called \"") + element.attribute("name").value() + "\"");
	ReadObjects(group->second,
		{Point(element.attribute("at"), vec2(0.f)), Number(element.attribute("turn"), 0.f),
			Number(element.attribute("spread"), 1.f)},
		stage);
}

void LevelSource::ReadBonus(pugi::xml_node element, const Placement &, LevelStageData &stage)
{
	Expect(element, {"kind", "share"});
	stage.bonuses.push_back({Kind<BonusType>(element.attribute("kind")), Number(element.attribute("share"), 0.f)});
}

void LevelSource::ReadBoss(pugi::xml_node element, const Placement &, LevelStageData &stage)
{
	Expect(element, {"kind", "level"});
	stage.gameMode = GameMode::Boss;
	// How much must remain follows from his strength.
	stage.targetPercents = LevelStageData().targetPercents;
	stage.boss.type = Kind<BossType>(element.attribute("kind"));
	// Boss levels count from 1, as in the table of hp that the constructor builds.
	stage.boss.level = int(Number(element.attribute("level"), 1.f));
}

void LevelSource::ReadDecal(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	Expect(element, {"name", "at", "size", "turn"});
	LevelDecalData &decal = stage.shape.decals.emplace_back();
	decal.id = IndexOf(references.shapeDecals, element.attribute("name").value());
	decal.position = placement(Point(element.attribute("at"), vec2(0.f)));
	decal.scale = vec2(Number(element.attribute("size"), 1.f));
	decal.rotation = placement.Angle(element.attribute("turn"));
}

void LevelSource::ReadLitter(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	// Turned by this from one to the next, no two lie alike.
	constexpr float TURN = 137.5f;
	Expect(element, {"name", "at"});
	float turn = 0.f;
	for(std::string_view point : Utils::Split(element.attribute("at").value(), ' ')) {
		LevelDecalData &decal = stage.shape.decals.emplace_back();
		decal.id = IndexOf(references.shapeDecals, element.attribute("name").value());
		decal.position = placement(ParsePoint(point));
		decal.scale = vec2(1.f);
		// Gives 137.5, 275, 412.5 and so on, without wrapping. The group's turn moves the points
		// but is not added here, and each litter element starts over.
		decal.rotation = turn += TURN;
		decal.unbinded = true;
	}
}

void LevelSource::ReadPlace(pugi::xml_node element, const Placement &placement, LevelObjectData &object)
{
	object.position = placement(Point(element.attribute("at"), vec2(0.f)));
	object.unbinded = IsYes(element.attribute("floats"));
	PathData &path = object.pathData;
	for(std::string_view point : Utils::Split(element.attribute("path").value(), ' '))
		if(!point.empty())
			path.points.emplace_back(placement(ParsePoint(point)), 0.f);
	if(path.points.empty())
		return;
	path.spline = !IsYes(element.attribute("straight"));
	path.reverseDir = IsYes(element.attribute("backwards"));
	path.closed = IsYes(element.attribute("round"));
	// A round path names its first point again at the end: three written points are stored as
	// four.
	if(path.closed)
		path.points.push_back(path.points[0]);
	path.positionOnPath = Number(element.attribute("start"), 0.f);
	// Comes after the points, flags and start are set, since the place on the path depends on
	// them. The position is then rounded again, as a place between two path points need not fall
	// on whole thousandths.
	object.UpdatePositionOnPath();
	object.position = OutlineDrawing::Rounded(object.position);
}

void LevelSource::ReadStar(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	Expect(element, {"kind", "heading"}, true);
	LevelStarData &star = stage.stars[0].emplace_back();
	star.type = Kind<StarType>(element.attribute("kind"));
	ReadPlace(element, placement, star);
	// Without a heading the record keeps its default angleType, and the group's turn is not
	// applied to the star's angle.
	if(const pugi::xml_attribute heading = element.attribute("heading")) {
		star.angleType = StartAngleType::Particular;
		star.angle = placement.Angle(heading);
	}
}

void LevelSource::ReadObstacle(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	Expect(element, {"kind", "shape", "size", "stick", "angle", "rotate", "burns", "vanishes"}, true);
	LevelObstacleData &obstacle = stage.obstacles.emplace_back();
	obstacle.type = Kind<ObstacleType>(element.attribute("kind"));
	ReadPlace(element, placement, obstacle);
	obstacle.angle = placement.Angle(element.attribute("angle"));
	if(const pugi::xml_attribute rotate = element.attribute("rotate"))
		obstacle.rotateType = Kind<MoveableRotateType>(rotate);
	obstacle.settings = ReadAction(element);
	// A stick wins over a shape, which is then ignored. Either way the corners stay relative to
	// the obstacle: the group's placement reaches its position and angle, but not its points.
	if(const pugi::xml_attribute stick = element.attribute("stick")) {
		obstacle.SetShapePreset(ObstacleShapePreset::Stick);
		obstacle.ChangeShapePresetSettings(Point(stick, vec2(1.f)));
		for(vec3 &corner : obstacle.points)
			corner = vec3(OutlineDrawing::Rounded(corner), 0.f);
	} else {
		// Without a stick a known shape is needed, as TraceShape throws on other names. Its
		// corners come already rounded.
		for(vec2 corner : TraceShape(element))
			obstacle.points.emplace_back(corner, 0.f);
	}
}

void LevelSource::ReadPod(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	Expect(element, {"beam", "colour", "drifts", "rhythm", "delay", "first"}, true);
	LevelElectricPodData &pod = stage.electricPods.emplace_back();
	pod.id = int(stage.electricPods.size());
	const pugi::xml_attribute beam = element.attribute("beam");
	// A beam number counts within its own list: with 4 pods on the stage before a group, beam 2 in
	// that group means id 6. The pod it names may follow later, as nothing is looked up here. No
	// beam is stored as -1.
	pod.connectId = beam ? Utils::ParseInt(beam.value()) + placement.podsBefore : -1;
	pod.color = int(Number(element.attribute("colour"), 1.f));
	pod.moving = IsYes(element.attribute("drifts"));
	ReadPlace(element, placement, pod);
	// On a pod without a beam, rhythm, delay and first are accepted but have no effect.
	if(beam)
		ReadRhythm(
			element, pod.electricityOn, pod.electricityDelay, pod.electricityDurationOn, pod.electricityDurationOff);
}

void LevelSource::ReadFlamethrower(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	Expect(element, {"reach", "angle", "rotate", "rhythm", "delay", "first"}, true);
	LevelFlamethrowerData &thrower = stage.flamethrowers.emplace_back();
	ReadPlace(element, placement, thrower);
	// The field serves as its own fallback, which keeps the record's default when the attribute is
	// missing. The readers of blades, rings and sticks do the same.
	thrower.size = Number(element.attribute("reach"), thrower.size);
	thrower.angle = placement.Angle(element.attribute("angle"));
	if(const pugi::xml_attribute rotate = element.attribute("rotate"))
		thrower.rotateType = Kind<MoveableRotateType>(rotate);
	ReadRhythm(element, thrower.flameOn, thrower.flameDelay, thrower.flameDurationOn, thrower.flameDurationOff);
}

void LevelSource::ReadWindBlade(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	Expect(element, {"radius", "blades", "angle", "rotate"}, true);
	LevelWindBladeData &wheel = stage.windBlades.emplace_back();
	ReadPlace(element, placement, wheel);
	wheel.size = Number(element.attribute("radius"), wheel.size);
	wheel.bladeCount = int(Number(element.attribute("blades"), float(wheel.bladeCount)));
	wheel.angle = placement.Angle(element.attribute("angle"));
	// Without rotate a wheel gets CW, whereas obstacles, flamethrowers and sticks keep the default
	// of their record.
	wheel.rotateType =
		element.attribute("rotate") ? Kind<MoveableRotateType>(element.attribute("rotate")) : MoveableRotateType::CW;
}

void LevelSource::ReadRing(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	Expect(element, {"radius", "heading", "speed", "burns", "vanishes"}, true);
	LevelDeathRingData &ring = stage.deathRings.emplace_back();
	ReadPlace(element, placement, ring);
	ring.radius = Number(element.attribute("radius"), ring.radius);
	// What is written as heading is stored as angle and turns with the group; radius and speed do
	// not change with its spread.
	ring.angle = placement.Angle(element.attribute("heading"));
	ring.speed = Number(element.attribute("speed"), ring.speed);
	ring.settings = ReadAction(element);
}

void LevelSource::ReadStick(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	Expect(element, {"length", "heading", "angle", "rotate", "speed", "burns", "vanishes"}, true);
	LevelDeathStickData &stick = stage.deathSticks.emplace_back();
	ReadPlace(element, placement, stick);
	stick.length = Number(element.attribute("length"), stick.length);
	// Mind the names: heading goes to angle, while the attribute angle goes to rotationStartAngle.
	// Both turn with the group.
	stick.angle = placement.Angle(element.attribute("heading"));
	stick.rotationStartAngle = placement.Angle(element.attribute("angle"));
	if(const pugi::xml_attribute rotate = element.attribute("rotate"))
		stick.rotateType = Kind<MoveableRotateType>(rotate);
	stick.speed = Number(element.attribute("speed"), stick.speed);
	stick.settings = ReadAction(element);
}

void LevelSource::ReadDragon(pugi::xml_node element, const Placement &placement, LevelStageData &stage)
{
	Expect(element, {"heading"}, true);
	LevelDragonData &dragon = stage.dragons.emplace_back();
	ReadPlace(element, placement, dragon);
	// If no heading is written, the group's turn alone decides it.
	dragon.angle = placement.Angle(element.attribute("heading"));
}
