/*
 * Switches a piece of land between day and night; either of its two parts may be missing.
 */
#include "meta/map/MapPiece.h"

namespace {

void Switch(Object &part, bool on, bool withAnimation)
{
	for(ParticleEmitter *emitter : part.GetAllBelow<ParticleEmitter>())
		if(on)
			emitter->Play();
		else
			emitter->Stop(!withAnimation);
}

}

void MapPiece::Describe(Description<MapPiece> &d)
{
	d.Field("daylight", &MapPiece::daylight);
	d.Field("darkness", &MapPiece::darkness);
}

void MapPiece::SetDarknessMode(bool enabled, bool withAnimation, float delay)
{
	// The day part gets the opposite of enabled, so one part starts as the other stops. The delay
	// holds for the lamps alone, as the particles switch at once.
	if(daylight)
		Switch(*daylight, !enabled, withAnimation);
	if(!darkness)
		return;
	Switch(*darkness, enabled, withAnimation);
	for(MapLight *light : darkness->GetAllBelow<MapLight>())
		if(enabled)
			light->Show(withAnimation, delay);
		else
			light->Hide(withAnimation, delay);
}
