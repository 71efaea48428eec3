#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "core/NameTable.h"
#include "core/Utils.h"

// How single values stand in the player's files and in the settings: numbers in decimal, flags as "1" or "0", lists and
// tables with single commas.
namespace ValueText {

std::vector<std::string> ParseNames(std::string_view text);
std::string WriteNames(const std::vector<std::string> &names);
// "name,count,name,count,..."; empty when something is missing. Throws FormatError for a count that is none.
NameCounts ParseCounts(std::string_view text);
std::string WriteCounts(const NameCounts &counts);

// Throws FormatError for a text that holds no such value.
template<class T>
T Parse(std::string_view text)
{
	if constexpr(std::is_same_v<T, bool>)
		return text == "1";
	else if constexpr(std::is_same_v<T, std::string>)
		return T(text);
	else if constexpr(std::is_same_v<T, int64_t>)
		return Utils::ParseInt64(text);
	else if constexpr(std::is_same_v<T, float>)
		return Utils::ParseFloat(text);
	else if constexpr(std::is_same_v<T, std::vector<int>>)
		return Utils::ConvertToIntArray(text);
	else if constexpr(std::is_same_v<T, std::vector<bool>>)
		return Utils::ConvertToBoolArray(text);
	else if constexpr(std::is_same_v<T, std::vector<float>>)
		return Utils::ConvertToFloatArray(text);
	else if constexpr(std::is_same_v<T, std::vector<std::string>>)
		return ParseNames(text);
	else if constexpr(std::is_same_v<T, NameCounts>)
		return ParseCounts(text);
	else if constexpr(requires { typename T::value_type; })
		return Parse<typename T::value_type>(text);
	else
		return T(Utils::ParseInt(text));
}

template<class T>
std::string Write(const T &value)
{
	if constexpr(std::is_same_v<T, bool>)
		return Utils::ConvertToShortString(value);
	else if constexpr(std::is_same_v<T, float>)
		return Utils::ConvertToString(value);
	else if constexpr(std::is_convertible_v<const T &, std::string_view>)
		return std::string(value);
	else if constexpr(std::is_same_v<T, std::vector<std::string>>)
		return WriteNames(value);
	else if constexpr(std::is_same_v<T, NameCounts>)
		return WriteCounts(value);
	else if constexpr(requires { value.begin(); })
		return Utils::ConvertToString(value);
	else if constexpr(requires { value.value(); })
		return Write(value.value());
	else if constexpr(std::is_enum_v<T>)
		return std::to_string(int(value));
	else
		return std::to_string(value);
}

void WarnOfNumber(std::string_view name, std::string_view text);

// The same for the player's files, which must open whatever they hold: a text that is no such value is logged under
// the name and gives the fallback.
template<class T>
T ParseOr(std::string_view text, std::string_view name, T fallback = {})
{
	try {
		return Parse<T>(text);
	} catch(const FormatError &) {
		WarnOfNumber(name, text);
		return fallback;
	}
}

}
