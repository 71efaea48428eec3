/*
 * Throws a bomb at a random place near the middle of the board and counts clouds, so that several
 * overlapping ones lead to a single call at the end.
 */
#include "board/bosses/BossSmokeCoreAction.h"

#include "board/bosses/BossSmokeAttack.h"
#include "core/EventManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "shape/BoundaryShape.h"

namespace {

// Somewhere in the middle of the board, and on it unless it is an odd one.
vec3 GetBestSmokePosition(const BoundaryShape &board)
{
	const Bounds bounds = board.WorldBounds();
	const vec2 center = bounds.Center(), size = bounds.Size();
	// A share of .5 covers the middle half of the bounds: on a board 4 units wide, x lies at most
	// 1 unit from the centre.
	const auto pick = [&](float share) {
		const float x = Random::Range(-.5f, .5f), y = Random::Range(-.5f, .5f);
		return center + vec2(x, y) * size * share;
	};
	vec2 place = pick(.5f);
	for(int tries = 1; tries < 10 && !board.Outline().PointIsInside(place); ++tries)
		place = pick(.5f);
	if(!board.Outline().PointIsInside(place))
		place = pick(.1f);
	return vec3(place, board.FrontZ() - .2f);
}

}

void BossSmokeCoreAction::ThrowSmoke(
	BossArena &arena, Component &thrower, Object &hand, std::function<void()> onCloudsGone)
{
	Object *bomb = arena.hasBoard() ? Template::Instantiate("Boss Smoke Bomb") : nullptr;
	// With no bomb there is no cloud to wait for, so the caller is answered at once and does not
	// stay blocked.
	if(!bomb)
		return onCloudsGone();
	++smokeCount;
	const auto onCloudGone = [this, thrower = Ref<Component>(thrower), onCloudsGone] {
		// The thrower is tested first because this action is a member of the boss who throws, and
		// its count may be touched only while he exists.
		if(!thrower || --smokeCount > 0)
			return;
		onCloudsGone();
		EventManager::BossSmokeEnd();
	};
	bomb->Get<BossSmokeAttack>()->Init(
		arena, hand, GetBestSmokePosition(arena.boundaryShape()), smokeDuration, smokeScale, onCloudGone);
	EventManager::BossSmokeStart();
}
