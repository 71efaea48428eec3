#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include <pugixml.hpp>

#include "level/LevelEditorFileHelper.h"
#include "level/LevelReferences.h"

// Reads the levels that people write, in resources/data, into the game's own records. There, things have names:
// outlines stand in Shapes.xml, difficulties and groups of objects that many stages share in Pieces.xml, and the level
// sets in GameSettings.xml. The head of Levels.xml shows the words. All mistakes throw FormatError with file and line.
// What stands on the boards is read in LevelSourceObjects.cpp.
class LevelSource {
public:
	explicit LevelSource(const std::filesystem::path &folder);

	// The levels with their look and their bosses, numbered from 1.
	LevelFile ReadLevels(const std::vector<std::string> &filenames);
	// Those of the main map: Levels.xml, then the files in campaign/ in the order of their names.
	LevelFile ReadMainLevels();
	// Those of the daily challenge: the ones made by hand, then the composed ones.
	LevelFile ReadDailyLevels();
	// Every outline on a level of its own, to look at.
	LevelFile ReadShapes();
	// One level or stage by itself, without its look. These throw FormatError without a line.
	LevelData ReadLevel(pugi::xml_node element);
	LevelStageData ReadStage(pugi::xml_node element);
	// What the levels refer to, from GameSettings.xml.
	const LevelReferences &References() const { return references; }
	// Whether both halves of the outline are alike.
	bool IsMirrored(const std::string &shape) const { return shapes.at(shape).isMirrored; }
	const std::map<std::string, pugi::xml_node> &Groups() const { return groups; }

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

	void AddLevels(LevelFile &file, const std::string &filename);
	// The corners of what "shape" and "size" name.
	std::vector<vec2> TraceShape(pugi::xml_node element) const;
	void ReadOutline(pugi::xml_node element, LevelShapeData &shape);
	// Iron runs clockwise along the outline, from one corner to another.
	void ReadIronEdges(pugi::xml_node stage, LevelShapeData &shape);

	// Where a group of objects is put: its middle, and how far it is turned and spread.
	struct Placement {
		vec2 at{0.f};
		float turn = 0.f;
		float spread = 1.f;
		// Pods count from 1 in each group.
		int podsBefore = 0;

		vec2 operator()(vec2 point) const;
		// What is written as an angle, turned with the group.
		float Angle(pugi::xml_attribute own) const;
	};
	// Add what stands in a stage or group.
	void ReadObjects(pugi::xml_node list, Placement placement, LevelStageData &stage);
	using ReadObject = void (LevelSource::*)(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	static const std::map<std::string_view, ReadObject> OBJECT_KINDS;
	void ReadGroup(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadBonus(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadBoss(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadDecal(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadLitter(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadStar(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadObstacle(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadPod(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadFlamethrower(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadWindBlade(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadRing(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadStick(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	void ReadDragon(pugi::xml_node element, const Placement &placement, LevelStageData &stage);
	// "at" or "path", and whether it "floats".
	void ReadPlace(pugi::xml_node element, const Placement &placement, LevelObjectData &object);
	// Only these attributes may stand there, and those of a place if it has one.
	void Expect(pugi::xml_node element, std::initializer_list<std::string_view> attributes, bool hasPlace = false);

	std::filesystem::path folder;
	LevelReferences references;
	struct Drawing {
		std::string path;
		bool isMirrored;
		// The corners at each size that was asked for.
		mutable std::map<float, std::vector<vec2>> traced{};
	};
	std::map<std::string, Drawing> shapes;
	Document pieces;
	std::map<std::string, pugi::xml_node> difficulties;
	std::map<std::string, pugi::xml_node> groups;
	// How many times the usual score the stars of the levels take; in the main map the first file tells it for all.
	std::optional<float> scoreDifficulty;
	// What is being read, for the messages.
	pugi::xml_node current;
};
