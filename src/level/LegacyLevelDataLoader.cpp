#include "level/LegacyLevelDataLoader.h"

#include "engine/base/Log.h"
#include "level/LevelEditorFileHelper.h"
#include "level/LevelXml.h"

namespace {

// What an element of an old file is called today. What is not listed has gone.
struct NewName {
	std::string_view old;
	const char *today;
};

constexpr NewName LEVEL_ELEMENTS[] = {
	{"name", "n"},
	{"disabled", "dsb"},
	{"sId", "sid"},
	{"s_dm", "s_dm"},
	{"s_ts", "s_ts"},
	{"s_ms", "s_ms"},
};
constexpr NewName STAGE_ELEMENTS[] = {
	{"m", "m"},
	{"p", "p"},
	{"p_n", "p_n"},
	{"sc_n", "sc_n"},
	{"os_i", "os_i"},
	{"ors_i", "ors_i"},
	{"os_f", "os_f"},
	{"ors_f", "ors_f"},
	{"os_w", "os_w"},
	{"ors_w", "ors_w"},
	{"shape", "shp"},
	{"stars", "strs"},
	{"stars_n", "strs_n"},
	{"obs", "obs"},
	{"epods", "epods"},
	{"fts", "fts"},
	{"wnds", "wnds"},
	{"drs", "drs"},
	{"boss", "boss"},
	{"bonus", "bns"},
};

void CopyRenamed(pugi::xml_node from, std::span<const NewName> names, pugi::xml_node to)
{
	for(pugi::xml_node child : from.children())
		for(const NewName &name : names)
			if(name.old == child.name())
				to.append_copy(child).set_name(name.today);
}

// Write the old level as one of today with a single stage, and read that.
LevelData Convert(pugi::xml_node old, int id)
{
	pugi::xml_document document;
	pugi::xml_node level = document.append_child("lvl");
	pugi::xml_node stage = level.append_child("stgs").append_child("stg");
	// Old levels without a target had none.
	stage.append_child("p").text() = "0";
	for(pugi::xml_node part : {old.child("settings"), old}) {
		CopyRenamed(part, LEVEL_ELEMENTS, level);
		CopyRenamed(part, STAGE_ELEMENTS, stage);
	}
	LevelData data(level);
	data.id = id;
	return data;
}

}

bool LegacyLevelDataLoader::Generate()
{
	const auto document = LevelEditorFileHelper::LoadDocument(levelDataPath, version);
	if(!document)
		return false;
	const auto elements = LevelXml::FindElements(*document, "level");
	levels.clear();
	for(pugi::xml_node element : elements)
		levels.push_back(Convert(element, int(levels.size())));
	return !levels.empty();
}

bool LegacyLevelDataLoader::Save(const std::filesystem::path &path, bool forLevelEditor) const
{
	LevelFile file{LevelFileFormat::Standard, version, levels};
	// Old files are saved whole.
	if(!forLevelEditor)
		for(LevelData &level : file.levels)
			level.isDisabled = false;
	return LevelEditorFileHelper::SaveLevelsIntoXML(path, file, forLevelEditor);
}
