/*
 * Holds the register of component types, found by name or by C++ class. AddComponentType enters a
 * type in both maps and returns it to be filled in; lookups give a null pointer for what isn't
 * there.
 */
#include "engine/scene/Describe.h"

#include <cxxabi.h>
#include <map>
#include <typeindex>

namespace {

std::map<std::string, ComponentType, std::less<>> &Types()
{
	// Made at the first call, so types can register while other globals are still being set up.
	static std::map<std::string, ComponentType, std::less<>> types;
	return types;
}

std::map<std::type_index, const ComponentType *> &TypesByClass()
{
	static std::map<std::type_index, const ComponentType *> types;
	return types;
}

template<class Item>
const Item *FindNamed(const std::vector<Item> &items, std::string_view name)
{
	const auto found = std::find_if(items.begin(), items.end(), [name](const Item &item) { return item.name == name; });
	return found == items.end() ? nullptr : &*found;
}

}

const ComponentType::Field *ComponentType::FindField(std::string_view name) const
{
	return FindNamed(fields, name);
}

const ComponentType::Method *ComponentType::FindMethod(std::string_view name) const
{
	return FindNamed(methods, name);
}

const ComponentType *ComponentType::Find(std::string_view name)
{
	const auto found = Types().find(name);
	return found == Types().end() ? nullptr : &found->second;
}

const ComponentType *ComponentType::Of(const Component &component)
{
	// Looks up the object's actual class; a class derived from a registered one is not found
	// through its base.
	const auto found = TypesByClass().find(typeid(component));
	return found == TypesByClass().end() ? nullptr : found->second;
}

std::string ComponentType::NameOf(const Component &component)
{
	if(const ComponentType *type = Of(component))
		return type->name;
	int status = 0;
	// The demangled name is allocated with malloc, hence std::free.
	const std::unique_ptr<char, void (*)(void *)> name(
		abi::__cxa_demangle(typeid(component).name(), nullptr, nullptr, &status), std::free);
	return name ? name.get() : typeid(component).name();
}

ComponentType &AddComponentType(std::string name, const std::type_info &type)
{
	// Map entries don't move when others are added, so the pointer kept by class stays valid.
	ComponentType &added = Types()[name];
	added = {};
	added.name = std::move(name);
	TypesByClass()[type] = &added;
	return added;
}
