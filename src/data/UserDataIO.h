#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

// The player's files on the disk: enciphered with the player's key, each with a checksum in the preferences for those
// who look into a player's trouble. Nothing here ever destroys a file that could not be understood.
namespace UserDataIO {

// Whether the id can be part of a file's name.
bool IsPlayerId(std::string_view playerId);

// The file's text, or none when there is no such file. One that does not decipher is set aside, and its previous
// version takes its place, if there is one. Throws FileError, with words for the player, when the file is there but
// cannot be read or set aside: starting anew would destroy it.
std::optional<std::string> LoadFile(const std::string &filename);

// The text of the file's previous version, which stays where it is; none when there is none that deciphers.
std::optional<std::string> LoadPrevious(const std::string &filename);

// Replace the file whole. False, and the old file stays, when that fails.
bool SaveFile(std::string_view data, const std::string &filename);
// The same beside the game; done is told with a later frame.
void SaveFile(std::string_view data, const std::string &filename, std::function<void(bool written)> done);

// Rename the file together with its checksum. An existing target is replaced only with force.
bool RenameFile(const std::string &filename, const std::string &newFilename, bool force);
void DeleteFile(const std::string &filename);

// Set a file aside as "<filename>_<reason>". The first one keeps that name; later ones get "_Last" behind it.
bool BackupData(const std::string &filename, const std::string &backupReason);
// The same with a damaged file: then its previous version takes its place, if there is one. Throws FileError when it
// cannot be set aside.
void ReplaceDamaged(const std::string &filename, const std::string &backupReason);
// Set a sound file aside, if there is one, so that another game can take its place. False when it cannot be.
bool MakeRoom(const std::string &filename);

}
