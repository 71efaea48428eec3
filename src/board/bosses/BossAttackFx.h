#pragma once

#include <functional>

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// The light of a boss's attack: it colours all that lies behind the board. What stands below it, rings and sparks,
// shows while it does.
class BossAttackFx : public Component {
public:
	static void Describe(Description<BossAttackFx> &d);

	// Light up. The call is made when the light is full: that is the moment of the attack.
	void Play(std::function<void()> onAppeared);
	// Let a lasting light go out after the delay.
	void Stop(float delay);
	// Dark at once; a call that was still to come is not made.
	void Reset();

	bool isPlaying() const { return _isPlaying; }

protected:
	void Created() override { Show(false); }

private:
	void Show(bool show);
	void FadeOut(Sequence &sequence);

	Ref<SpriteRenderer> bg;
	// Seconds. Without a time to hold it lasts until it is stopped.
	float fadeIn = .5f, hold = 0.f, fadeOut = .5f;

	bool _isPlaying = false;
	Sequence light;
};
