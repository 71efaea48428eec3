#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// Files that are only ever replaced whole: whoever reads one sees the old content or the new, never a mix, even
// when the machine stops in between.
namespace AtomicFile {

// Write content beside the file, check and flush it, then rename it into place. The file and missing folders above
// it are made for the player alone to read. False, with the reason in the log and the old file untouched, when
// anything fails. Threads may replace different files at the same time, but not one and the same.
bool Replace(const std::filesystem::path &file, std::string_view content);

}

enum class ReadStatus { Ok, Missing, Failed };

struct ReadResult {
	ReadStatus status = ReadStatus::Missing;
	std::string content;
	explicit operator bool() const { return status == ReadStatus::Ok; }
};

// The folders of the running game, and what else is done with files.
namespace Files {

// A whole file. A file that exists but cannot be read is Failed, never Missing.
ReadResult Read(const std::filesystem::path &file);
bool Exists(const std::filesystem::path &file);

// Keep a file that is of no use now under a name of its own ("NAME.old", "NAME.old2", ...), so that a new one can take
// its place. Gives that name; none when the file could not be renamed.
std::optional<std::filesystem::path> SetAside(const std::filesystem::path &file);

// Files that hold a player's progress have a second version beside them, "NAME.previous". Keep makes the file as it is
// now that version; the next change of the file leaves it alone. When the file is missing, or was found damaged and set
// aside, Read and Exists put that version in its place.
std::filesystem::path PreviousOf(const std::filesystem::path &file);
void KeepAsPrevious(const std::filesystem::path &file);

// Add lines to a log that nobody would miss. One that has grown to that many bytes becomes its previous version, and a
// new one begins. Lines that find no room on the disk are left out whole.
void AppendToLog(const std::filesystem::path &file, std::string_view lines, size_t limit);

// Where the player's files live: $XDG_DATA_HOME/vorlik-wardens, or what SetDataFolder named. Made on first use.
const std::filesystem::path &DataFolder();
void SetDataFolder(const std::filesystem::path &folder);

// Where the built resources are: beside the program, or what SetResourceFolder named.
const std::filesystem::path &ResourceFolder();
void SetResourceFolder(const std::filesystem::path &folder);

// Lock the data folder for this process until it ends or names another one. Taken: another running game holds it.
enum class FolderLock { Held, Taken, NotWritable };
FolderLock LockDataFolder();

}
