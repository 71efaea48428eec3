/*
 * Reads a version number from an XML file or from a parsed document. The overloads for a path hand
 * their document twin to VersionOfFile, which opens and parses the file and calls it back. The
 * twins find the element and let VersionIn read it.
 */
#include "level/FileVersionHelper.h"

#include "engine/base/Files.h"
#include "level/LevelXml.h"

namespace FileVersionHelper {

static int VersionOfFile(const std::filesystem::path &filePath, int (*versionOf)(const pugi::xml_document &))
{
	if(filePath.extension() != ".xml")
		return -1;
	const ReadResult file = Files::Read(filePath);
	if(!file)
		throw FormatError(filePath.string() + " cannot be read");
	const auto document = LevelXml::Parse(file.content);
	if(!document)
		throw FormatError(filePath.string() + " is no XML");
	return versionOf(*document);
}

// The number in the element, or -1 without one.
static int VersionIn(pugi::xml_node element)
{
	return element ? Utils::ParseInt(LevelXml::InnerText(element)) : -1;
}

static pugi::xml_node FirstElement(const pugi::xml_document &document, const char *name)
{
	return document.find_node([name](pugi::xml_node node) { return std::string_view(node.name()) == name; });
}

int GetLevelDataVersion(const std::filesystem::path &filePath)
{
	// The parameter type of versionOf selects the document overload, so this does not call itself.
	return VersionOfFile(filePath, GetLevelDataVersion);
}

int GetLevelDataVersion(const pugi::xml_document &document)
{
	return VersionIn(FirstElement(document, "version"));
}

int GetSettingsVersion(const std::filesystem::path &filePath)
{
	return VersionOfFile(filePath, GetSettingsVersion);
}

int GetSettingsVersion(const pugi::xml_document &document)
{
	// A missing versions element gives an empty node, whose child is empty too, so the result is
	// -1.
	return VersionIn(FirstElement(document, "versions").child("settings"));
}

}
