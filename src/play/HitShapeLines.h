#pragma once

#include "engine/render/Renderer.h"

class GameController;

// Draws around everything on a board what a slash can hit, for those who try levels out. It lies among the board's
// effects.
class HitShapeLines : public Renderer {
public:
	void Init(GameController &newLevel);

	Bounds WorldBounds() const override;
	void Draw(DrawList &list) const override;

private:
	Ref<GameController> level;
};
