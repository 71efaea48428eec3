#pragma once

#include <vector>

#include "engine/scene/Object.h"

// Brings objects and components to life, keeps the list of those that live, and buries them: the one place that calls
// their hooks. Hooks may create, destroy, enable and move anything at any time. So every walk works on a list of its
// own, and memory is freed in Bury alone.
class Lifecycle {
public:
	using Hook = void (Component::*)();

	// A hook of a component. What it throws is logged, and the game goes on.
	static void Call(Component &component, Hook hook);

	// Put a new object into the tree, or one that lives under another parent (none: the root).
	static void Adopt(Object &object, Object *parent);
	static void Move(Object &object, Object *parent);

	// Call the created- and enabled-hooks that are due at and below an object, or at one component.
	static void Wake(Object &top);
	static void Wake(Component &component);
	// Call the disabled-hooks of all live components at and below an object, or of one component.
	static void Sleep(const Object &top);
	static void Sleep(Component &component);

	// While an object is being assembled, nothing at or below it is woken.
	static void BeginAssembly(Object &top) { top.assembling = true; }
	static void EndAssembly(Object &top);

	// From now on the object, with all below it, or the component counts as gone.
	static void Doom(Object &object);
	static void Doom(Component &component);
	// Call the last hooks of all that is gone, and free it.
	static void Bury();

	// Call the first-frame hooks that are due, also of what they create.
	static void StartNewcomers();
	// Start what is new and bury what is gone until neither is left.
	static void Settle();
	// Call a hook of every component that lived when the call began.
	static void CallAll(Hook hook);
	// Components in the order in which they were enabled, with none for those that no longer live.
	static const std::vector<Component *> &Live();

	// Objects without a parent.
	static std::vector<Object *> &Roots();
	static int CountObjects();

private:
	static std::vector<Object *> &SiblingsOf(const Object &object);
	static void Collect(const Object &top, bool onlyActive, std::vector<Component *> &found);
	static void EndLife(Object &top);
	static void EndLife(Component &component);
	static void Free(Object *top);
};
