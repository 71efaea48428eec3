#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include <pugixml.hpp>

#include "level/LevelEditorFileHelper.h"
#include "level/LevelReferences.h"

// Reads the levels that people write, in resources/data, into the game's own records. There, things have names:
// outlines stand in Shapes.xml, difficulties and groups of objects that many stages share in Pieces.xml, and the level
// sets in GameSettings.xml. The head of Levels.xml shows the words. All mistakes throw FormatError with file and line.
class LevelSource {
public:
	explicit LevelSource(const std::filesystem::path &folder);

	// The levels with their look and their bosses, numbered from 1.
	LevelFile ReadLevels(const std::string &filename);
	// What the levels refer to, from GameSettings.xml.
	const LevelReferences &References() const { return references; }

private:
	// A file whose elements can be told by their line.
	struct Document {
		std::string filename;
		std::string text;
		pugi::xml_document xml;
	};
	Document Open(const std::string &filename) const;
	template<class Read>
	void ForEach(const std::string &filename, Read read);

	// The corners of what "shape" and "size" name.
	std::vector<vec2> TraceShape(pugi::xml_node element) const;
	LevelData ReadLevel(pugi::xml_node element);
	LevelStageData ReadStage(pugi::xml_node element);
	void ReadOutline(pugi::xml_node element, LevelShapeData &shape);
	// Iron runs clockwise along the outline, from one corner to another.
	void ReadIronEdges(pugi::xml_node stage, LevelShapeData &shape);
	// Add what stands in a stage or group, moved by offset.
	void ReadObjects(pugi::xml_node list, vec2 offset, LevelStageData &stage);
	LevelStarData ReadStar(pugi::xml_node element, vec2 offset);
	LevelObstacleData ReadObstacle(pugi::xml_node element, vec2 offset);
	// Only these attributes may stand there.
	void Expect(pugi::xml_node element, std::initializer_list<std::string_view> attributes);

	std::filesystem::path folder;
	LevelReferences references;
	struct Drawing {
		std::string path;
		bool isMirrored;
	};
	std::map<std::string, Drawing> shapes;
	Document pieces;
	std::map<std::string, pugi::xml_node> difficulties;
	std::map<std::string, pugi::xml_node> groups;
	// What is being read, for the messages.
	pugi::xml_node current;
};
