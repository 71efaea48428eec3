#pragma once

#include <any>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

// A thing in the scene: a place in the tree with a name, and the components that make it look and act. Its place
// is relative to its parent. Objects belong to the world, which frees them at the end of the frame in which they
// were destroyed; they count as gone at once.
class Object final : public Mortal {
public:
	// A new object under parent, or at the root of the running scene.
	static Object &Create(std::string name, Object *parent = nullptr);

	const std::string &Name() const { return name; }
	void SetName(std::string newName) { name = std::move(newName); }

	Object *Parent() const { return parent; }
	// The children as they are now, without those that are gone. The list is the caller's own: it stays good while he
	// moves or destroys them.
	std::vector<Object *> Children() const;
	// Move under another parent (none: the root), staying where it is on the screen or keeping its relative place.
	void SetParent(Object *newParent, bool keepWorldPlace = true);
	// The nearest descendant reached by a path of names such as "popupContainer/title", or none.
	Object *Find(std::string_view path) const;
	// The first object of the scene with that name, active or not, or none.
	static Object *FindInScene(std::string_view name);

	vec3 Position() const { return position; }
	void SetPosition(vec3 value);
	quat Rotation() const { return rotation; }
	void SetRotation(quat value);
	vec3 Scale() const { return scale; }
	void SetScale(vec3 value);
	void SetScale(float value) { SetScale(vec3(value)); }
	// The turn about z in degrees, counter-clockwise.
	float Angle() const;
	void SetAngle(float degrees);

	vec3 WorldPosition() const;
	void SetWorldPosition(vec3 value);
	quat WorldRotation() const;
	void SetWorldRotation(quat value);
	vec3 WorldScale() const;
	const mat4 &ToWorld() const;
	vec3 ToWorld(vec3 local) const;
	vec3 ToLocal(vec3 world) const;

	// An inactive object and all below it are neither drawn nor updated; its components are disabled. An object
	// that starts inactive gets its created-hooks when it is first activated.
	bool IsActive() const { return active; }
	bool IsActiveInTree() const;
	void SetActive(bool value);

	// Cameras draw, and touches find, the objects of the layers in their mask. 0..31; children do not follow.
	int Layer() const { return layer; }
	void SetLayer(int value) { layer = value; }
	void SetLayerBelow(int value);

	// Add a component. Its created- and enabled-hooks have run when this returns (if the object is active).
	template<class T>
	T &Add();
	Component &Add(std::unique_ptr<Component> component);
	// The first component of the type (or derived from it), or none.
	template<class T>
	T *Get() const;
	template<class T>
	T *GetBelow() const;
	template<class T>
	std::vector<T *> GetAllBelow() const;
	template<class T>
	T *GetAbove() const;
	std::vector<Component *> Components() const;
	bool HasManyComponents() const { return components.size() > 1; }

	// Call the method of that name on each component that has one. Whether any had.
	bool Send(std::string_view method, const std::any &argument = {});

	// Keep this object, and all below it, over scene changes. It moves to the root.
	void Persist();
	bool IsPersistent() const { return persistent; }
	void Destroy();

private:
	friend class Lifecycle;
	Object() = default;
	~Object() override = default;

	std::string name;
	Object *parent = nullptr;
	std::vector<Object *> children;
	std::vector<std::unique_ptr<Component>> components;
	vec3 position{0.f};
	quat rotation{1.f, 0.f, 0.f, 0.f};
	vec3 scale{1.f};
	mutable mat4 toWorld{1.f};
	mutable bool toWorldIsOld = true;
	bool active = true;
	bool assembling = false; // its hooks wait until all parts are in place
	bool persistent = false;
	int layer = 0;

	void Moved();
	bool Contains(const Object &other) const;
};

template<class T>
T &Object::Add()
{
	return static_cast<T &>(Add(std::make_unique<T>()));
}

template<class T>
T *Object::Get() const
{
	for(const auto &component : components)
		if(!component->IsGone())
			if(T *found = dynamic_cast<T *>(component.get()))
				return found;
	return nullptr;
}

template<class T>
T *Object::GetBelow() const
{
	if(T *found = Get<T>())
		return found;
	for(Object *child : children)
		if(T *found = child->GetBelow<T>())
			return found;
	return nullptr;
}

template<class T>
std::vector<T *> Object::GetAllBelow() const
{
	std::vector<T *> found;
	for(const auto &component : components)
		if(!component->IsGone())
			if(T *match = dynamic_cast<T *>(component.get()))
				found.push_back(match);
	for(Object *child : children)
		for(T *match : child->GetAllBelow<T>())
			found.push_back(match);
	return found;
}

template<class T>
T *Object::GetAbove() const
{
	for(const Object *object = this; object; object = object->parent)
		if(T *found = object->Get<T>())
			return found;
	return nullptr;
}
