/*
 * Lists the enabled lights in the order they came, the last being the key light; when it is
 * disabled, the one before takes over again.
 */
#include "engine/render/Light.h"

#include <vector>

namespace {

std::vector<Light *> lights;

}

void Light::Describe(Description<Light> &d)
{
	d.Field("color", &Light::color);
	d.Field("intensity", &Light::intensity);
	d.Field("ambient", &Light::ambient);
	d.Field("ambientBelow", &Light::ambientBelow);
}

Light *Light::Key()
{
	return lights.empty() ? nullptr : lights.back();
}

LightValues Light::KeyValues()
{
	LightValues values;
	const Light *key = Key();
	if(!key)
		return values;
	// Intensity scales only the direct colour, not the ambient ones.
	values.color = vec3(key->color) * key->intensity;
	values.ambientAbove = key->ambient;
	values.ambientBelow = key->ambientBelow;
	return values;
}

void Light::Enabled()
{
	lights.push_back(this);
}

void Light::Disabled()
{
	std::erase(lights, this);
}
