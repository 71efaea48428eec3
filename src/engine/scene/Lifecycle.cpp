/*
 * Moves components through their life, with all shared state in one static record. Wake calls
 * Created once, enters the component in the live list and calls Enabled; StartNewcomers later
 * calls FirstFrame. Sleep takes it out again, and Doom only marks and queues what Bury then
 * finishes and frees. Sleep blanks an entry of the live list instead of erasing it, because
 * CallAll may be walking the list by index. Bury closes the gaps, so it must run outside CallAll.
 */
#include "engine/scene/Lifecycle.h"

#include <algorithm>
#include <exception>
#include <utility>

namespace {

struct {
	std::vector<Object *> roots;
	// A live component's place is its index in here; blanked entries are null until Bury.
	std::vector<Component *> live;
	std::vector<Ref<Component>> newcomers;
	std::vector<Object *> doomedObjects;
	std::vector<Component *> doomedComponents;
	int objects = 0;
} world;

}

void Lifecycle::Call(Component &component, Hook hook)
{
	try {
		(component.*hook)();
	} catch(const std::exception &error) {
		component.Report(error);
	}
}

std::vector<Object *> &Lifecycle::SiblingsOf(const Object &object)
{
	return object.parent ? object.parent->children : world.roots;
}

void Lifecycle::Adopt(Object &object, Object *parent)
{
	object.parent = parent;
	SiblingsOf(object).push_back(&object);
	++world.objects;
	if(parent) {
		object.layer = parent->layer;
		// Nothing below a gone object may be alive. It needs no entry among the doomed, since it
		// is freed with its parent.
		if(parent->IsGone())
			EndLife(object);
	}
}

void Lifecycle::Move(Object &object, Object *parent)
{
	// Must come before the parent changes, as SiblingsOf goes by the current parent.
	std::erase(SiblingsOf(object), &object);
	object.parent = parent;
	object.persistent = false;
	SiblingsOf(object).push_back(&object);
	if(parent && parent->IsGone())
		EndLife(object);
	if(object.IsActiveInTree())
		Wake(object);
	else
		Sleep(object);
}

// Lists parents before their children. With onlyActive, an inactive or assembling object hides
// everything below it. Gone components are listed too, so callers must check.
void Lifecycle::Collect(const Object &top, bool onlyActive, std::vector<Component *> &found)
{
	if(onlyActive && (!top.active || top.assembling))
		return;
	for(const auto &component : top.components)
		found.push_back(component.get());
	for(const Object *child : top.children)
		Collect(*child, onlyActive, found);
}

void Lifecycle::Wake(Object &top)
{
	if(!top.IsActiveInTree())
		return;
	std::vector<Component *> components;
	Collect(top, true, components);
	// All Created hooks run before the first Enabled hook of this walk. The state is checked again
	// for each component because earlier hooks may have changed it. A disabled component also gets
	// Created here, though not Enabled.
	for(Component *component : components)
		if(!component->created && component->Owner().IsActiveInTree() && !component->IsGone()) {
			component->created = true;
			Call(*component, &Component::Created);
		}
	for(Component *component : components)
		Wake(*component);
}

void Lifecycle::Wake(Component &component)
{
	if(component.live || !component.enabled || component.IsGone() || !component.Owner().IsActiveInTree())
		return;
	if(!component.created) {
		component.created = true;
		Call(component, &Component::Created);
		// The hook may have changed everything.
		return Wake(component);
	}
	// Set before the hook runs, so that a nested Wake finds the component live and does nothing.
	component.live = true;
	component.place = world.live.size();
	world.live.push_back(&component);
	// A component switched off and on before its first frame is queued twice; the started flag
	// then lets only one entry through.
	if(!component.started)
		world.newcomers.push_back(component);
	Call(component, &Component::Enabled);
}

void Lifecycle::Sleep(const Object &top)
{
	std::vector<Component *> components;
	Collect(top, false, components);
	for(Component *component : components)
		Sleep(*component);
}

void Lifecycle::Sleep(Component &component)
{
	if(!component.live)
		return;
	component.live = false;
	world.live[component.place] = nullptr;
	component.subscriptions.clear();
	Call(component, &Component::Disabled);
}

void Lifecycle::EndAssembly(Object &top)
{
	// If an object above is still being assembled, Wake does nothing here, and the end of that
	// outer assembly wakes this part too.
	top.assembling = false;
	Wake(top);
}

void Lifecycle::EndLife(Component &component)
{
	// Routines stop at once, while Disabled and Destroyed wait for Bury.
	component.life.reset();
	component.StopRoutines();
}

void Lifecycle::EndLife(Object &top)
{
	top.life.reset();
	// Going by index allows the lists to grow during the walk.
	for(size_t i = 0; i < top.components.size(); ++i)
		if(!top.components[i]->IsGone())
			EndLife(*top.components[i]);
	for(size_t i = 0; i < top.children.size(); ++i)
		if(!top.children[i]->IsGone())
			EndLife(*top.children[i]);
}

void Lifecycle::Doom(Object &object)
{
	if(object.IsGone())
		return;
	// Only the top is queued; Bury collects what stands below it.
	world.doomedObjects.push_back(&object);
	EndLife(object);
}

void Lifecycle::Doom(Component &component)
{
	if(component.IsGone())
		return;
	world.doomedComponents.push_back(&component);
	EndLife(component);
}

void Lifecycle::Bury()
{
	std::vector<Object *> objects;
	std::vector<Component *> components;
	// The last hooks may doom more, so this repeats until both queues stay empty.
	while(!world.doomedObjects.empty() || !world.doomedComponents.empty()) {
		std::vector<Component *> dying = std::exchange(world.doomedComponents, {});
		components.insert(components.end(), dying.begin(), dying.end());
		for(Object *object : std::exchange(world.doomedObjects, {})) {
			objects.push_back(object);
			Collect(*object, false, dying);
		}
		for(Component *component : dying)
			Sleep(*component);
		// Clearing created makes Destroyed run once even for a component listed both by itself and
		// through its object. One that never had Created gets no Destroyed either.
		for(Component *component : dying)
			if(std::exchange(component->created, false))
				Call(*component, &Component::Destroyed);
	}
	// Must come before the objects are freed, as it reaches into the owners.
	for(Component *component : components)
		std::erase_if(component->owner->components, [component](const auto &own) { return own.get() == component; });
	// An object that was destroyed before the one above it stands in both lists, and is freed with the upper one.
	std::erase_if(objects, [](const Object *object) { return object->parent && object->parent->IsGone(); });
	for(Object *object : objects) {
		std::erase(SiblingsOf(*object), object);
		Free(object);
	}
	// Places must follow the closed gaps, or Sleep would blank a wrong entry: of A, null, C, the
	// last moves from place 2 to 1.
	std::erase(world.live, nullptr);
	for(size_t i = 0; i < world.live.size(); ++i)
		world.live[i]->place = i;
}

void Lifecycle::Free(Object *top)
{
	for(Object *child : top->children)
		Free(child);
	delete top;
	--world.objects;
}

void Lifecycle::StartNewcomers()
{
	// The size is read anew each time, so what a FirstFrame hook enables is started in the same
	// run. The Ref is copied because the list may be reallocated meanwhile.
	for(size_t i = 0; i < world.newcomers.size(); ++i) {
		const Ref<Component> component = world.newcomers[i];
		// One that was disabled before its turn is dropped here, and Wake queues it again later.
		if(component && component->live && !component->started) {
			component->started = true;
			Call(*component, &Component::FirstFrame);
		}
	}
	world.newcomers.clear();
}

void Lifecycle::Settle()
{
	// Last hooks in Bury may enable new components, which then need their first frame.
	do {
		StartNewcomers();
		Bury();
	} while(!world.newcomers.empty());
}

void Lifecycle::CallAll(Hook hook)
{
	// Components enabled during the call lie beyond count and wait for the next one.
	const size_t count = world.live.size();
	for(size_t i = 0; i < count; ++i)
		if(Component *component = world.live[i]; component && component->started && !component->IsGone())
			Call(*component, hook);
}

const std::vector<Component *> &Lifecycle::Live()
{
	return world.live;
}

std::vector<Object *> &Lifecycle::Roots()
{
	return world.roots;
}

int Lifecycle::CountObjects()
{
	// Includes gone objects that Bury has not freed yet.
	return world.objects;
}
