/*
 * Turns the visibility callbacks of its own object into methods called by name on the target, so
 * that a component elsewhere can follow a picture that isn't its own.
 */
#include "stagecraft/RendererHelper.h"

#include "engine/scene/Object.h"

void RendererHelper::Describe(Description<RendererHelper> &d)
{
	d.Field("targetGameObject", &RendererHelper::targetGameObject);
	d.Field("onBecameVisibleMethod", &RendererHelper::onBecameVisibleMethod);
	d.Field("onBecameInvisibleMethod", &RendererHelper::onBecameInvisibleMethod);
}

void RendererHelper::BecameVisible()
{
	// Without a target nothing is sent.
	if(targetGameObject)
		targetGameObject->Send(onBecameVisibleMethod);
}

void RendererHelper::BecameInvisible()
{
	if(targetGameObject)
		targetGameObject->Send(onBecameInvisibleMethod);
}
