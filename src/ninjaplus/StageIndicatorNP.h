#pragma once

#include "engine/render/Label.h"
#include "play/StageBar.h"

// Tells which of a level's boards is being played: "2 of 4".
class StageIndicatorNP : public StageBar {
public:
	static void Describe(Description<StageIndicatorNP> &d) { d.Field("stageLabel", &StageIndicatorNP::stageLabel); }

	void Init(const std::vector<LevelStageData> &stages) override { numStages = int(stages.size()); }
	void SetCurrentStage(int number) override;

private:
	Ref<Label> stageLabel;
	int numStages = 0;
};
