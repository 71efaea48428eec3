#pragma once

#include <functional>
#include <optional>

#include "board/bosses/BossArena.h"
#include "core/GameTypes.h"
#include "engine/scene/Component.h"

template<class T>
class Description;

// A smoke bomb on its way from a boss to the board. Where it lands, it bursts into a cloud.
class BossSmokeAttack : public Component {
public:
	static void Describe(Description<BossSmokeAttack> &d);

	// Leave the hand when it has swung forward, and fly to that place on the board. The cloud hangs there for so many
	// seconds, and the call is made when it is gone.
	void Init(BossArena &arena, Object &hand, vec3 to, float duration, float scale, std::function<void()> onCloudGone);

protected:
	void Enabled() override;

private:
	void Fly(vec3 from, vec3 to, float duration, float scale);
	void Land(vec3 place, float duration, float scale);

	// What is seen of the bomb, and the smoke that it trails.
	Ref<Object> bomb;

	Ref<BossArena> arena;
	std::function<void()> onCloudGone;
	// Blows the cloud away at once: the dragon's breath has come meanwhile, or the stage is won.
	std::optional<Direction> wind;
};
