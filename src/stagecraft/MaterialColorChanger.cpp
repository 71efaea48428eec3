/*
 * Blends each listed material between its two colours by one shared ratio. Templates supply the
 * list as text, which Parse splits, and the timed Change calls the immediate one at each step.
 */
#include "stagecraft/MaterialColorChanger.h"

#include <algorithm>

#include "engine/scene/Object.h"

bool ColorChangerMaterial::Parse(std::string_view text, ColorChangerMaterial &value)
{
	// In "0:#ff0000:#00ff00" the colons are at 1 and 9, which gives "0", "#ff0000" and "#00ff00".
	// If a later part can't be read, the earlier ones have already been written to value.
	const size_t first = text.find(':');
	const size_t second = text.find(':', first + 1);
	if(first == text.npos || second == text.npos)
		return false;
	const auto part = [text](size_t begin, size_t end) {
		return FieldText(std::string(text.substr(begin, end - begin)), nullptr);
	};
	return part(0, first).Read(value.index) && part(first + 1, second).Read(value.from) &&
		   part(second + 1, text.size()).Read(value.to);
}

void MaterialColorChanger::Describe(Description<MaterialColorChanger> &d)
{
	d.Field("materials", &MaterialColorChanger::materials);
	// The template arguments pick the overload with one parameter.
	d.Method<MaterialColorChanger, float>("Change", &MaterialColorChanger::Change);
}

void MaterialColorChanger::Created()
{
	renderer = Owner().Get<Renderer>();
	Change(0.f);
}

void MaterialColorChanger::Change(float newRatio)
{
	// Kept even without a renderer and before clamping, so Ratio and the start of a timed change
	// see the number that was asked for.
	ratio = newRatio;
	if(!renderer)
		return;
	for(const ColorChangerMaterial &material : materials)
		renderer->OwnMaterial(material.index).color =
			material.from + std::clamp(ratio, 0.f, 1.f) * (material.to - material.from);
}

void MaterialColorChanger::Change(float newRatio, float time)
{
	const float start = ratio;
	change.Stop();
	change = Sequence(this).Run(time, [this, start, newRatio](float t) { Change(start + t * (newRatio - start)); });
}
