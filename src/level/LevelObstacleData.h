#pragma once

#include <vector>

#include "core/GameTypes.h"
#include "level/LevelObjectActionSettings.h"
#include "level/LevelObjectData.h"

// What the polygon of an obstacle was made from.
NAMED_ENUM(ObstacleShapePreset, None, Stick)

// A solid slab on the board: still, turning, or travelling on a path.
struct LevelObstacleData : LevelObjectData {
	using ShapePresetType = ObstacleShapePreset;

	LevelObstacleData() = default;
	explicit LevelObstacleData(pugi::xml_node element);

	ObstacleType type = ObstacleType::None;
	// Turns the polygon about the position.
	float angle = 0.f;
	MoveableRotateType rotateType = MoveableRotateType::DoNotRotate;
	// The polygon, clockwise, relative to the position and before it is turned.
	std::vector<vec3> points;
	ShapePresetType shapePresetType = ShapePresetType::None;
	// Length and thickness of a stick.
	vec2 shapePresetSize{1.f, .175f};
	LevelObjectActionSettings settings;

	// The polygon where it lies on the board, its first point repeated at the end.
	std::vector<vec3> DrawPoints() const;
	// Move one corner to a place on the board.
	void SetDrawPoint(int index, vec2 point);
	// Move the obstacle. Without pivotLocked only the point about which it turns moves, and the polygon stays.
	void SetPosition(vec2 newPosition, bool pivotLocked);
	// Replace the polygon by that of the preset.
	void SetShapePreset(ShapePresetType newType);
	void ChangeShapePresetSettings(vec2 size);

	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelObstacleData &) const = default;

private:
	void MakeStick();
};
