/*
 * Shows a slash that grows, spins and flies to its target, and then destroys itself. PlayAnimation
 * drives place and size while Update drives the spin, so the two run side by side. A restart of
 * the level ends it early.
 */
#include "ninjaplus/StageEndExtraSlash.h"

#include "core/EventManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Describe.h"

constexpr float MAX_ROTATION_SPEED = 1500.f;

void StageEndExtraSlash::Describe(Description<StageEndExtraSlash> &d)
{
	d.Field("slash", &StageEndExtraSlash::slash);
	d.Field("streakPowerLabel", &StageEndExtraSlash::streakPowerLabel);
	d.Field("rotationSpeed", &StageEndExtraSlash::rotationSpeed);
}

void StageEndExtraSlash::Enabled()
{
	Listen(EventManager::OnLevelRestarted, [this](auto &&...) { Destroy(); });
}

void StageEndExtraSlash::PlayAnimation(vec3 endPosition, bool isStreakPower)
{
	endPosition.z = slash->WorldPosition().z;
	slash->SetScale({0.f, 0.f, 1.f});
	Sequence(this).To(ScaleOf(*slash), vec3(1.f), .5f).Ease(Ease::OutBack);
	// The wait of .65 and the flight of 1 second add up to FLIGHT_TIME.
	Sequence(this)
		.Wait(FLIGHT_TIME - 1.f)
		.To(PositionOf(*slash), Owner().ToLocal(endPosition), 1.f)
		.Ease(Ease::InOutSine)
		.To(ScaleOf(*slash), vec3(.4f, .4f, 1.f), 1.f)
		.Ease(Ease::InQuad)
		.Along()
		.Then([this] { Destroy(); });

	Object &caption = streakPowerLabel->Owner();
	caption.SetActive(isStreakPower);
	caption.SetScale({0.f, 0.f, 1.f});
	Sequence(this).To(ScaleOf(caption), vec3(1.f), .4f).Ease(Ease::OutBack).Wait(.6f).Then([&caption] {
		caption.SetActive(false);
	});
}

void StageEndExtraSlash::Update()
{
	if(slowDown)
		return;
	// Starting from 0 and gaining 3500 a second, it reaches full speed after about .43 seconds.
	rotationSpeed = std::min(rotationSpeed + angularAcceleration * Clock::RealDelta(), MAX_ROTATION_SPEED);
	slash->SetRotation(
		glm::rotate(slash->Rotation(), glm::radians(rotationSpeed * Clock::RealDelta()), vec3(0.f, 1.f, 0.f)));
	if(rotationSpeed < MAX_ROTATION_SPEED)
		return;
	// From now on Update leaves the rotation alone; otherwise it would overwrite the sequence that
	// turns the slash back to rest.
	slowDown = true;
	Sequence(this)
		.Run(.5f, [this, from = slash->Rotation()](
					  float share) { slash->SetRotation(glm::slerp(from, quat(1.f, 0.f, 0.f, 0.f), share)); })
		.Ease(Ease::OutQuad);
}
