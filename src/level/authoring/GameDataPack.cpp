/*
 * Builds the shipped texts from the source folder and stops with FormatError at the first file
 * that fails. Levels are read as data, checked and written anew, while the other files are passed
 * on as XML after a check of their segments. Map and tutorials get no file of their own: their
 * content goes into the main level file.
 */
#include "level/authoring/GameDataPack.h"

#include <sstream>

#include "core/Config.h"
#include "engine/base/Files.h"
#include "level/LevelXml.h"
#include "level/Segmentation.h"
#include "level/authoring/LevelSource.h"
#include "level/authoring/StageCheck.h"

namespace GameDataPack {

namespace {

// What stands below the file's first element, without comments and line breaks.
std::string Content(const std::filesystem::path &file, bool withRoot = false)
{
	const ReadResult source = Files::Read(file);
	if(!source)
		throw FormatError(file.string() + " cannot be read");
	pugi::xml_document document;
	// Comments are gone after this, as the default parsing leaves them out.
	const pugi::xml_parse_result result = document.load_string(source.content.c_str());
	if(!result)
		throw FormatError(file.string() + ": " + result.description());
	if(!Segmentation::VerifySegmentation(document))
		throw FormatError(file.string() + ": a segment needs a type, a Default, and one element in each variant");
	std::ostringstream text;
	if(withRoot)
		document.document_element().print(text, "", pugi::format_raw);
	else
		for(pugi::xml_node child : document.document_element().children())
			child.print(text, "", pugi::format_raw);
	return text.str() + "\n";
}

std::string Levels(const LevelFile &file, const std::string &name, const std::string &sections)
{
	std::string all;
	// Collect first and throw afterwards, so one run shows the problems of the whole level file.
	for(const std::string &problem : StageCheck::FindProblems(file.levels))
		all += name + problem + "\n";
	if(!all.empty())
		throw FormatError(all);
	return LevelEditorFileHelper::GetXMLString(file, false, sections);
}

}

std::map<std::string, std::string> Make(const std::filesystem::path &folder)
{
	LevelSource source(folder);
	return {
		{Config::levelDataFilename, Levels(source.ReadMainLevels(), "main level ",
										Content(folder / "Map.xml") + Content(folder / "Tutorials.xml"))},
		{Config::dailyChallengeDataFilename, Levels(source.ReadDailyLevels(), "daily level ", "")},
		{Config::gameSettingsFilename, Content(folder / "GameSettings.xml", true)},
	};
}

}
