#pragma once

#include <filesystem>
#include <vector>

#include "level/LevelData.h"

// Opens the level files of old, when a level had only one stage, and saves them as today's.
class LegacyLevelDataLoader {
public:
	explicit LegacyLevelDataLoader(std::filesystem::path path) : levelDataPath(std::move(path)) {}

	// Read the file. False, with the reason in the log, when it holds no levels; throws FormatError for a number
	// that is none and for a file that cannot be read.
	bool Generate();
	int GetVersion() const { return version; }
	const std::vector<LevelData> &GetLevels() const { return levels; }
	// False when there is nothing to save, or the disk fails.
	bool Save(const std::filesystem::path &path, bool forLevelEditor) const;

private:
	std::filesystem::path levelDataPath;
	int version = -1;
	std::vector<LevelData> levels;
};
