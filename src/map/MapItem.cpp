/*
 * Spreads one light color over an item's tinted pictures, and plays its idle clip at random
 * intervals.
 */
#include "map/MapItem.h"

#include "engine/base/Random.h"
#include "engine/scene/Animator.h"

void MapItem::Describe(Description<MapItem> &d)
{
	d.Base<Button>();
	d.Field("tinted", &MapItem::tinted);
}

void MapItem::SetColor(Color color)
{
	light = color;
	for(const Ref<Renderer> &renderer : tinted)
		renderer->color = color;
}

Routine MapItem::Idle(std::function<bool()> isAtRest)
{
	while(true) {
		const float pause = Random::Range(5.f, 10.f);
		co_await Wait::Seconds(pause);
		// Asked after the pause, so a busy item skips this turn.
		if(isAtRest())
			Owner().Get<Animator>()->Play("Idle");
	}
}
