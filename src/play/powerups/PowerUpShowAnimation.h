#pragma once

#include <functional>

#include "core/GameTypes.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// A power-up that the player is to see before it takes effect, and where it belongs.
struct PowerUpShowItem {
	BoosterType type = BoosterType::None;
	// In the world of the overlay: an icon above the board, a counter, the ribbon.
	vec3 target{0.f};
	bool fastIntro = false;
	bool slowFinal = false;
	// It has reached its place: the moment in which it takes effect.
	std::function<void()> onLanded;
};

// The picture of a power-up that appears large in the middle of the screen and then flies to its place.
class PowerUpShowAnimation : public Component {
public:
	static void Describe(Description<PowerUpShowAnimation> &d);

	void Play(PowerUpShowItem item);
	// It is no longer wanted. One that is still appearing does so to the end.
	void KillAnimation();

	BoosterType boosterType() const { return item.type; }
	bool willKill() const { return _willKill; }
	// It has been seen, and flies to its place.
	bool hasAppeared() const { return _hasAppeared; }

	std::function<void()> onAppeared;
	// After landing as well as after being killed.
	std::function<void()> onGone;

private:
	void OnAppeared();
	void End();

	PowerUpShowItem item;
	Ref<SpriteRenderer> icon;
	// At its place, as a share of its full size.
	float targetScale = .2f;
	bool _hasAppeared = false;
	bool _willKill = false;
};
