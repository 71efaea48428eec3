#pragma once

#include <filesystem>
#include <vector>

#include "level/LevelData.h"
#include "level/LevelReferences.h"

// A line that shows a designer what the game does not: paths, beams, and what edges are made of.
struct GuideLine {
	std::vector<vec2> points;
	Color color;
};

// Draws stages for the eyes of those who make them.
namespace LevelSheet {

std::vector<GuideLine> GuideLines(const LevelStageData &stage, LevelMode levelMode);

// All stages of all levels side by side, as an SVG picture.
std::string Draw(
	const std::vector<LevelData> &levels, const LevelReferences &references, int first = 1, int last = INT_MAX);

}
