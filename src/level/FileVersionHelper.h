#pragma once

#include <filesystem>

#include <pugixml.hpp>

// Tells which version of the game data a plain XML file holds; -1 when it does not say so. A file whose name does
// not end in ".xml" is not looked at. Throws FormatError for a version that is no number, and for a file that cannot
// be read or is no XML.
namespace FileVersionHelper {

int GetLevelDataVersion(const std::filesystem::path &filePath);
int GetLevelDataVersion(const pugi::xml_document &document);
int GetSettingsVersion(const std::filesystem::path &filePath);
int GetSettingsVersion(const pugi::xml_document &document);

}
