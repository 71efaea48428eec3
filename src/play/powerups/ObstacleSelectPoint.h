#pragma once

#include "board/BaseObstacle.h"
#include "engine/scene/Animator.h"
#include "ui/Button.h"

// Marks an obstacle that a thunderbolt can strike, while the player chooses one. It stays upright when the obstacle
// turns below it.
class ObstacleSelectPoint : public Button {
public:
	static void Describe(Description<ObstacleSelectPoint> &d) { d.Base<Button>(); }

	// Stand on the obstacle and tell that object of touches.
	void Init(BaseObstacle &obstacle, Object &receiver);

	BaseObstacle *obstacle() const { return _obstacle.Get(); }
	void SetSelected(bool selected);
	// Shrink away and be gone.
	void Dissapear();

protected:
	void Update() override;

private:
	Ref<BaseObstacle> _obstacle;
};
