#pragma once

#include <string>
#include <string_view>

// Texts made to fit.
namespace StringUtils {

// The name, at most maxLength characters long: cut at its last space if that leaves three characters or more,
// else ended with "...".
std::string TrimPlayerName(std::string_view name, int maxLength);

}
