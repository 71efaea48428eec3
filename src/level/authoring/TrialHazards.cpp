#include "level/authoring/TrialHazards.h"

#include <cmath>

#include "core/Math.h"
#include "level/authoring/StageCheck.h"

namespace {

// What hurts around the line of a flame, and at each blade.
constexpr float flameRadius = .2f;
constexpr float bladeRadius = .25f;

float Sense(MoveableRotateType type)
{
	return type == MoveableRotateType::DoNotRotate ? 0.f : type == MoveableRotateType::CCW ? 1.f : -1.f;
}

bool Near(vec2 place, float radius, vec2 from, vec2 to)
{
	return Math::CircleCollidesSegment(place, radius, from, to);
}

}

TrialHazards::TrialHazards(const LevelStageData &stage) : stage(stage)
{
	for(const auto &data : stage.obstacles)
		obstacles.push_back({&data, {data, .1f, StageCheck::obstacleSpeed, 0.f}});
	for(const auto &data : stage.electricPods)
		pods.push_back({&data, {data, StageCheck::machineRadius, StageCheck::machineSpeed,
								   PickStartAngle(data.angleType, data.angleStart, data.angle)}});
	for(const auto &data : stage.flamethrowers)
		flamethrowers.push_back({&data, {data, StageCheck::machineRadius, StageCheck::machineSpeed, 0.f}});
	for(const auto &data : stage.windBlades)
		windBlades.push_back({&data, {data, StageCheck::machineRadius, StageCheck::machineSpeed, 0.f}});
	for(const auto &data : stage.deathRings)
		rings.push_back({&data, {data, data.radius, data.speed, data.angle}});
	for(const auto &data : stage.deathSticks)
		sticks.push_back({&data, {data, data.length / 2.f, data.speed, data.angle}});
	for(const auto &data : stage.dragons)
		dragons.push_back({&data, {data, StageCheck::dragonRadius, StageCheck::dragonSpeed, data.angle}});
	// Without a path, only some pods move.
	const auto rest = [](auto &things, auto isResting) {
		for(auto &thing : things)
			if(isResting(*thing.data))
				thing.mover.velocity = vec2(0.f);
	};
	const auto all = [](const auto &) { return true; };
	rest(obstacles, all);
	rest(flamethrowers, all);
	rest(windBlades, all);
	rest(pods, [](const LevelElectricPodData &pod) { return !pod.moving; });
	Advance(0.f, stage.shape.Outline());
}

void TrialHazards::Advance(float delta, std::span<const ShapePoint> board)
{
	time += delta;
	const auto move = [&](auto &things) {
		for(auto &thing : things)
			thing.mover.Advance(delta, thing.data->unbinded ? std::span<const ShapePoint>() : board);
	};
	const auto fly = [&](auto &things) {
		for(auto &thing : things)
			thing.mover.AdvanceOverScreen(delta);
	};
	move(obstacles);
	move(pods);
	move(flamethrowers);
	move(windBlades);
	fly(rings);
	fly(sticks);
	fly(dragons);

	slabs.resize(obstacles.size());
	for(size_t i = 0; i < obstacles.size(); ++i) {
		const LevelObstacleData &data = *obstacles[i].data;
		slabs[i].clear();
		if(Is(ObjectActionMode::Invisible, data.settings))
			continue;
		const float angle = data.angle + time * StageCheck::obstacleRotationSpeed * Sense(data.rotateType);
		for(const vec3 &point : data.points) {
			const vec2 corner = obstacles[i].mover.position + Math::RotateVector(vec2(point), angle);
			slabs[i].push_back({corner.x, corner.y});
		}
	}
}

void TrialHazards::StayOn(std::span<const ShapePoint> board)
{
	const auto fall = [&](auto &things) {
		std::erase_if(things, [&](const auto &thing) {
			return !thing.data->unbinded && !Math::PointInPolygon(thing.mover.position, board);
		});
	};
	fall(obstacles);
	fall(pods);
	fall(flamethrowers);
	fall(windBlades);
	Advance(0.f, board);
}

bool TrialHazards::IsOn(bool isOnFirst, float delay, float durationOn, float durationOff) const
{
	if(time < delay || durationOn + durationOff <= 0.f)
		return isOnFirst;
	const float now = std::fmod(time - delay, durationOn + durationOff);
	return isOnFirst ? now < durationOn : now >= durationOff;
}

bool TrialHazards::Is(ObjectActionMode mode, const LevelObjectActionSettings &settings) const
{
	return settings.actionMode == mode &&
		   IsOn(settings.isModeOn, settings.modeDelay, settings.modeInterval, settings.modeInterval);
}

TrialHazards::Meeting TrialHazards::TestEdge(const IntersectionPoint &crossing) const
{
	if(crossing.type != ShapePointType::Iron)
		return Meeting::None;
	// Cuts renumber the corners, but leave the iron where it is.
	const auto &points = stage.shape.points;
	size_t iron = 0;
	for(size_t i = 0; i < points.size(); ++i) {
		if(points[i].type != ShapePointType::Iron)
			continue;
		const LevelObjectActionSettings &settings = stage.shape.ironEdgeSettings[iron++];
		if(!Near(crossing.ToVector2(), .01f, points[i].point, points[(i + 1) % points.size()].point))
			continue;
		return Is(ObjectActionMode::Invisible, settings) ? Meeting::None
			   : Is(ObjectActionMode::Fire, settings)    ? Meeting::Hurts
														 : Meeting::Stops;
	}
	return Meeting::Stops;
}

TrialHazards::Meeting TrialHazards::TestSlabs(vec2 from, vec2 to) const
{
	Meeting meeting = Meeting::None;
	for(size_t i = 0; i < obstacles.size(); ++i) {
		const LevelObstacleData &data = *obstacles[i].data;
		vec2 crossing;
		if(slabs[i].empty() || !Math::SegmentCollidesSegments(slabs[i], from, to, crossing))
			continue;
		if(Is(ObjectActionMode::Fire, data.settings))
			return Meeting::Hurts;
		if(data.type != ObstacleType::Wood)
			meeting = Meeting::Stops;
	}
	return meeting;
}

bool TrialHazards::MeetsHousing(vec2 from, vec2 to) const
{
	const auto meets = [&](const auto &things) {
		for(const auto &thing : things)
			if(!thing.data->unbinded && Near(thing.mover.position, thing.mover.radius, from, to))
				return true;
		return false;
	};
	return meets(pods) || meets(flamethrowers) || meets(windBlades);
}

bool TrialHazards::IsHurt(vec2 from, vec2 to, float margin) const
{
	for(const auto &pod : pods) {
		const LevelElectricPodData &data = *pod.data;
		if(!IsOn(data.electricityOn, data.electricityDelay, data.electricityDurationOn, data.electricityDurationOff))
			continue;
		vec2 crossing;
		for(const auto &partner : pods)
			if(partner.data->id == data.connectId &&
				Math::SegmentsIntersection(from, to, pod.mover.position, partner.mover.position, crossing))
				return true;
	}
	for(const auto &thrower : flamethrowers) {
		const LevelFlamethrowerData &data = *thrower.data;
		if(!IsOn(data.flameOn, data.flameDelay, data.flameDurationOn, data.flameDurationOff))
			continue;
		const float angle = data.angle + time * StageCheck::flamethrowerTurn * Sense(data.rotateType);
		for(float way = .3f; way < data.size; way += flameRadius)
			if(Near(thrower.mover.position + Math::RotateVector(vec2(way, 0.f), angle), flameRadius + margin, from, to))
				return true;
	}
	for(const auto &wheel : windBlades) {
		const float sense = Sense(wheel.data->rotateType);
		float angle = wheel.data->angle + time * StageCheck::windBladeTurn * sense;
		for(int i = 0; i < wheel.data->bladeCount; ++i) {
			const vec2 blade = wheel.mover.position + Math::RotateVector(vec2(wheel.data->size, 0.f), angle);
			if(Near(blade, bladeRadius + margin, from, to))
				return true;
			angle += sense * 2.f * bladeRadius / wheel.data->size * Math::DEGREES;
		}
	}
	for(const auto &ring : rings)
		if(Is(ObjectActionMode::Fire, ring.data->settings) &&
			Near(ring.mover.position, ring.mover.radius + margin, from, to))
			return true;
	for(const auto &dragon : dragons)
		if(Near(dragon.mover.position, StageCheck::dragonRadius + margin, from, to))
			return true;
	return false;
}

TrialHazards::Meeting TrialHazards::Test(const IntersectionPoint &from, const IntersectionPoint &to, float margin) const
{
	const vec2 start = from.ToVector2(), end = to.ToVector2();
	bool isStopped = MeetsHousing(start, end);
	for(Meeting meeting : {TestEdge(from), TestEdge(to), TestSlabs(start, end)}) {
		if(meeting == Meeting::Hurts)
			return meeting;
		isStopped |= meeting == Meeting::Stops;
	}
	if(IsHurt(start, end, margin))
		return Meeting::Hurts;
	for(const auto &ring : rings)
		isStopped |= !Is(ObjectActionMode::Invisible, ring.data->settings) &&
					 Near(ring.mover.position, ring.mover.radius, start, end);
	for(const auto &stick : sticks) {
		const LevelDeathStickData &data = *stick.data;
		if(Is(ObjectActionMode::Invisible, data.settings))
			continue;
		const float angle = data.rotationStartAngle + time * StageCheck::stickTurn * Sense(data.rotateType);
		const vec2 half = Math::RotateVector(vec2(data.length / 2.f, 0.f), angle);
		vec2 crossing;
		if(!Math::SegmentsIntersection(start, end, stick.mover.position - half, stick.mover.position + half, crossing))
			continue;
		if(Is(ObjectActionMode::Fire, data.settings))
			return Meeting::Hurts;
		isStopped = true;
	}
	return isStopped ? Meeting::Stops : Meeting::None;
}
