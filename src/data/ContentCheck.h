#pragma once

#include <map>
#include <string>
#include <vector>

// Reads game data as the game would, before they are shipped, and looks for what would go wrong while playing.
namespace ContentCheck {

// All problems; none when the data are good. The files are plain texts by their names.
std::vector<std::string> FindProblems(const std::map<std::string, std::string> &files);

}
