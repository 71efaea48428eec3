/*
 * Makes the drawing components known by name, so that templates can use them. Register ties each
 * component's class to its name and then an element to that name.
 */
#include "engine/render/Elements.h"

#include "engine/render/Camera.h"
#include "engine/render/ClipBox.h"
#include "engine/render/Label.h"
#include "engine/render/Light.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/Template.h"

namespace {

template<class T>
void Register(const std::string &component, const std::string &element)
{
	RegisterComponent<T>(component);
	Template::RegisterElement(element, component);
}

}

void RegisterRendering()
{
	Register<SpriteRenderer>("SpriteRenderer", "sprite");
	Register<Label>("Label", "label");
	Register<Camera>("Camera", "camera");
	Register<Light>("Light", "light");
	Register<MeshRenderer>("MeshRenderer", "mesh");
	Register<ParticleEmitter>("ParticleEmitter", "particles");
	Register<LineRenderer>("LineRenderer", "line");
	Register<TrailRenderer>("TrailRenderer", "trail");
	// A clip box gets no element of its own and is known by its component name alone.
	RegisterComponent<ClipBox>("ClipBox");
}
