#pragma once

#include "level/LevelObjectData.h"

// A post that holds one end of an electric beam. Its partner, with the id connectId, holds the other.
struct LevelElectricPodData : LevelObjectData {
	LevelElectricPodData() = default;
	explicit LevelElectricPodData(pugi::xml_node element);

	int id = 0;
	// Negative: no beam.
	int connectId = 0;
	int color = 0;
	// It drifts over the board like a star, and sets off like one.
	bool moving = false;
	StartAngleType angleType = StartAngleType::Random;
	float angle = 0.f;
	float angleStart = 0.f;
	// The beam's rhythm, in seconds.
	bool electricityOn = false;
	float electricityDelay = 0.f;
	float electricityDurationOn = 0.f;
	float electricityDurationOff = 0.f;

	bool HasBeam() const { return connectId >= 0; }
	// The first pod with that id, or none.
	static const LevelElectricPodData *Find(const std::vector<LevelElectricPodData> &pods, int id);
	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelElectricPodData &) const = default;
};
