#include "ninjaplus/LevelBuilderNP.h"

#include <algorithm>
#include <optional>

#include "core/Math.h"
#include "data/DataManager.h"
#include "level/Level.h"

namespace {

// Which level of the main set a stage comes from, counted from the Ninja Plus level; the middle one of its stages or
// the first; and what the board is made of.
struct Source {
	int distance;
	bool isMiddleStage;
	std::optional<int> presetId;
};
constexpr Source SOURCES[] = {{31, true, 1}, {46, true, 2}, {16, false, 4}, {1, false, std::nullopt}};

// The background of all levels.
constexpr int SET_ID = 2;
constexpr float MIN_WIN_AREA = 8.f;
// However small the board, so much of it must be cut off.
constexpr float MAX_TARGET = .75f;

}

std::shared_ptr<const LevelData> LevelBuilderNP::Build(int level)
{
	const auto main = DataManager::Instance()->GetLevels(Level::mainLevelSetName);
	if(!main || main->empty())
		return nullptr;
	auto built = std::make_shared<LevelData>(-1);
	built->setId = SET_ID;
	for(const Source &source : SOURCES) {
		// Two sources can have boards of the same outline: then the next one that is not in the level yet.
		for(size_t skipped = 0; skipped < main->size(); ++skipped) {
			const std::vector<LevelStageData> &stages =
				(*main)[(size_t(level + source.distance - 1) + skipped) % main->size()].stages;
			if(stages.empty())
				continue;
			const LevelStageData &stage = stages[source.isMiddleStage ? stages.size() / 2 : 0];
			const auto isAlike = [&](const LevelStageData &other) { return other.shape.points == stage.shape.points; };
			if(std::ranges::any_of(built->stages, isAlike))
				continue;
			// A copy, as the main set goes on as it is.
			LevelStageData &own = built->stages.emplace_back(stage);
			own.shape.presetId = source.presetId.value_or(own.shape.presetId);
			AdjustLevelStageData(own);
			break;
		}
	}
	return built->stages.empty() ? nullptr : built;
}

int LevelBuilderNP::SlashBudget(int level)
{
	return level % 5 == 0 ? 15 : 18;
}

float LevelBuilderNP::GetWinArea(const LevelStageData &stageData)
{
	std::vector<ShapePoint> corners;
	for(const LevelShapePointData &corner : stageData.shape.points)
		corners.push_back({.x = corner.point.x, .y = corner.point.y});
	return Math::ShapeArea(corners) * stageData.GetTargetPercent(LevelMode::Ninja);
}

void LevelBuilderNP::AdjustLevelStageData(LevelStageData &stageData)
{
	const float winArea = GetWinArea(stageData);
	if(stageData.gameMode == GameMode::Boss || winArea <= 0.f || winArea >= MIN_WIN_AREA)
		return;
	const float target = stageData.GetTargetPercent(LevelMode::Ninja);
	stageData.targetPercents.fill(std::max(std::min(target * MIN_WIN_AREA / winArea, MAX_TARGET), target));
}
