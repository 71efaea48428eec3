/*
 * Keeps the tree of objects, their places and their components. The setters store numbers relative
 * to the parent and mark the world matrices of the object and its descendants as outdated; ToWorld
 * rebuilds a matrix when it is next asked for. Whatever can start or end a life, such as adding,
 * moving, activating or destroying, is passed to Lifecycle, which runs the hooks. Gone objects and
 * components stay in the lists until they are freed, so the searches here skip them.
 */
#include "engine/scene/Object.h"

#include <cmath>
#include <deque>
#include <glm/gtx/matrix_decompose.hpp>

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Lifecycle.h"

namespace {

// An object squeezed to nothing has no inverse; what is placed in its space then keeps its numbers.
mat4 Inverse(const mat4 &toWorld)
{
	return glm::determinant(toWorld) != 0.f ? glm::inverse(toWorld) : mat4(1.f);
}

// An axis with a zero divisor keeps its number: (2, 3, 1) by (4, 0, 1) gives (0.5, 3, 1).
vec3 Divide(vec3 a, vec3 b)
{
	return {b.x != 0.f ? a.x / b.x : a.x, b.y != 0.f ? a.y / b.y : a.y, b.z != 0.f ? a.z / b.z : a.z};
}

Object *FindDirect(const Object &top, std::string_view path)
{
	const size_t slash = path.find('/');
	for(Object *child : top.Children())
		if(child->Name() == path.substr(0, slash)) {
			if(slash == std::string_view::npos)
				return child;
			// A child with the right name but without the rest of the path does not end the
			// search: the next sibling of that name is tried.
			if(Object *found = FindDirect(*child, path.substr(slash + 1)))
				return found;
		}
	return nullptr;
}

}

Object &Object::Create(std::string name, Object *parent)
{
	Object *object = new Object;
	object->name = std::move(name);
	Lifecycle::Adopt(*object, parent);
	return *object;
}

std::vector<Object *> Object::Children() const
{
	std::vector<Object *> present;
	present.reserve(children.size());
	for(Object *child : children)
		if(!child->IsGone())
			present.push_back(child);
	return present;
}

void Object::SetParent(Object *newParent, bool keepWorldPlace)
{
	if(newParent == parent || IsGone())
		return;
	// Contains is also true for the object itself. A loop in the tree would keep walks up the
	// parents from ending.
	if(newParent && Contains(*newParent)) {
		Log::Error("\"" + name + "\" cannot stand below itself");
		return;
	}
	// Read before the move, since these depend on the old parent.
	const vec3 oldPosition = WorldPosition();
	const quat oldRotation = WorldRotation();
	const vec3 oldScale = WorldScale();
	Lifecycle::Move(*this, newParent);
	Moved();
	if(keepWorldPlace) {
		SetWorldPosition(oldPosition);
		SetWorldRotation(oldRotation);
		// World scale 2 under a parent of world scale 4 becomes 0.5.
		SetScale(parent ? Divide(oldScale, parent->WorldScale()) : oldScale);
	}
}

bool Object::Contains(const Object &other) const
{
	for(const Object *object = &other; object; object = object->parent)
		if(object == this)
			return true;
	return false;
}

Object *Object::Find(std::string_view path) const
{
	// Goes level by level, trying the whole path from each object, so a match that starts nearer
	// to this one wins.
	std::deque<const Object *> open{this};
	for(; !open.empty(); open.pop_front()) {
		if(Object *found = FindDirect(*open.front(), path))
			return found;
		for(const Object *child : open.front()->Children())
			open.push_back(child);
	}
	return nullptr;
}

Object *Object::FindInScene(std::string_view name)
{
	std::deque<Object *> open(Lifecycle::Roots().begin(), Lifecycle::Roots().end());
	for(; !open.empty(); open.pop_front()) {
		// Skipping a gone object also skips all below it, as its children are never queued.
		if(open.front()->IsGone())
			continue;
		if(open.front()->name == name)
			return open.front();
		for(Object *child : open.front()->children)
			open.push_back(child);
	}
	return nullptr;
}

void Object::Moved()
{
	// What stands below an outdated place is outdated already.
	if(toWorldIsOld)
		return;
	toWorldIsOld = true;
	for(Object *child : children)
		child->Moved();
}

void Object::SetPosition(vec3 value)
{
	position = value;
	Moved();
}

void Object::SetRotation(quat value)
{
	rotation = value;
	Moved();
}

void Object::SetScale(vec3 value)
{
	scale = value;
	Moved();
}

float Object::Angle() const
{
	// Follows where the x axis points after the rotation and measures that in the xy plane, so the
	// result lies within -180..180: an angle set to 270 reads back as -90.
	const vec3 right = rotation * vec3(1.f, 0.f, 0.f);
	return glm::degrees(std::atan2(right.y, right.x));
}

void Object::SetAngle(float degrees)
{
	SetRotation(glm::angleAxis(glm::radians(degrees), vec3(0.f, 0.f, 1.f)));
}

vec3 Object::WorldPosition() const
{
	return vec3(ToWorld()[3]);
}

void Object::SetWorldPosition(vec3 value)
{
	SetPosition(parent ? parent->ToLocal(value) : value);
}

quat Object::WorldRotation() const
{
	// Taken from the rotations alone, not from the matrix, which also holds scale.
	return parent ? parent->WorldRotation() * rotation : rotation;
}

void Object::SetWorldRotation(quat value)
{
	// Undoes the parent's rotation first: 90 degrees wanted under a parent turned by 30 about the
	// same axis leaves 60 here.
	SetRotation(parent ? glm::inverse(parent->WorldRotation()) * value : value);
}

vec3 Object::WorldScale() const
{
	// Multiplies axis by axis and leaves out the rotations in between.
	return parent ? parent->WorldScale() * scale : scale;
}

const mat4 &Object::ToWorld() const
{
	// Rebuilding asks the parent first, so an up-to-date matrix implies up-to-date ones all the
	// way up. Moved relies on this when it stops at an object that is already outdated.
	if(toWorldIsOld) {
		toWorld = glm::mat4_cast(rotation);
		// Scaling the columns of the rotation means that a point is scaled first, then rotated,
		// then shifted by the fourth column.
		for(int axis = 0; axis < 3; ++axis)
			toWorld[axis] *= scale[axis];
		toWorld[3] = vec4(position, 1.f);
		if(parent)
			toWorld = parent->ToWorld() * toWorld;
		toWorldIsOld = false;
	}
	return toWorld;
}

vec3 Object::ToWorld(vec3 local) const
{
	return vec3(ToWorld() * vec4(local, 1.f));
}

vec3 Object::ToLocal(vec3 world) const
{
	return vec3(Inverse(ToWorld()) * vec4(world, 1.f));
}

bool Object::IsActiveInTree() const
{
	for(const Object *object = this; object; object = object->parent)
		if(!object->active || object->assembling)
			return false;
	// Checking this object is enough, because ending an object's life ends that of all below it.
	return !IsGone();
}

void Object::SetActive(bool value)
{
	if(active == value)
		return;
	// Must be set before Wake, which does nothing for an object that is not active in the tree.
	active = value;
	if(active)
		Lifecycle::Wake(*this);
	else
		Lifecycle::Sleep(*this);
}

void Object::SetLayerBelow(int value)
{
	layer = value;
	for(Object *child : children)
		child->SetLayerBelow(value);
}

Component &Object::Add(std::unique_ptr<Component> component)
{
	Component &added = *component;
	// The hooks run by Wake, and Wake itself, need the owner.
	added.owner = this;
	components.push_back(std::move(component));
	// A component added to a gone object is doomed at once, and Wake then passes it over. The
	// returned reference holds until Bury.
	if(IsGone())
		Lifecycle::Doom(added);
	Lifecycle::Wake(added);
	return added;
}

std::vector<Component *> Object::Components() const
{
	std::vector<Component *> present;
	for(const auto &component : components)
		if(!component->IsGone())
			present.push_back(component.get());
	return present;
}

bool Object::Send(std::string_view method, const std::any &argument)
{
	bool any = false;
	for(Component *component : Components()) {
		const ComponentType *type = ComponentType::Of(*component);
		const ComponentType::Method *found = type ? type->FindMethod(method) : nullptr;
		// An earlier call in this loop may have destroyed the component. It is still in memory,
		// but must not be called.
		if(!found || component->IsGone())
			continue;
		// Set before the call, so a method that throws still counts as found.
		any = true;
		try {
			found->call(*component, argument);
		} catch(const std::bad_any_cast &) {
			Log::Error(type->name + "." + found->name + " was called with an argument of another type");
		} catch(const std::exception &error) {
			Log::Error(type->name + "." + found->name + ": " + error.what());
		}
	}
	return any;
}

void Object::Persist()
{
	// Must come first, because a move clears the persistent flag. For an object already at the
	// root it does nothing.
	SetParent(nullptr);
	persistent = true;
}

void Object::Destroy()
{
	// Frees nothing yet, so an object may destroy itself from a hook of its own components.
	Lifecycle::Doom(*this);
}
