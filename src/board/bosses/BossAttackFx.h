#pragma once

#include <functional>
#include <vector>

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// The light of a boss's attack: the pictures below it, which colour all that lies behind the board, fade in and out
// together.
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
	void Created() override;

private:
	void Show(bool show);
	// 0..1 of the full light.
	void SetLight(float share);
	void FadeOut(Sequence &sequence);

	// With their own opacity.
	std::vector<std::pair<Ref<SpriteRenderer>, float>> pictures;
	// Seconds. Without a time to hold it lasts until it is stopped.
	float fadeIn = .5f, hold = 0.f, fadeOut = .5f;

	bool _isPlaying = false;
	Sequence fading;
};
