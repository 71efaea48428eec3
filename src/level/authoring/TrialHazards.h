#pragma once

#include "core/IntersectionPoint.h"
#include "level/HazardKinds.h"
#include "level/authoring/TrialMover.h"

// All that a stage has besides its stars, as the trial player meets it: iron that stops him, and fire, lightning,
// blades and dragons that hurt him.
class TrialHazards {
public:
	explicit TrialHazards(const LevelStageData &stage);

	void Advance(float delta, std::span<const ShapePoint> board);
	// The board was cut. What has lost its ground is gone.
	void StayOn(std::span<const ShapePoint> board);
	// What stars bounce off; empty ones have vanished.
	const std::vector<std::vector<ShapePoint>> &Slabs() const { return slabs; }

	// The worse, the later.
	enum class Meeting { None, Stops, Hurts };
	// What comes of a slash from edge to edge. The margin is how far the player keeps from what hurts.
	Meeting Test(const IntersectionPoint &from, const IntersectionPoint &to, float margin = 0.f) const;

private:
	// A hazard and where it is now.
	template<class Record>
	struct Placed {
		const Record *data;
		TrialMover mover;
	};
	template<class Record>
	using List = std::vector<Placed<Record>>;
	template<class... Record>
	static std::tuple<List<Record>...> ListsOf(const std::tuple<HazardKind<Record>...> &);

	struct Slash {
		vec2 from;
		vec2 to;
		float margin;

		bool Meets(vec2 place, float radius) const;
	};

	bool IsOn(bool isOnFirst, float delay, float durationOn, float durationOff) const;
	// Whether it burns, or is not there, at the moment.
	bool Is(ObjectActionMode mode, const LevelObjectActionSettings &settings) const;
	Meeting TestEdge(const IntersectionPoint &crossing) const;
	// What comes of meeting any of a kind.
	Meeting TestAll(const List<LevelObstacleData> &obstacles, const Slash &slash) const;
	Meeting TestAll(const List<LevelElectricPodData> &pods, const Slash &slash) const;
	Meeting TestAll(const List<LevelFlamethrowerData> &throwers, const Slash &slash) const;
	Meeting TestAll(const List<LevelWindBladeData> &wheels, const Slash &slash) const;
	Meeting TestAll(const List<LevelDeathRingData> &rings, const Slash &slash) const;
	Meeting TestAll(const List<LevelDeathStickData> &sticks, const Slash &slash) const;
	Meeting TestAll(const List<LevelDragonData> &dragons, const Slash &slash) const;

	const LevelStageData &stage;
	float time = 0.f;
	std::vector<std::vector<ShapePoint>> slabs;
	decltype(ListsOf(HAZARD_KINDS)) hazards;
};
