#pragma once

#include <vector>

#include "engine/render/SpriteRenderer.h"
#include "level/LevelStageData.h"

// Shows the stages of a level as a row of points: those behind the player, the one being played, and those to come. A
// boss looks out of his own stage's point. A level of one stage needs none.
class StageBar : public Component {
public:
	virtual void Init(const std::vector<LevelStageData> &stages);
	virtual void SetCurrentStage(int stage);
	float width() const { return _width; }

private:
	struct Point {
		Ref<SpriteRenderer> sprite;
		bool isBoss;
	};
	std::vector<Point> points;
	float _width = 0.f;
};
