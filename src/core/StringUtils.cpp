/*
 * Shortens a UTF-8 name by characters instead of bytes, so that no multi-byte character is split.
 */
#include "core/StringUtils.h"

#include <vector>

std::string StringUtils::TrimPlayerName(std::string_view name, int maxLength)
{
	// Where each character starts; the bytes 10xxxxxx continue one.
	std::vector<size_t> starts;
	for(size_t i = 0; i < name.size(); ++i)
		if((name[i] & 0xC0) != 0x80)
			starts.push_back(i);
	if(int(starts.size()) <= maxLength)
		return std::string(name);
	const auto first = [&](int characters) { return name.substr(0, starts[characters > 0 ? characters : 0]); };
	// With maxLength 10, "Blue Tiger Claw" is cut at character 4 to "Blue"; twelve letters without
	// a space keep 7 before the dots.
	for(int i = maxLength - 1; i >= 3; --i)
		if(name[starts[i]] == ' ')
			return std::string(first(i));
	return std::string(first(maxLength - 3)) + "...";
}
