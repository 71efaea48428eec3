/*
 * Reads dotted numbers into a version and rejects the whole text if one part fails.
 */
#include "core/AppVersion.h"

#include "core/Utils.h"

std::optional<AppVersion> AppVersion::Parse(std::string_view text)
{
	const std::vector<std::string_view> items = Utils::Split(text, '.');
	AppVersion version;
	if(items.size() < 2 || items.size() > version.parts.size())
		return std::nullopt;
	try {
		// Negative numbers are refused because -1 marks a missing part: "1.8" becomes {1, 8, -1,
		// -1}.
		for(size_t i = 0; i < items.size(); ++i)
			if((version.parts[i] = Utils::ParseInt(items[i])) < 0)
				return std::nullopt;
	} catch(const FormatError &) {
		return std::nullopt;
	}
	return version;
}
