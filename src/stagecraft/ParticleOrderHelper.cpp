/*
 * Copies the order from the template to the owner's renderer once, at creation; without a renderer
 * nothing happens.
 */
#include "stagecraft/ParticleOrderHelper.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Object.h"

void ParticleOrderHelper::Describe(Description<ParticleOrderHelper> &d)
{
	d.Field("orderInLayer", &ParticleOrderHelper::orderInLayer);
}

void ParticleOrderHelper::Created()
{
	if(Renderer *renderer = Owner().Get<Renderer>())
		renderer->order = orderInLayer;
}
