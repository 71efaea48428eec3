/*
 * Strings eight links behind a head and lets it breathe fire in short bursts. Init starts the head
 * and adds the links in order; UpdateLogic moves the chain and then switches the breath by a
 * timer.
 */
#include "board/Dragon.h"

#include "engine/base/Random.h"
#include "shape/BoundaryShape.h"

namespace {

// The links behind the head: how large each is, and how far behind the one before.
struct Link {
	const char *name;
	float scale;
	float leash;
};
// Ordered from neck to tail, as Init adds them. The leashes add up to 2.55.
constexpr Link LINKS[] = {{"Dragon Body", 1.1f, .45f}, {"Dragon Body", 1.f, .38f}, {"Dragon Body", .9f, .34f},
	{"Dragon Body", .8f, .325f}, {"Dragon Body", .725f, .285f}, {"Dragon Body", .65f, .25f}, {"Dragon Body", .6f, .22f},
	{"Dragon Tail", .6f, .3f}};

}

void Dragon::Describe(Description<Dragon> &d)
{
	d.Base<BaseChainStar>();
	d.Field("breath", &Dragon::breath);
}

void Dragon::Init(BoardKeeper *keeper, BoundaryShape &board, const LevelDragonData &data)
{
	LevelObjectData start = data;
	start.unbinded = true;
	Star::Init(keeper, board, start, data.angle);
	if(!hasPath())
		_rotationAngle = data.angle;
	for(const Link &link : LINKS)
		AddLink(link.name, link.scale, link.leash);
	nextBreath = Random::Range(3.f, 5.f);
}

void Dragon::UpdateLogic(float delta)
{
	BaseChainStar::UpdateLogic(delta);
	// One timer serves both states: pauses of 3 to 5 s, breaths of .15 to .25 s.
	if((nextBreath -= delta) > 0.f)
		return;
	isBreathing = !isBreathing;
	if(isBreathing)
		breath->Play();
	else
		breath->Stop();
	nextBreath = isBreathing ? Random::Range(.15f, .25f) : Random::Range(3.f, 5.f);
}
