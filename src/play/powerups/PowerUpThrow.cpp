/*
 * Sends a sprite to a star in one sequence: it swells, flies while it shrinks, then is destroyed
 * and calls onHit. Follow runs at each step of the flight and reads the star's place anew, which
 * ToOverlay converts from the board's camera to the overlay's.
 */
#include "play/powerups/PowerUpThrow.h"

#include <cmath>

#include "core/Config.h"
#include "core/EventManager.h"
#include "engine/scene/Sequence.h"
#include "play/GameController.h"

namespace {

constexpr float SWELLING = .22f, THROW_TIME = .3f;
constexpr float SWOLLEN = 1.5f, LANDED = .55f;
// How far its way bends upwards.
constexpr float THROW_RISE = 1.1f;

}

void PowerUpThrow::Describe(Description<PowerUpThrow> &d)
{
	d.Field("icon", &PowerUpThrow::icon);
}

void PowerUpThrow::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

vec3 PowerUpThrow::ToOverlay(vec3 place)
{
	// Screen coordinates are what the two cameras have in common, so the way leads through them.
	const vec3 pixel = GameController::cameraPerspective()->WorldToScreen(place);
	return vec3(vec2(GameController::cameraOrthographic()->ScreenToWorld(pixel)), 0.f);
}

void PowerUpThrow::Throw(const std::string &sprite, vec3 from, Star &star, std::function<void()> onHit)
{
	icon->SetSprite(sprite);
	target = star;
	start = vec3(vec2(from), Owner().Position().z);
	Owner().SetPosition(start);
	Owner().SetScale(0.f);
	Sequence(this)
		.To(ScaleOf(Owner()), vec3(SWOLLEN), SWELLING)
		.Ease(Ease::OutBack)
		.Run(THROW_TIME, [this](float share) { Follow(share); })
		.Ease(Ease::InQuad)
		.To(ScaleOf(Owner()), vec3(LANDED), THROW_TIME)
		.Along()
		.Then([this, onHit = std::move(onHit)] {
			Destroy();
			onHit();
		})
		.Id(Config::tweenIdGame);
}

void PowerUpThrow::Follow(float share)
{
	if(target)
		end = ToOverlay(target->Owner().WorldPosition());
	// The sine is 0 at both ends and 1 at share .5, so the path is lifted by 1.1 halfway and still
	// meets start and end.
	const vec2 place = glm::mix(vec2(start), vec2(end), share) + vec2(0.f, THROW_RISE * std::sin(share * 3.14159f));
	Owner().SetPosition(vec3(place, start.z));
	Owner().SetAngle(share * -360.f);
}
