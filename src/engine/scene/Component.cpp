/*
 * Hands a component's switching and removal to Lifecycle, its object's destruction to the owner,
 * and errors to the log.
 */
#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Lifecycle.h"

Component::~Component() = default;

void Component::SetEnabled(bool value)
{
	// Wake and Sleep run with the new value in place.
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

void Component::Report(const std::exception &error) const
{
	Log::Error(ComponentType::NameOf(*this) + " of \"" + owner->Name() + "\": " + error.what());
}
