#pragma once

#include <optional>
#include <string>
#include <string_view>

// The player's files, named relative to the data folder, and the built-in ones, named relative to the resources.
// Both are mostly encrypted (see Crypto and Keys).
namespace FileUtils {

std::string GetFullPath(const std::string &filename);
bool IsFileExists(const std::string &filename);

// The decrypted text. None when the file is missing or does not open with this key; throws FileError when it is there
// and cannot be read.
std::optional<std::string> LoadEncryptedFile(const std::string &filePath, const std::string &privateKey);
std::optional<std::string> LoadEncryptedResources(const std::string &filename, const std::string &privateKey);
std::optional<std::string> Decrypt(std::string_view data, const std::string &privateKey);

// Encrypt the text for the player's key, unless it is encrypted already, and replace the file whole. False, and the old
// file stays, when that fails.
bool SaveFileAsEncrypted(const std::string &data, const std::string &filename, bool isSourceEncrypted = false);

// True when the file now has the new name. An existing target is replaced only with force, and then in one step.
bool RenameFile(const std::string &filename, const std::string &newFilename, bool force);
void DeleteFile(const std::string &filename);

}
