#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "level/LevelData.h"

// Shows what awaits the player in a level: its boards as swinging miniatures, and who guards them.
class LevelStartShowcase : public Component {
public:
	static void Describe(Description<LevelStartShowcase> &d);

	void Init(const LevelData &level, LevelMode levelMode);

private:
	// A miniature of the stage's board.
	Object &CreateShape(const LevelStageData &stage);
	void Arrange(const std::vector<Object *> &shapes) const;

	Ref<Object> shapeContainer;
	Ref<SpriteRenderer> avatar;
	Ref<Label> label;
};
