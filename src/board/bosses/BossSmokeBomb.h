#pragma once

#include <functional>

#include "board/bosses/BossArena.h"
#include "core/GameTypes.h"
#include "engine/render/ParticleEmitter.h"
#include "stagecraft/GameSoundPlayer.h"

// The cloud that a smoke bomb leaves on the board. It hangs there for a while, but not in the air: when the board below
// it is cut away, it thins out. The dragon's breath blows it off.
class BossSmokeBomb : public Component {
public:
	static void Describe(Description<BossSmokeBomb> &d);

	void Init(BossArena &arena, float seconds, float scale, std::function<void()> onAnimationFinish);
	void Dissipate(Direction wind);

protected:
	void Enabled() override;
	void Update() override;

private:
	void ThinOut();
	void Drift(float delta);

	Ref<ParticleEmitter> smoke;
	Ref<GameSoundPlayer> hum;

	Ref<BossArena> arena;
	std::function<void()> onAnimationFinish;
	float duration = 0.f; // seconds left
	float shapeCheckTime = 0.f;
	// What the wind does to the smoke, units a second squared; 0 in calm air.
	float push = 0.f;
};
