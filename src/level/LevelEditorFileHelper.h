#pragma once

#include <filesystem>
#include <optional>
#include <vector>

#include "level/LevelData.h"

// What a level file is for. The game itself does not ask.
NAMED_ENUM(LevelFileFormat, Standard, DailyChallenge)

// A level file as the tools hold it.
struct LevelFile {
	LevelFileFormat format = LevelFileFormat::Standard;
	int version = -1;
	std::vector<LevelData> levels;
};

// Opens and saves plain level files for the tools. Numbers that are none, and files that cannot be read, throw
// FormatError.
namespace LevelEditorFileHelper {

// None, with the reason in the log, when the file holds no levels. Files of old are converted.
std::optional<LevelFile> LoadLevelsFromXML(const std::filesystem::path &filePath);

// Save for the tools, or for the game: without names, disabled levels and whatever else only the tools need.
// Without levels nothing is written. False when the disk fails.
bool SaveLevelsIntoXML(const std::filesystem::path &filePath, const LevelFile &file, bool forLevelEditor);

// The file's document and version. None, with the reason in the log, when it is no level file.
std::optional<pugi::xml_document> LoadDocument(const std::filesystem::path &filePath, int &version);
// The file's text, with the disabled levels only for the tools. Further sections follow the levels.
std::string GetXMLString(const LevelFile &file, bool forLevelEditor, std::string_view sections = {});

}
