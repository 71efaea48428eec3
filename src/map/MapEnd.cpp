/*
 * Gives each cloud picture below it two endless movements, a swelling and a sideways drift, with
 * random sizes and times so that the clouds don't move in step.
 */
#include "map/MapEnd.h"

#include "engine/base/Random.h"
#include "engine/render/SpriteRenderer.h"

void MapEnd::Created()
{
	for(SpriteRenderer *sprite : Owner().GetAllBelow<SpriteRenderer>()) {
		Object &cloud = sprite->Owner();
		Sequence(this)
			.To(ScaleOf(cloud), cloud.Scale() * Random::Range(1.f, 1.15f), Random::Range(2.f, 4.f))
			.Ease(Ease::InOutSine)
			.Loop(-1, Sequence::Repeat::BackAndForth);
		Sequence(this)
			.To(XOf(cloud), cloud.Position().x + Random::Range(-.15f, .15f), Random::Range(3.f, 5.f))
			.Ease(Ease::InOutSine)
			.Loop(-1, Sequence::Repeat::BackAndForth);
	}
}
