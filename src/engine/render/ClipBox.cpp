/*
 * Keeps a list of the enabled clip boxes and gives the flat rectangle around each one's object as
 * bounds in the world.
 */
#include "engine/render/ClipBox.h"

#include <algorithm>

#include "engine/scene/Object.h"

namespace {

std::vector<const ClipBox *> boxes;

}

void ClipBox::Describe(Description<ClipBox> &d)
{
	d.Field("size", &ClipBox::size);
}

Bounds ClipBox::WorldBounds() const
{
	return Transform({vec3(size * -.5f, 0.f), vec3(size * .5f, 0.f)}, Owner().ToWorld());
}

const std::vector<const ClipBox *> &ClipBox::All()
{
	return boxes;
}

void ClipBox::Enabled()
{
	boxes.push_back(this);
}

void ClipBox::Disabled()
{
	std::erase(boxes, this);
}
