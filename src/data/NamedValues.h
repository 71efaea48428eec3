#pragma once

#include <string_view>

#include <pugixml.hpp>

#include "data/ValueText.h"

// Settings whose meaning only their user knows: the children of an element, by name.
class NamedValues {
public:
	NamedValues() = default;
	explicit NamedValues(pugi::xml_node element)
	{
		for(pugi::xml_node child : element.children())
			texts[child.name()] = child.child_value();
	}

	// The value of that name; the fallback when it is missing, and, with a word in the log, when it does not fit.
	template<class T>
	T Get(std::string_view name, T fallback = {}) const
	{
		const std::string *text = texts.Find(name);
		return text ? ValueText::ParseOr<T>(*text, name, fallback) : fallback;
	}

private:
	NameTable<std::string> texts;
};
