#pragma once

#include "core/IntersectionPoint.h"
#include "level/LevelStageData.h"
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

	enum class Meeting { None, Stops, Hurts };
	// What comes of a slash from edge to edge. The margin is how far the player keeps from what hurts.
	Meeting Test(const IntersectionPoint &from, const IntersectionPoint &to, float margin = 0.f) const;

private:
	// A thing and where it is now.
	template<class Data>
	struct Placed {
		const Data *data;
		TrialMover mover;
	};
	template<class Data>
	using List = std::vector<Placed<Data>>;

	bool IsOn(bool isOnFirst, float delay, float durationOn, float durationOff) const;
	// Whether it burns, or is not there, at the moment.
	bool Is(ObjectActionMode mode, const LevelObjectActionSettings &settings) const;
	Meeting TestEdge(const IntersectionPoint &crossing) const;
	Meeting TestSlabs(vec2 from, vec2 to) const;
	bool MeetsHousing(vec2 from, vec2 to) const;
	bool IsHurt(vec2 from, vec2 to, float margin) const;

	const LevelStageData &stage;
	float time = 0.f;
	std::vector<std::vector<ShapePoint>> slabs;
	List<LevelObstacleData> obstacles;
	List<LevelElectricPodData> pods;
	List<LevelFlamethrowerData> flamethrowers;
	List<LevelWindBladeData> windBlades;
	List<LevelDeathRingData> rings;
	List<LevelDeathStickData> sticks;
	List<LevelDragonData> dragons;
};
