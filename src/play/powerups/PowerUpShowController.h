#pragma once

#include <deque>

#include "play/powerups/PowerUpShowAnimation.h"

// Shows power-ups before they take effect, one after the other. It is gone when all have landed.
class PowerUpShowController : public Component {
public:
	static void Describe(Description<PowerUpShowController> &d);

	void PlayAnimation(PowerUpShowItem item);
	// The first one of that type that has not landed yet is no longer wanted.
	void RemoveAnimation(BoosterType type);

	// Called once, after the last landing.
	std::function<void()> onAllFinished;

private:
	void Start(PowerUpShowItem item);
	void StartNext();
	void OnAppeared();
	void OnAnimationGone(PowerUpShowAnimation &animation);

	std::vector<Ref<PowerUpShowAnimation>> playingAnims;
	std::deque<PowerUpShowItem> animQueue;
	Ref<ParticleEmitter> speedLines;
	// The next one waits until the last one has landed, not only until it has left for its place.
	bool playNextAnimationWhenCurrentFinish = false;
};
