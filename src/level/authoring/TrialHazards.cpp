/*
 * Plays the hazards of a stage through time and tells whether a slash between two points of the
 * edge would pass, be stopped or be hurt. The constructor pairs each hazard's record with a mover;
 * Advance moves them and rebuilds the slabs of the obstacles; StayOn drops what has lost its
 * ground; Test then reads this state without changing it. The records are pointed to, not copied,
 * so the stage must outlive this object. The slabs share their indices with the list of obstacles,
 * so whatever changes that list has to end in Advance.
 */
#include "level/authoring/TrialHazards.h"

#include <algorithm>
#include <cmath>

#include "core/Math.h"
#include "level/authoring/StageCheck.h"

namespace {

// What hurts around the line of a flame, and at each blade.
constexpr float FLAME_RADIUS = .2f;
constexpr float BLADE_RADIUS = .25f;

// A factor for turning speeds: counterclockwise adds to the angle, and every other turning type
// takes away from it.
float Sense(MoveableRotateType type)
{
	return type == MoveableRotateType::DoNotRotate ? 0.f : type == MoveableRotateType::CCW ? 1.f : -1.f;
}

// Without a path it stays where it is.
TrialMover Resting(TrialMover mover)
{
	mover.velocity = vec2(0.f);
	return mover;
}

// How each sets off.
const HazardRules place{
	[](const LevelObstacleData &data) {
		return Resting({data, .1f, StageCheck::OBSTACLE_SPEED, 0.f});
	},
	[](const LevelElectricPodData &data) {
		const TrialMover mover(data, StageCheck::MACHINE_RADIUS, StageCheck::MACHINE_SPEED,
			PickStartAngle(data.angleType, data.angleStart, data.angle));
		// A pod gets its velocity from the start angle either way, and loses it again unless it is
		// marked as moving.
		return data.moving ? mover : Resting(mover);
	},
	[](const LevelFlamethrowerData &data) {
		return Resting({data, StageCheck::MACHINE_RADIUS, StageCheck::MACHINE_SPEED, 0.f});
	},
	[](const LevelWindBladeData &data) {
		return Resting({data, StageCheck::MACHINE_RADIUS, StageCheck::MACHINE_SPEED, 0.f});
	},
	[](const LevelDeathRingData &data) { return TrialMover(data, data.radius, data.speed, data.angle); },
	[](const LevelDeathStickData &data) { return TrialMover(data, data.length / 2.f, data.speed, data.angle); },
	[](const LevelDragonData &data) {
		return TrialMover(data, StageCheck::DRAGON_RADIUS, StageCheck::DRAGON_SPEED, data.angle);
	},
};

}

TrialHazards::TrialHazards(const LevelStageData &stage) : stage(stage)
{
	// The type of the records selects the list in the tuple, so a hazard kind needs exactly one
	// list there.
	ForEachHazardKind(stage, [this]<class Record>(const std::vector<Record> &records) {
		for(const Record &data : records)
			std::get<List<Record>>(hazards).push_back({&data, place(data)});
	});
	// No time passes, but the slabs are built, which Test needs even before the first real step.
	Advance(0.f, stage.shape.Outline());
}

void TrialHazards::Advance(float delta, std::span<const ShapePoint> board)
{
	time += delta;
	const auto move = [&](auto &things) {
		// Flying things keep to the screen and ignore the board. Unbinded ones that do not fly get
		// an empty board, so it has no edges for them; the rest get the board as it is now.
		for(auto &[data, mover] : things)
			if(Flies(*data))
				mover.AdvanceOverScreen(delta);
			else
				mover.Advance(delta, data->unbinded ? std::span<const ShapePoint>() : board);
	};
	std::apply([&](auto &...kinds) { (move(kinds), ...); }, hazards);

	const auto &obstacles = std::get<List<LevelObstacleData>>(hazards);
	// One slab for each obstacle, at the same index. An invisible one keeps its place but stays
	// empty, which TestAll takes as nothing to hit.
	slabs.resize(obstacles.size());
	for(size_t i = 0; i < obstacles.size(); ++i) {
		const LevelObstacleData &data = *obstacles[i].data;
		slabs[i].clear();
		if(Is(ObjectActionMode::Invisible, data.settings))
			continue;
		// Worked out from the whole time rather than added up step by step, so the angle does not
		// depend on the size of the steps. Two seconds counterclockwise add 110 degrees.
		const float angle = data.angle + time * StageCheck::OBSTACLE_ROTATION_SPEED * Sense(data.rotateType);
		for(const vec3 &point : data.points) {
			// The points are relative to the obstacle's position, so they are turned first and
			// moved afterwards.
			const vec2 corner = obstacles[i].mover.position + Math::RotateVector(vec2(point), angle);
			slabs[i].push_back({corner.x, corner.y});
		}
	}
}

// Takes the board that is left and removes each hazard whose centre is no longer on it. Flying and
// unbinded ones do not need the ground and stay.
void TrialHazards::StayOn(std::span<const ShapePoint> board)
{
	const auto fall = [&](auto &things) {
		std::erase_if(things, [&](const auto &thing) {
			return !Flies(*thing.data) && !thing.data->unbinded && !Math::PointInPolygon(thing.mover.position, board);
		});
	};
	std::apply([&](auto &...kinds) { (fall(kinds), ...); }, hazards);
	// Erasing shifts the obstacles that follow, so the slabs are rebuilt at once, without time
	// passing.
	Advance(0.f, board);
}

bool TrialHazards::IsOn(bool isOnFirst, float delay, float durationOn, float durationOff) const
{
	// Until the delay is over the first state holds. It holds for good if both durations are 0,
	// which also keeps fmod from dividing by zero.
	if(time < delay || durationOn + durationOff <= 0.f)
		return isOnFirst;
	// With a delay of 1, 2 seconds on and 1 off, a time of 3.5 gives 2.5. What began on is off by
	// then, as 2.5 is past 2; what began off is on, as 2.5 is past 1.
	const float now = std::fmod(time - delay, durationOn + durationOff);
	return isOnFirst ? now < durationOn : now >= durationOff;
}

// Both halves of the cycle last one interval. An interval of 0 leaves the mode as it began.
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
		// The counter must go up for each iron edge, also for those the crossing is not on, or
		// later edges would get the settings of earlier ones.
		const LevelObjectActionSettings &settings = stage.shape.ironEdgeSettings[iron++];
		// The small radius allows for rounding, since a computed crossing seldom lies exactly on
		// the edge.
		if(!Math::CircleCollidesSegment(
			   crossing.ToVector2(), .01f, points[i].point, points[(i + 1) % points.size()].point))
			continue;
		return Is(ObjectActionMode::Invisible, settings) ? Meeting::None
			   : Is(ObjectActionMode::Fire, settings)    ? Meeting::Hurts
														 : Meeting::Stops;
	}
	// Iron that matches no edge of the uncut board still stops the slash.
	return Meeting::Stops;
}

bool TrialHazards::Slash::Meets(vec2 place, float radius) const
{
	return Math::CircleCollidesSegment(place, radius, from, to);
}

// The housing of a machine stops a slash.
template<class Machine>
static TrialHazards::Meeting TestHousing(const Machine &machine, const auto &slash)
{
	// The housing is tested without the slash's margin, which widens only what hurts.
	return !machine.data->unbinded && slash.Meets(machine.mover.position, machine.mover.radius)
			   ? TrialHazards::Meeting::Stops
			   : TrialHazards::Meeting::None;
}

TrialHazards::Meeting TrialHazards::TestAll(const List<LevelObstacleData> &obstacles, const Slash &slash) const
{
	Meeting meeting = Meeting::None;
	for(size_t i = 0; i < obstacles.size(); ++i) {
		const LevelObstacleData &data = *obstacles[i].data;
		vec2 crossing;
		if(slabs[i].empty() || !Math::SegmentCollidesSegments(slabs[i], slash.from, slash.to, crossing))
			continue;
		// Nothing is worse than being hurt, so the search ends here. A mere stop must go on,
		// because a later obstacle may burn. Wood that does not burn lets the slash through.
		if(Is(ObjectActionMode::Fire, data.settings))
			return Meeting::Hurts;
		if(data.type != ObstacleType::Wood)
			meeting = Meeting::Stops;
	}
	return meeting;
}

TrialHazards::Meeting TrialHazards::TestAll(const List<LevelElectricPodData> &pods, const Slash &slash) const
{
	Meeting meeting = Meeting::None;
	for(const auto &pod : pods) {
		meeting = std::max(meeting, TestHousing(pod, slash));
		const LevelElectricPodData &data = *pod.data;
		// The housing above counts even while the current is off; only the arc depends on it.
		if(!IsOn(data.electricityOn, data.electricityDelay, data.electricityDurationOn, data.electricityDurationOff))
			continue;
		vec2 crossing;
		// The arc runs to each pod whose id this one names. If StayOn has removed the partner,
		// there is no arc.
		for(const auto &partner : pods)
			if(partner.data->id == data.connectId &&
				Math::SegmentsIntersection(slash.from, slash.to, pod.mover.position, partner.mover.position, crossing))
				return Meeting::Hurts;
	}
	return meeting;
}

TrialHazards::Meeting TrialHazards::TestAll(const List<LevelFlamethrowerData> &throwers, const Slash &slash) const
{
	Meeting meeting = Meeting::None;
	for(const auto &thrower : throwers) {
		meeting = std::max(meeting, TestHousing(thrower, slash));
		const LevelFlamethrowerData &data = *thrower.data;
		if(!IsOn(data.flameOn, data.flameDelay, data.flameDurationOn, data.flameDurationOff))
			continue;
		const float angle = data.angle + time * StageCheck::FLAMETHROWER_TURN * Sense(data.rotateType);
		// The flame is a row of circles .2 apart, beginning .3 from the thrower. A size of 1 gives
		// circles at .3, .5, .7 and .9.
		for(float way = .3f; way < data.size; way += FLAME_RADIUS)
			if(slash.Meets(
				   thrower.mover.position + Math::RotateVector(vec2(way, 0.f), angle), FLAME_RADIUS + slash.margin))
				return Meeting::Hurts;
	}
	return meeting;
}

TrialHazards::Meeting TrialHazards::TestAll(const List<LevelWindBladeData> &wheels, const Slash &slash) const
{
	Meeting meeting = Meeting::None;
	for(const auto &wheel : wheels) {
		meeting = std::max(meeting, TestHousing(wheel, slash));
		const float sense = Sense(wheel.data->rotateType);
		float angle = wheel.data->angle + time * StageCheck::WIND_BLADE_TURN * sense;
		for(int i = 0; i < wheel.data->bladeCount; ++i) {
			const vec2 blade = wheel.mover.position + Math::RotateVector(vec2(wheel.data->size, 0.f), angle);
			if(slash.Meets(blade, BLADE_RADIUS + slash.margin))
				return Meeting::Hurts;
			// An arc divided by its radius is an angle in radians, here turned into degrees. It
			// sets neighbouring blades one blade's width apart along the circle: at size 1 that is
			// .5, or about 28.6 degrees.
			angle += sense * 2.f * BLADE_RADIUS / wheel.data->size * Math::DEGREES;
		}
	}
	return meeting;
}

TrialHazards::Meeting TrialHazards::TestAll(const List<LevelDeathRingData> &rings, const Slash &slash) const
{
	Meeting meeting = Meeting::None;
	for(const auto &[data, mover] : rings) {
		// Fire reaches further than the ring by the margin, while the ring itself stops a slash
		// only at its true radius.
		if(Is(ObjectActionMode::Fire, data->settings) && slash.Meets(mover.position, mover.radius + slash.margin))
			return Meeting::Hurts;
		if(!Is(ObjectActionMode::Invisible, data->settings) && slash.Meets(mover.position, mover.radius))
			meeting = Meeting::Stops;
	}
	return meeting;
}

TrialHazards::Meeting TrialHazards::TestAll(const List<LevelDeathStickData> &sticks, const Slash &slash) const
{
	Meeting meeting = Meeting::None;
	for(const auto &[data, mover] : sticks) {
		if(Is(ObjectActionMode::Invisible, data->settings))
			continue;
		// The stick's turn has a start angle of its own; data->angle is the direction in which its
		// mover sets off.
		const float angle = data->rotationStartAngle + time * StageCheck::STICK_TURN * Sense(data->rotateType);
		const vec2 half = Math::RotateVector(vec2(data->length / 2.f, 0.f), angle);
		vec2 crossing;
		if(!Math::SegmentsIntersection(slash.from, slash.to, mover.position - half, mover.position + half, crossing))
			continue;
		if(Is(ObjectActionMode::Fire, data->settings))
			return Meeting::Hurts;
		meeting = Meeting::Stops;
	}
	return meeting;
}

TrialHazards::Meeting TrialHazards::TestAll(const List<LevelDragonData> &dragons, const Slash &slash) const
{
	// Dragons have no states to switch and no housing, so touching one always hurts.
	const auto isMet = [&](const auto &dragon) {
		return slash.Meets(dragon.mover.position, dragon.mover.radius + slash.margin);
	};
	return std::ranges::any_of(dragons, isMet) ? Meeting::Hurts : Meeting::None;
}

TrialHazards::Meeting TrialHazards::Test(const IntersectionPoint &from, const IntersectionPoint &to, float margin) const
{
	const Slash slash{from.ToVector2(), to.ToVector2(), margin};
	return std::apply(
		[&](const auto &...kinds) {
			// The worst meeting wins, which needs the values of Meeting to rise from None over
			// Stops to Hurts. Both ends are tested because a slash crosses the edge once going in
			// and once coming out.
			return std::max({TestEdge(from), TestEdge(to), TestAll(kinds, slash)...});
		},
		hazards);
}
