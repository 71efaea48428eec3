/*
 * Converts the attributes of level source elements into bools, points, numbers, enum values and
 * object actions. The fallback of Point and Number is for an attribute that is not there; one that
 * is there is parsed, whatever it holds. ReadAction goes through Point and Point through
 * ParsePoint, so surplus numbers are refused in all three.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include <pugixml.hpp>

#include "core/Utils.h"
#include "engine/base/NamedEnum.h"
#include "level/LevelObjectActionSettings.h"
#include "level/LevelXml.h"

// How the attributes of level sources are read. What is none of the kind throws FormatError.
namespace SourceWords {

inline bool IsYes(pugi::xml_attribute attribute)
{
	// A missing attribute counts as no, as does any word but "yes", "Yes" included; none of them
	// throws.
	return std::string_view(attribute.value()) == "yes";
}

inline vec2 ParsePoint(std::string_view text)
{
	LevelXml::NumberList numbers(text);
	const float x = numbers.Float();
	const float y = numbers.Float();
	if(numbers.HasMore())
		throw FormatError("\"" + std::string(text) + "\" is more than a point");
	return vec2(x, y);
}

inline vec2 Point(pugi::xml_attribute attribute, vec2 otherwise)
{
	return attribute ? ParsePoint(attribute.value()) : otherwise;
}

inline float Number(pugi::xml_attribute attribute, float otherwise)
{
	return attribute ? Utils::ParseFloat(attribute.value()) : otherwise;
}

template<class E>
E Kind(pugi::xml_attribute attribute)
{
	if(const auto kind = ParseEnum<E>(attribute.value()))
		return *kind;
	throw FormatError(std::string("there is no ") + attribute.name() + " \"" + attribute.value() + "\"");
}

// "burns" and "vanishes": seconds between switches, and before the first.
inline LevelObjectActionSettings ReadAction(pugi::xml_node element)
{
	LevelObjectActionSettings settings;
	for(const auto &[name, mode] :
		{std::pair("burns", ObjectActionMode::Fire), std::pair("vanishes", ObjectActionMode::Invisible)}) {
		if(const pugi::xml_attribute attribute = element.attribute(name)) {
			const vec2 times = Point(attribute, vec2(0.f));
			// Both names write the same three fields, so with both attributes present "vanishes"
			// wins, being read last. A value of 2,1 gives an interval of 2 and a delay of 1.
			settings.actionMode = mode;
			settings.modeInterval = times.x;
			settings.modeDelay = times.y;
		}
	}
	return settings;
}

// The place of the entry with that name.
template<class T>
int IndexOf(const std::vector<T> &entries, std::string_view name)
{
	// Of several entries with equal names the first is found.
	for(size_t i = 0; i < entries.size(); ++i)
		if(entries[i].name == name)
			return int(i);
	throw FormatError("nothing is called \"" + std::string(name) + "\"");
}

}
