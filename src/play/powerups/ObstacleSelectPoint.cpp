/*
 * A button placed on an obstacle that reports touches to a receiver and switches between a waiting
 * and a selected look.
 */
#include "play/powerups/ObstacleSelectPoint.h"

#include "board/InnerRingAnimation.h"
#include "shape/BoundaryShape.h"

void ObstacleSelectPoint::Init(BaseObstacle &obstacle, Object &receiver)
{
	_obstacle = obstacle;
	receiverObject = receiver;
	// The receiver must register a method under this very name, as PowerUpController does in
	// Describe.
	downMethodName = "OnIronEdgeTouched";
	Owner().SetLayerBelow(obstacle.Owner().Layer());
	// Lies just past the obstacle's depth: a depth of 1 gives z = -1.05.
	Owner().SetPosition(vec3(obstacle.ObjectOnShape::center(), -obstacle.size().z - .05f));
	InnerRingAnimation::PlayAll(Owner());
}

void ObstacleSelectPoint::SetSelected(bool selected)
{
	// The selected marker takes no touches until another choice frees it.
	isDisabled = selected;
	Owner().Get<Animator>()->Play(selected ? "Select" : "Appear");
	if(selected)
		InnerRingAnimation::StopAll(Owner(), true);
	else
		InnerRingAnimation::PlayAll(Owner());
}

void ObstacleSelectPoint::Dissapear()
{
	// It must not be chosen any more while it shrinks.
	isDisabled = true;
	Sequence(this).To(ScaleOf(Owner()), vec3(0.f), .3f).Ease(Ease::InBack).Then([this] { Destroy(); });
}

void ObstacleSelectPoint::Update()
{
	Button::Update();
	Owner().SetWorldRotation(quat(1.f, 0.f, 0.f, 0.f));
}
