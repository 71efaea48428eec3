#pragma once

#include <filesystem>
#include <map>
#include <string>

// Makes the files that the game ships from the sources in resources/data.
namespace GameDataPack {

// The plain text of each file by its name, checked as the game would read it. Throws FormatError with all that is
// wrong.
std::map<std::string, std::string> Make(const std::filesystem::path &folder);

}
