/*
 * Finds out how hard stages are by playing them many times with random slashes. Each attempt is a
 * fresh Game, which moves hazards and stars in fixed steps, takes the best of a few slashes, lets
 * the reaction time pass and strikes at the world as it has become by then. Planning keeps a
 * margin from what hurts and the strike itself is judged without one, so an attempt is lost when
 * something moves into the slash in between. Play adds up the attempts and turns the sums into
 * averages.
 */
#include "level/authoring/TrialPlayer.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "core/Math.h"
#include "engine/base/Random.h"
#include "geometry/ShapeOutline.h"
#include "level/authoring/StageCheck.h"
#include "level/authoring/TrialHazards.h"

namespace TrialPlayer {

namespace {

// Seconds of play in one step; the reaction time thus lasts about eight of them.
constexpr float STEP = 1.f / 40.f;
constexpr int SWORDS = 3;
// Seconds of play after which an attempt counts as lost.
constexpr float PATIENCE = 60.f;
// Between looking and striking, and between two slashes; seconds.
constexpr float REACTION = .2f;
constexpr float PAUSE = .6f;
// How many slashes the player thinks of each time, and the smallest share of the board that is worth one.
constexpr int IDEAS = 4;
constexpr float WORTHWHILE = .04f;
// How far from a creature the player plans to strike.
constexpr float CAUTION = .12f;

// What follows a comet: how large, and how far behind the one before.
struct Link {
	// The star's tail is checked link by link against a slash, each with its own radius.
	float radius;
	float leash;
	vec2 position;
};

struct Star {
	TrialMover mover;
	bool isSliceable;
	std::vector<Link> tail;

	vec2 position() const { return mover.position; }
	bool IsMetBy(vec2 from, vec2 to, float distance) const
	{
		return Math::CircleCollidesSegment(mover.position, mover.radius + distance, from, to) ||
			   std::ranges::any_of(tail, [&](const Link &link) {
				   return Math::CircleCollidesSegment(link.position, link.radius + distance, from, to);
			   });
	}
};

struct Slash {
	IntersectionPoint from;
	IntersectionPoint to;
};

// One game on one stage.
class Game {
public:
	explicit Game(const LevelStageData &stage) : board(stage.shape.Outline()), wholeArea(board.Area()), hazards(stage)
	{
		// Only the first list of stars is put on the board.
		for(const LevelStarData &star : stage.stars[0])
			stars.push_back(Place(star));
	}

	// Whether the target was reached before a creature was hit, and within the limit of slashes.
	bool Play(float target, int slashLimit)
	{
		float ready = PAUSE;
		while(time < PATIENCE) {
			Move();
			if(time < ready)
				continue;
			// When no slash comes to mind, the player looks again in the very next step, without a
			// pause.
			const auto slash = ThinkOfSlash();
			if(!slash)
				continue;
			// The slash is already chosen and keeps its ends while everything else moves on.
			for(float end = time + REACTION; time < end;)
				Move();
			ready = time + PAUSE;
			if(HitsStar(*slash) || hazards.Test(slash->from, slash->to) == TrialHazards::Meeting::Hurts)
				return false;
			// Cut judges the slash anew and may refuse it. Such a try costs no slash, but the
			// pause after it still holds.
			if(!Cut(*slash))
				continue;
			++slashes;
			if(board.Area() / wholeArea <= target)
				return true;
			// The count is at least 1 here, so a limit of 0 never matches and means no limit. The
			// target is tested first, so the last slash allowed can still win.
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
		Star star{{data, StageCheck::StarRadius(data.type), StageCheck::StarSpeed(data.type),
					  PickStartAngle(data.angleType, data.angleStart, data.angle)},
			data.type == StarType::Bamboo, {}};
		// Both links begin at the star's own place, and Move draws them out behind it.
		if(data.type == StarType::Comet)
			star.tail = {{.3f, .67f, data.position}, {.23f, .55f, data.position}};
		return star;
	}

	void Move()
	{
		time += STEP;
		// Hazards go first, so that stars bounce off the slabs where they are in this step.
		hazards.Advance(STEP, board.points);
		for(Star &star : stars) {
			star.mover.Advance(STEP, board.points, hazards.Slabs());
			vec2 ahead = star.position();
			for(Link &link : star.tail) {
				const vec2 way = link.position - ahead;
				// A link within its leash stays; one farther off is pulled in to the leash's
				// length. At a distance of .8 and a leash of .67 the share is .8375, which leaves
				// .67. The .01 avoids dividing by zero while a link lies on what it follows.
				link.position = ahead + way * std::min(1.f, link.leash / std::max(glm::length(way), .01f));
				ahead = link.position;
			}
		}
	}

	bool HitsStar(const Slash &slash, float distance = 0.f) const
	{
		return std::ranges::any_of(stars, [&](const Star &star) {
			return !star.isSliceable && star.IsMetBy(slash.from.ToVector2(), slash.to.ToVector2(), distance);
		});
	}

	// The outline that stays after the slash. None when it cannot be cut, or when stars on both sides forbid it.
	std::optional<std::vector<ShapePoint>> Remaining(const Slash &slash) const
	{
		// Iron in the way rules a slash out just as much as something that hurts.
		if(!board.RunsThrough(slash.from, slash.to) ||
			hazards.Test(slash.from, slash.to, CAUTION) != TrialHazards::Meeting::None)
			return std::nullopt;
		auto slices = board.GetSlices(slash.from, slash.to);
		if(!slices)
			return std::nullopt;
		bool firstStays = false;
		bool secondStays = false;
		for(const Star &star : stars) {
			// A sliceable star that is struck well inside takes no side, because Cut removes it.
			// Cut uses the same test with the same .75, and the two have to stay alike.
			if(star.isSliceable && Math::CircleCollidesSegment(star.position(), star.mover.radius * .75f,
									   slash.from.ToVector2(), slash.to.ToVector2()))
				continue;
			(Math::PointInPolygon(star.position(), slices->first) ? firstStays : secondStays) = true;
		}
		if(firstStays && secondStays)
			return std::nullopt;
		// Without a star to decide it, the larger piece stays.
		if(!firstStays && !secondStays)
			firstStays = Math::ShapeArea(slices->first) > Math::ShapeArea(slices->second);
		return std::move(firstStays ? slices->first : slices->second);
	}

	// The best of a few slashes that come to mind.
	std::optional<Slash> ThinkOfSlash() const
	{
		std::optional<Slash> best;
		// A slash has to leave less than this: with a whole area of 10 and 6 still there, less
		// than 5.6.
		float bestArea = board.Area() - WORTHWHILE * wholeArea;
		for(int i = 0; i < IDEAS; ++i) {
			// From a circle of radius 6 through a random point within 3 of the middle, then on to
			// four times that length, so that the line leaves the board again. From (6, 0) through
			// (1, 0) it ends at (-14, 0).
			const vec2 start = Math::RotateVector(vec2(6.f, 0.f), Random::Range(0.f, 360.f));
			const vec2 end = Random::InsideUnitCircle() * 3.f;
			const auto crossings = board.GetSegmentIntersectionPoints(start, end + (end - start) * 3.f);
			// A line can cross an outline more than twice, so each pair of neighbouring crossings
			// is tried as a slash of its own.
			for(size_t k = 1; k < crossings.size(); ++k) {
				const Slash slash{crossings[k - 1], crossings[k]};
				// A star in the way ends the whole line, with the pairs farther along it, while a
				// pair that cannot be cut is only passed over.
				if(HitsStar(slash, CAUTION))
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
		// Asked again, since the stars and hazards have moved since the slash was chosen.
		auto remaining = Remaining(slash);
		if(!remaining)
			return false;
		std::erase_if(stars, [&](const Star &star) {
			return star.isSliceable && Math::CircleCollidesSegment(star.position(), star.mover.radius * .75f,
										   slash.from.ToVector2(), slash.to.ToVector2());
		});
		board.points = std::move(*remaining);
		// Only now, as the hazards have to be measured against the new outline.
		hazards.StayOn(board.points);
		return true;
	}

	ShapeOutline board;
	// Computed from the board in the constructor, so it has to stay declared after it.
	float wholeArea;
	TrialHazards hazards;
	std::vector<Star> stars;
};

}

// The games must be more than 0, as the sums are divided by them.
Result Play(std::span<const LevelStageData> stages, LevelMode levelMode, int games)
{
	Result result;
	for(int i = 0; i < games; ++i) {
		int lost = 0;
		for(const LevelStageData &stage : stages) {
			const int slashLimit = levelMode == LevelMode::Ninja ? stage.slashCount : 0;
			// The swords last for all stages of a game: once they are gone, the stages that follow
			// are not begun.
			for(bool isWon = false; !isWon && lost < SWORDS;) {
				Game game(stage);
				isWon = game.Play(stage.GetTargetPercent(levelMode), slashLimit);
				lost += !isWon;
				result.slashes += isWon ? game.slashes : 0;
				result.seconds += isWon ? game.time : 0.f;
			}
		}
		result.wins += lost < SWORDS;
		result.lostSwords += lost;
	}
	// The wins are still a count here and become a share only below, so these two lines come
	// first. Without a win the divisor is 1.
	result.slashes /= std::max(1.f, result.wins);
	result.seconds /= std::max(1.f, result.wins);
	result.wins /= games;
	result.lostSwords /= games;
	return result;
}

}
