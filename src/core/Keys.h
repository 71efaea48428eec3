#pragma once

#include <string>

// The two keys of the game's files (see Crypto). Neither is part of the source code.
namespace Keys {

// For the player's own files. It is made at the first start and lies beside them, readable by the player alone. When
// it is lost or damaged, the files that only it could open are set aside before a new one is made; a file that merely
// cannot be read now is no reason for that, and gives an empty text, with which nothing is read or written.
const std::string &UserFiles();

// For the levels and settings that come with the game. The build makes it, together with them.
const std::string &GameData();

}
