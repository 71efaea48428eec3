/*
 * Adds to a star a trail particle whenever more than .015 seconds have gathered, at most one an
 * update.
 */
#include "board/GhostStar.h"

namespace {

constexpr float TRACE_INTERVAL = .015f;

}

void GhostStar::Describe(Description<GhostStar> &d)
{
	d.Base<Star>();
	d.Field("trail", &GhostStar::trail);
}

void GhostStar::UpdateLogic(float delta)
{
	Star::UpdateLogic(delta);
	timeSinceTrace += delta;
	if(timeSinceTrace <= TRACE_INTERVAL)
		return;
	timeSinceTrace = 0.f;
	trail->Emit(1);
}
