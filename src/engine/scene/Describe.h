#pragma once

#include <algorithm>
#include <any>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/FieldText.h"

// What a component class offers by name: fields that templates fill, and methods that buttons, clips and popups call.
struct ComponentType {
	struct Field {
		std::string name;
		// Give the field the value that the text stands for. False when the text is none.
		std::function<bool(Component &, const FieldText &)> read;
		// Whether a field that refers to another node refers to none yet; no function for other fields. Without a text,
		// the node whose id is the field's name is meant.
		std::function<bool(Component &)> isEmpty = nullptr;
		// It may stay so.
		bool isOptional = false;
		// The value itself where clips can animate it, else none.
		std::function<float *(Component &)> number = nullptr;
		std::function<Color *(Component &)> color = nullptr;
	};
	struct Method {
		std::string name;
		std::function<void(Component &, const std::any &)> call;
	};

	std::string name;
	std::function<std::unique_ptr<Component>()> make;
	std::vector<Field> fields;
	std::vector<Method> methods;

	const Field *FindField(std::string_view name) const;
	const Method *FindMethod(std::string_view name) const;

	// The registered type of that name, or of that component, or none.
	static const ComponentType *Find(std::string_view name);
	static const ComponentType *Of(const Component &component);
	// What to call the component in a message.
	static std::string NameOf(const Component &component);
};

// Fills in a component's type. A class writes its table once:
//
//	void Remover::Describe(Description<Remover> &d)
//	{
//		d.Field("model", &Remover::model);
//		d.Method("OnRendererBecameVisible", &Remover::OnRendererBecameVisible);
//	}
//
// A derived class first calls its base's Describe with d.Base<Base>(), whose names it then has too.
template<class T>
class Description {
public:
	explicit Description(ComponentType &type) : type(type) {}

	template<class Owner, class Value>
	Description &Field(std::string name, Value Owner::*field)
	{
		ComponentType::Field &added = Add(std::move(name), [field](Component &component, const FieldText &text) {
			return text.Read(static_cast<T &>(component).*field);
		});
		if constexpr(IS_REF<Value>)
			added.isEmpty = [field](Component &component) { return !(static_cast<T &>(component).*field); };
		if constexpr(std::is_same_v<Value, float>)
			added.number = [field](Component &component) { return &(static_cast<T &>(component).*field); };
		if constexpr(std::is_same_v<Value, Color>)
			added.color = [field](Component &component) { return &(static_cast<T &>(component).*field); };
		return *this;
	}
	// A reference that means none where a template has no such node. All others must be there.
	template<class Owner, class Target>
	Description &Optional(std::string name, Ref<Target> Owner::*field)
	{
		Field(std::move(name), field);
		type.fields.front().isOptional = true;
		return *this;
	}
	// A field whose values have names, in the order of their numbers: d.Choice("align", &Label::align, {"Left",
	// "Center", "Right"}).
	template<class Owner, class Value>
	Description &Choice(std::string name, Value Owner::*field, std::vector<std::string> values)
	{
		Add(std::move(name), [field, values = std::move(values)](Component &component, const FieldText &text) {
			const auto found = std::find(values.begin(), values.end(), text.Text());
			if(found != values.end())
				static_cast<T &>(component).*field = Value(found - values.begin());
			return found != values.end();
		});
		return *this;
	}
	// A value that a method sets. A method that answers false did not know the value.
	template<class Owner, class Result, class Argument>
	Description &Field(std::string name, Result (Owner::*setter)(Argument))
	{
		Add(std::move(name), [setter](Component &component, const FieldText &text) {
			std::decay_t<Argument> value{};
			if(!text.Read(value))
				return false;
			if constexpr(std::is_same_v<Result, bool>)
				return (static_cast<T &>(component).*setter)(std::move(value));
			(static_cast<T &>(component).*setter)(std::move(value));
			return true;
		});
		return *this;
	}
	// A method without parameters, or with one that the caller's argument must match.
	template<class Owner>
	Description &Method(std::string name, void (Owner::*method)())
	{
		Put({std::move(name),
			[method](Component &component, const std::any &) { (static_cast<T &>(component).*method)(); }});
		return *this;
	}
	template<class Owner, class Argument>
	Description &Method(std::string name, void (Owner::*method)(Argument))
	{
		Put({std::move(name), [method](Component &component, const std::any &argument) {
				 // Texts may come as literals.
				 if constexpr(std::is_same_v<std::decay_t<Argument>, std::string>)
					 if(const auto *literal = std::any_cast<const char *>(&argument))
						 return (static_cast<T &>(component).*method)(*literal);
				 (static_cast<T &>(component).*method)(std::any_cast<std::decay_t<Argument>>(argument));
			 }});
		return *this;
	}
	template<class Parent>
	Description &Base()
	{
		Description<Parent> base(type);
		Parent::Describe(base);
		return *this;
	}

private:
	template<class>
	friend class Description;

	// The newest field of a name counts, so that a class can read a field of its base in its own way.
	ComponentType::Field &Add(std::string name, std::function<bool(Component &, const FieldText &)> read)
	{
		type.fields.insert(type.fields.begin(), {std::move(name), std::move(read)});
		return type.fields.front();
	}
	// The same goes for methods.
	void Put(ComponentType::Method method) { type.methods.insert(type.methods.begin(), std::move(method)); }

	ComponentType &type;
};

ComponentType &AddComponentType(std::string name, const std::type_info &type);

// Make a component class known under its name. Each folder lists its classes in one function, which start-up calls.
template<class T>
void RegisterComponent(std::string name)
{
	ComponentType &type = AddComponentType(std::move(name), typeid(T));
	type.make = [] { return std::make_unique<T>(); };
	if constexpr(requires(Description<T> & d) { T::Describe(d); }) {
		Description<T> description(type);
		T::Describe(description);
	}
}
