/*
 * Loads level files into LevelFile and turns LevelFile back into text. LoadLevelsFromXML takes the
 * document and version from LoadDocument, then reads the levels; a file without today's level
 * elements goes to LegacyLevelDataLoader, which itself comes back to LoadDocument. Saving builds
 * the whole text with GetXMLString before the file is replaced.
 */
#include "level/LevelEditorFileHelper.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "level/LegacyLevelDataLoader.h"
#include "level/LevelXml.h"

namespace LevelEditorFileHelper {

// The number in the first element of that name, or none without one.
static std::optional<int> FindNumber(const pugi::xml_document &document, std::string_view name)
{
	const auto elements = LevelXml::FindElements(document, name);
	if(elements.empty())
		return std::nullopt;
	return Utils::ParseInt(LevelXml::InnerText(elements[0]));
}

std::optional<pugi::xml_document> LoadDocument(const std::filesystem::path &filePath, int &version)
{
	const ReadResult file = Files::Read(filePath);
	if(!file)
		throw FormatError(filePath.string() + " cannot be read");
	auto document = LevelXml::Parse(file.content);
	if(!document)
		return std::nullopt;
	// The version is set even when the document is then refused. A missing version becomes -1, so
	// a file that says -1 is refused as well.
	version = FindNumber(*document, "version").value_or(-1);
	if(version == -1 || LevelXml::FindElements(*document, "levels").empty()) {
		Log::Warning("Wrong XML Format");
		return std::nullopt;
	}
	return document;
}

std::optional<LevelFile> LoadLevelsFromXML(const std::filesystem::path &filePath)
{
	LevelFile file;
	const auto document = LoadDocument(filePath, file.version);
	if(!document)
		return std::nullopt;
	// A missing format element counts as 0; GetXMLString leaves the element out for the Standard
	// format.
	file.format = LevelFileFormat(FindNumber(*document, "format").value_or(0));
	for(pugi::xml_node element : LevelXml::FindElements(*document, "lvl"))
		file.levels.emplace_back(element);
	if(file.levels.empty()) {
		// The loader opens the same path again and looks for the old elements. The version and
		// format found above stay.
		LegacyLevelDataLoader legacy(filePath);
		if(!legacy.Generate())
			return std::nullopt;
		file.levels = legacy.GetLevels();
	}
	return file;
}

bool SaveLevelsIntoXML(const std::filesystem::path &filePath, const LevelFile &file, bool forLevelEditor)
{
	// The empty check comes first, so a LevelFile without levels leaves the file on disk
	// untouched.
	return !file.levels.empty() && AtomicFile::Replace(filePath, GetXMLString(file, forLevelEditor));
}

std::string GetXMLString(const LevelFile &file, bool forLevelEditor, std::string_view sections)
{
	std::string text = "<?xml version=\"1.0\" encoding=\"UTF-8\" ?>\n<data>\n";
	text += LevelXml::Element("version", LevelXml::Text(file.version)) + "\n";
	if(forLevelEditor && file.format != LevelFileFormat::Standard)
		text += LevelXml::Element("format", LevelXml::Text(file.format));
	text += "\n<levels>\n";
	for(const LevelData &level : file.levels)
		if(forLevelEditor || !level.isDisabled)
			text += level.GetXMLString(forLevelEditor) + "\n";
	return text.append("</levels>\n").append(sections).append("</data>\n");
}

}
