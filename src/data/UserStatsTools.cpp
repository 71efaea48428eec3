/*
 * Shortens product ids to their last part and turns tables of counts into JSON.
 */
#include "data/UserStatsTools.h"

#include <nlohmann/json.hpp>

std::string_view UserStatsTools::GetIAPPackageName(std::string_view uniformId)
{
	// A dot at the start does not count: ".pack" stays whole. The result is a view into the
	// argument.
	const size_t dot = uniformId.rfind('.');
	return dot == std::string_view::npos || dot == 0 ? uniformId : uniformId.substr(dot + 1);
}

NameCounts UserStatsTools::ReduceToPackageNames(const NameCounts &counts)
{
	NameCounts reduced;
	for(const auto &[name, count] : counts)
		reduced[GetIAPPackageName(name)] = count;
	return reduced;
}

nlohmann::ordered_json UserStatsTools::ToJson(const NameCounts &counts)
{
	nlohmann::ordered_json json = nlohmann::ordered_json::object();
	for(const auto &[name, count] : counts)
		json[name] = count;
	return json;
}
