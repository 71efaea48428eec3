#include "engine/scene/Component.h"

#include "engine/scene/Lifecycle.h"

Component::~Component() = default;

void Component::SetEnabled(bool value)
{
	enabled = value;
	if(enabled)
		Lifecycle::Wake(*this);
	else
		Lifecycle::Sleep(*this);
}

void Component::Remove()
{
	Lifecycle::Doom(*this);
}

void Component::Destroy()
{
	owner->Destroy();
}
