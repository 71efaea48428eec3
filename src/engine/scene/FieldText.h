#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/NamedEnum.h"
#include "engine/base/Vectors.h"
#include "engine/scene/Object.h"

// The text that a template gives for a field, with the nodes that it may name. Lists are comma-separated.
// A class with a static Parse(std::string_view, T &) can be a field too.
class FieldText {
public:
	FieldText(std::string text, std::function<Object *(std::string_view id)> node)
		: text(std::move(text)), node(std::move(node))
	{
	}

	const std::string &Text() const { return text; }

	// Each gives false, and leaves the value alone, when the text does not stand for one.
	bool Read(bool &value) const;
	bool Read(int &value) const;
	bool Read(float &value) const;
	bool Read(std::string &value) const;
	bool Read(vec2 &value) const;
	bool Read(vec3 &value) const;
	// "#rrggbb", "#rrggbbaa" or "r,g,b,a" in 0..1.
	bool Read(Color &value) const;
	bool Read(Ref<Object> &value) const;

	// Enumerations made with NAMED_ENUM go by their names, others by number.
	template<class T>
	requires std::is_enum_v<T>
	bool Read(T &value) const
	{
		if constexpr(requires { DeclarationOf(T()); }) {
			const std::optional<T> named = ParseEnum<T>(text);
			value = named.value_or(value);
			return named.has_value();
		}
		int number = 0;
		if(!Read(number))
			return false;
		value = T(number);
		return true;
	}
	// The component of that type on the named node.
	template<class T>
	bool Read(Ref<T> &value) const
	{
		Ref<Object> object;
		if(!Read(object))
			return false;
		value = object->template Get<T>();
		return bool(value);
	}
	template<class T>
	requires requires(std::string_view text, T &value)
	{
		{
			T::Parse(text, value)
			} -> std::same_as<bool>;
	}
	bool Read(T &value) const { return T::Parse(text, value); }
	// A sprite, sound or whatever else is loaded by its name.
	template<class T>
	requires requires(std::string name) { T::Load(name); }
	bool Read(std::shared_ptr<T> &value) const
	{
		if(auto loaded = T::Load(text))
			value = std::move(loaded);
		else
			return false;
		return true;
	}
	// A record of a name and something else, as "name:value".
	template<class T>
	requires std::is_aggregate_v<T> && std::same_as<decltype(T::name), std::string>
	bool Read(T &value) const
	{
		auto &[name, asset] = value;
		const size_t colon = text.find(':');
		if(colon == text.npos || !FieldText(text.substr(colon + 1), node).Read(asset))
			return false;
		name = text.substr(0, colon);
		return true;
	}
	template<class T>
	bool Read(std::vector<T> &value) const
	{
		std::vector<T> items;
		for(const std::string &item : Items()) {
			T one{};
			if(!FieldText(item, node).Read(one))
				return false;
			items.push_back(std::move(one));
		}
		value = std::move(items);
		return true;
	}

private:
	std::vector<std::string> Items() const;
	bool ReadNumbers(float *values, size_t count) const;

	std::string text;
	std::function<Object *(std::string_view)> node;
};
