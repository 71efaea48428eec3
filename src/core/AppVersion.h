#pragma once

#include <array>
#include <compare>
#include <optional>
#include <string_view>

// A version such as "1.8.0": two to four numbers. One that is left out is lower than 0, so "1.8" comes before "1.8.0".
class AppVersion {
public:
	// None for a text that is no version.
	static std::optional<AppVersion> Parse(std::string_view text);

	auto operator<=>(const AppVersion &) const = default;

private:
	std::array<int, 4> parts{-1, -1, -1, -1};
};
