#pragma once

#include <optional>
#include <vector>

#include "core/ShapePoint.h"
#include "geometry/MeshCreatorSettings.h"
#include "level/LevelObjectActionSettings.h"
#include "level/LevelObjectData.h"

// One corner of a board, and what the edge that starts there is made of.
struct LevelShapePointData {
	vec2 point{};
	ShapePointType type = ShapePointType::Normal;

	bool operator==(const LevelShapePointData &) const = default;
};

// A picture painted on the board. An unbound one lies loose on it, for a slash to whirl up.
struct LevelDecalData : LevelObjectData {
	LevelDecalData() = default;
	explicit LevelDecalData(pugi::xml_node element);

	// Which of the decals in the game settings.
	int id = 0;
	// At (0, 0) it cannot be seen.
	vec2 scale{};
	float rotation = 0.f;

	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelDecalData &) const = default;
};

// A pattern painted along the edge of the board.
struct LevelBorderData {
	LevelBorderData() = default;
	explicit LevelBorderData(pugi::xml_node element);

	// Which of the borders in the game settings; -1 for none.
	int id = -1;
	float alpha = 1.f;
	// Its width, in pixels of the surface texture.
	float size = 50.f;

	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelBorderData &) const = default;
};

// The board of a stage: its outline, which of its edges are iron, and how it looks.
struct LevelShapeData {
	LevelShapeData() = default;
	explicit LevelShapeData(pugi::xml_node element);

	// The look in force, from the shape's own wishes below and the level set's (see LevelReferences).
	int presetId = -1;
	MeshCreatorSettings meshSettings;

	// -1: the level set's.
	int presetIdRaw = -1;
	// Fields of -1 are the level set's.
	MeshCreatorSettings meshSettingsRaw;
	// Clockwise; the last corner joins the first.
	std::vector<LevelShapePointData> points;
	// One for each iron edge, in the order of the points.
	std::vector<LevelObjectActionSettings> ironEdgeSettings;
	std::vector<LevelDecalData> decals;
	LevelBorderData border;

	int IronEdgeCount() const;
	// The outline as the geometry wants it.
	std::vector<ShapePoint> Outline() const;
	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelShapeData &) const = default;
};
