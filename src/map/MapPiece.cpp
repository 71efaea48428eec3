/*
 * Builds a stretch's lamps from a flat list of numbers and turns it from day to night and back:
 * the particles of its two parts swap, and its lamps fade in or out.
 */
#include "map/MapPiece.h"

#include "engine/scene/Template.h"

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
	d.Field("lamps", &MapPiece::lamps);
	d.Field("lampColor", &MapPiece::lampColor);
	d.Optional("daylight", &MapPiece::daylight);
	d.Optional("darkness", &MapPiece::darkness);
}

void MapPiece::Created()
{
	// An incomplete last group is left out: 7 numbers give 2 lamps.
	for(size_t i = 0; i + 2 < lamps.size(); i += 3) {
		Object &lamp = *Template::Instantiate("Map Lamp", &Owner());
		lamp.SetPosition({lamps[i], lamps[i + 1], 0.f});
		lamp.SetScale(lamps[i + 2]);
		Color &color = lamp.Get<SpriteRenderer>()->color;
		// Takes the tint alone; alpha is MapLight's to set.
		color = Color(vec3(lampColor), color.a);
	}
}

void MapPiece::RemoveLamps(float from, float to)
{
	// Both bounds are exclusive, so a lamp exactly at from or to stays.
	for(MapLight *lamp : Owner().GetAllBelow<MapLight>())
		if(const float height = lamp->Owner().Position().y; height > from && height < to)
			lamp->Owner().Destroy();
}

void MapPiece::SetDarknessMode(bool enabled, bool withAnimation, float delay)
{
	if(daylight)
		Switch(*daylight, !enabled, withAnimation);
	if(darkness)
		Switch(*darkness, enabled, withAnimation);
	for(MapLight *light : Owner().GetAllBelow<MapLight>())
		if(enabled)
			light->Show(withAnimation, delay);
		else
			light->Hide(withAnimation, delay);
}
