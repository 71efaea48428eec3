#pragma once

#include <string>
#include <string_view>

// Keeps a checksum for each saved file in the preferences. It is a note for those who look into a player's trouble;
// nothing refuses a file because of it.
namespace Keychain {

// The SHA-256 of the text in 64 lower-case hexadecimal digits.
std::string CreateChecksumForString(std::string_view encodedString);
std::string sha256(std::string_view password);

// Saving and deleting write the preferences at once.
void SaveChecksum(const std::string &checksum, const std::string &key);
// An empty text when there is none.
std::string LoadChecksum(const std::string &key);
void DeleteChecksum(const std::string &key);
// False when there was none to move.
bool RenameChecksumKey(const std::string &key, const std::string &newKey);

}
