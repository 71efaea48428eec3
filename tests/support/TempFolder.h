#pragma once

#include <filesystem>
#include <stdlib.h>
#include <string>
#include <unistd.h>

#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"

// A new, empty data folder for the length of a test.
class TempFolder {
public:
	TempFolder()
	{
		// In memory if possible: the game flushes its files, and a busy disk would make each test wait.
		const char *memory = "/dev/shm";
		const auto place = access(memory, W_OK) == 0 ? memory : std::filesystem::temp_directory_path();
		std::string name = (place / "vorlik-XXXXXX").string();
		path = mkdtemp(name.data());
		Files::SetDataFolder(path);
		Preferences::Reload();
	}
	~TempFolder()
	{
		FileWriter::Finish();
		std::filesystem::remove_all(path);
	}
	TempFolder(const TempFolder &) = delete;
	TempFolder &operator=(const TempFolder &) = delete;

	// Let the player's files be locked with a key that is there. To make one takes longer than most tests.
	void AddKey(const std::filesystem::path &key) const { std::filesystem::copy_file(key, path / "key.xml"); }

	std::filesystem::path operator/(const std::string &name) const { return path / name; }

private:
	std::filesystem::path path;
};
