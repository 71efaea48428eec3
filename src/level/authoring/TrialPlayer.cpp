#include "level/authoring/TrialPlayer.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "core/Math.h"
#include "engine/base/Random.h"
#include "level/authoring/StageCheck.h"
#include "shape/geometry/ShapeOutline.h"

namespace TrialPlayer {

namespace {

constexpr float step = 1.f / 40.f;
constexpr int swords = 3;
constexpr float patience = 60.f;
// Between looking and striking, and between two slashes; seconds.
constexpr float reaction = .2f;
constexpr float pause = .6f;
// How many slashes the player thinks of each time, and the smallest share of the board that is worth one.
constexpr int ideas = 4;
constexpr float worthwhile = .04f;
// How far from a creature the player plans to strike.
constexpr float caution = .12f;

struct Star {
	float radius;
	bool isSliceable;
	vec2 position;
	vec2 velocity;
	const PathData *path;
	float timeOnPath;
	float durationOnPath;
	float direction; // on the path: 1 or -1
};

struct Slash {
	IntersectionPoint from;
	IntersectionPoint to;
};

// One game on one stage.
class Game {
public:
	explicit Game(const LevelStageData &stage) : stage(stage), board(stage.shape.Outline()), wholeArea(board.Area())
	{
		for(const LevelStarData &star : stage.stars[0])
			stars.push_back(Place(star));
		slabs.resize(stage.obstacles.size());
		MoveObstacles();
	}

	// Whether the target was reached before a creature was hit, and within the limit of slashes.
	bool Play(float target, int slashLimit)
	{
		float ready = pause;
		while(time < patience) {
			Move();
			if(time < ready)
				continue;
			const auto slash = ThinkOfSlash();
			if(!slash)
				continue;
			for(float end = time + reaction; time < end;)
				Move();
			ready = time + pause;
			if(HitsStar(*slash))
				return false;
			if(!Cut(*slash))
				continue;
			++slashes;
			if(board.Area() / wholeArea <= target)
				return true;
			if(slashes == slashLimit)
				return false;
		}
		return false;
	}

	float time = 0.f;
	int slashes = 0;

private:
	static Star Place(const LevelStarData &data)
	{
		const float speed = StageCheck::StarSpeed(data.type);
		float angle = data.angle;
		if(data.angleType == StartAngleType::Random)
			angle = Random::Range(0.f, 360.f);
		else if(data.angleType == StartAngleType::Range)
			angle = data.angleStart + Random::Range(0.f, data.angle);
		Star star{StageCheck::StarRadius(data.type), data.type == StarType::Bamboo, data.position,
			Math::RotateVector(vec2(speed, 0.f), angle), nullptr, 0.f, 0.f, 1.f};
		if(data.pathData.IsPath()) {
			star.path = &data.pathData;
			star.durationOnPath = Math::LineLength(data.pathData.points) / speed;
			star.timeOnPath = data.pathData.positionOnPath * star.durationOnPath;
		}
		return star;
	}

	void Move()
	{
		time += step;
		MoveObstacles();
		for(Star &star : stars) {
			if(star.path)
				Follow(star);
			else
				Drift(star);
		}
	}

	// Where a cut has taken the way, the creature turns round.
	void Follow(Star &star) const
	{
		const float time = star.timeOnPath + star.direction * step;
		const vec2 next = OnPath(*star.path, time, star.durationOnPath);
		if(Math::CircleCollidesSegments(board.points, next, star.radius)) {
			star.direction = -star.direction;
			return;
		}
		star.timeOnPath = time;
		star.position = next;
	}

	// Open paths run back and forth and slow down at their ends.
	static vec2 OnPath(const PathData &path, float time, float duration)
	{
		const float round = path.closed ? 1.f : 2.f;
		float share = time / duration;
		share -= round * std::floor(share / round);
		if(!path.closed)
			share = (1.f - std::cos(share * Math::PI)) / 2.f;
		return path.spline ? vec2(Math::PointOnSpline(path.points, share))
						   : vec2(Math::PointOnLine(path.points, Math::LineLength(path.points), share));
	}

	void Drift(Star &star) const
	{
		star.position += star.velocity * step;
		float distance = 0.f;
		vec2 push(0.f);
		if(Math::CircleSegmentIntersectionVector(board.points, true, star.position, star.radius, distance, push))
			Bounce(star, push);
		distance = 0.f;
		push = vec2(0.f);
		bool isHit = false;
		for(const auto &slab : slabs)
			isHit |= Math::CircleSegmentIntersectionVector(slab, false, star.position, star.radius, distance, push);
		if(isHit)
			Bounce(star, push);
	}

	static void Bounce(Star &star, vec2 push)
	{
		star.position -= push;
		const float length = glm::length(push);
		if(length > 0.f)
			star.velocity = glm::reflect(star.velocity, push / length);
	}

	void MoveObstacles()
	{
		for(size_t i = 0; i < slabs.size(); ++i) {
			LevelObstacleData obstacle = stage.obstacles[i];
			const PathData &path = obstacle.pathData;
			if(path.IsPath())
				obstacle.position = OnPath(path, time, Math::LineLength(path.points) / StageCheck::obstacleSpeed);
			if(obstacle.rotateType != MoveableRotateType::DoNotRotate)
				obstacle.angle += time * StageCheck::obstacleRotationSpeed *
								  (obstacle.rotateType == MoveableRotateType::CCW ? 1.f : -1.f);
			slabs[i].clear();
			for(const vec3 &point : obstacle.DrawPoints())
				slabs[i].push_back({point.x, point.y});
		}
	}

	bool HitsStar(const Slash &slash, float distance = 0.f) const
	{
		return std::any_of(stars.begin(), stars.end(), [&](const Star &star) {
			return !star.isSliceable && Math::CircleCollidesSegment(star.position, star.radius + distance,
											slash.from.ToVector2(), slash.to.ToVector2());
		});
	}

	bool MeetsIron(const Slash &slash) const
	{
		if(slash.from.type == ShapePointType::Iron || slash.to.type == ShapePointType::Iron)
			return true;
		for(size_t i = 0; i < slabs.size(); ++i) {
			vec2 crossing;
			if(stage.obstacles[i].type != ObstacleType::Wood &&
				Math::SegmentCollidesSegments(slabs[i], slash.from.ToVector2(), slash.to.ToVector2(), crossing))
				return true;
		}
		return false;
	}

	// The outline that stays after the slash. None when it cannot be cut, or when stars on both sides forbid it.
	std::optional<std::vector<ShapePoint>> Remaining(const Slash &slash) const
	{
		if(!board.RunsThrough(slash.from, slash.to) || MeetsIron(slash))
			return std::nullopt;
		auto slices = board.GetSlices(slash.from, slash.to);
		if(!slices)
			return std::nullopt;
		bool firstStays = false;
		bool secondStays = false;
		for(const Star &star : stars) {
			if(star.isSliceable && Math::CircleCollidesSegment(
									   star.position, star.radius * .75f, slash.from.ToVector2(), slash.to.ToVector2()))
				continue;
			(Math::PointInPolygon(star.position, slices->first) ? firstStays : secondStays) = true;
		}
		if(firstStays && secondStays)
			return std::nullopt;
		if(!firstStays && !secondStays)
			firstStays = Math::ShapeArea(slices->first) > Math::ShapeArea(slices->second);
		return std::move(firstStays ? slices->first : slices->second);
	}

	// The best of a few slashes that come to mind.
	std::optional<Slash> ThinkOfSlash() const
	{
		std::optional<Slash> best;
		float bestArea = board.Area() - worthwhile * wholeArea;
		for(int i = 0; i < ideas; ++i) {
			const vec2 start = Math::RotateVector(vec2(6.f, 0.f), Random::Range(0.f, 360.f));
			const vec2 end = Random::InsideUnitCircle() * 3.f;
			const auto crossings = board.GetSegmentIntersectionPoints(start, end + (end - start) * 3.f);
			for(size_t k = 1; k < crossings.size(); ++k) {
				const Slash slash{crossings[k - 1], crossings[k]};
				if(HitsStar(slash, caution))
					break;
				const auto remaining = Remaining(slash);
				if(!remaining || Math::ShapeArea(*remaining) >= bestArea)
					continue;
				bestArea = Math::ShapeArea(*remaining);
				best = slash;
			}
		}
		return best;
	}

	bool Cut(const Slash &slash)
	{
		auto remaining = Remaining(slash);
		if(!remaining)
			return false;
		std::erase_if(stars, [&](const Star &star) {
			return star.isSliceable && Math::CircleCollidesSegment(star.position, star.radius * .75f,
										   slash.from.ToVector2(), slash.to.ToVector2());
		});
		board.points = std::move(*remaining);
		return true;
	}

	const LevelStageData &stage;
	ShapeOutline board;
	float wholeArea;
	std::vector<Star> stars;
	std::vector<std::vector<ShapePoint>> slabs;
};

}

Result Play(const LevelStageData &stage, LevelMode levelMode, int games)
{
	Result result;
	const int slashLimit = levelMode == LevelMode::Ninja ? stage.slashCount : 0;
	for(int i = 0; i < games; ++i) {
		for(int sword = 0; sword < swords; ++sword) {
			Game game(stage);
			if(game.Play(stage.GetTargetPercent(levelMode), slashLimit)) {
				result.wins += 1.f;
				result.slashes += game.slashes;
				result.seconds += game.time;
				break;
			}
			result.lostSwords += 1.f;
		}
	}
	result.slashes /= std::max(1.f, result.wins);
	result.seconds /= std::max(1.f, result.wins);
	result.wins /= games;
	result.lostSwords /= games;
	return result;
}

}
