/*
 * Moves its object with simple physics of its own: StartAnimation sets speed and spin and enables
 * updates, and Update applies them each frame in real time.
 */
#include "ui/popups/BrokenHeartPiece.h"

#include "core/Device.h"
#include "engine/base/Clock.h"
#include "engine/scene/Object.h"

void BrokenHeartPiece::StartAnimation(vec3 force, float torque)
{
	velocity = force;
	rotationSpeed = torque;
	SetEnabled(true);
}

void BrokenHeartPiece::Update()
{
	constexpr float GRAVITY = 8.f, FASTEST_FALL = -25.f, DRAG = .1f;
	const float time = Clock::RealDelta();
	velocity.y = std::max(velocity.y - GRAVITY * time, FASTEST_FALL);
	velocity.x -= velocity.x * DRAG * time;
	Owner().SetPosition(Owner().Position() + velocity * time);
	Owner().SetAngle(Owner().Angle() + rotationSpeed * time);
	// With the origin mid-screen, minus half the height is the lower edge.
	if(Owner().WorldPosition().y < -Device::orthoScreenHeight() / 2.f - 1.f)
		Destroy();
}
