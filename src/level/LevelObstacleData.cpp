/*
 * Maps an obstacle to and from its "ob" element and edits its polygon. One field table serves both
 * the constructor and GetXMLString, so a field added there is read and written alike. Corners are
 * stored unturned and relative to the position: DrawPoints turns them by the angle and then adds
 * the position, while the editing methods go the opposite way, subtracting the position and
 * turning by the negative angle.
 */
#include "level/LevelObstacleData.h"

#include "core/Math.h"
#include "level/LevelEditorSettings.h"
#include "level/LevelObjectFields.h"

using Obstacle = LevelObstacleData;

static const LevelXml::Fields<Obstacle> PRESET_FIELDS = {
	{"t", &Obstacle::shapePresetType},
	{"s", &Obstacle::shapePresetSize},
};

static const auto OBSTACLE_FIELDS = LevelXml::ObjectFields<Obstacle>(
	{
		{"t", &Obstacle::type},
	},
	{
		{"a", &Obstacle::angle},
		{"rt", &Obstacle::rotateType},
		{"ps",
			[](Obstacle &obstacle, pugi::xml_node element) {
				// Reading a point list appends to it, so corners already held would otherwise stay
				// in front of the new ones.
				obstacle.points.clear();
				LevelXml::Read(obstacle.points, LevelXml::InnerText(element));
			},
			[](const Obstacle &obstacle, std::string &text, bool) {
				text += LevelXml::Element("ps", LevelXml::Text(obstacle.points));
			}},
		{"pst", [](Obstacle &obstacle, pugi::xml_node element) { LevelXml::Read(obstacle, PRESET_FIELDS, element); },
			[](const Obstacle &obstacle, std::string &text, bool forLevelEditor) {
				// The preset is of use only for further editing; the corners in "ps" already hold
				// the resulting shape.
				if(forLevelEditor && obstacle.shapePresetType != ObstacleShapePreset::None)
					text += LevelXml::Element("pst", LevelXml::Write(obstacle, PRESET_FIELDS, forLevelEditor));
			}},
		{"set", &Obstacle::settings},
	});

LevelObstacleData::LevelObstacleData(pugi::xml_node element)
{
	LevelXml::Read(*this, OBSTACLE_FIELDS, element);
}

std::string LevelObstacleData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("ob", LevelXml::Write(*this, OBSTACLE_FIELDS, forLevelEditor));
}

std::vector<vec3> LevelObstacleData::DrawPoints() const
{
	std::vector<vec3> drawPoints;
	for(const vec3 &point : points)
		drawPoints.push_back(Math::RotateVector(point, angle) + vec3(position, 0.f));
	if(!drawPoints.empty())
		drawPoints.push_back(drawPoints[0]);
	return drawPoints;
}

void LevelObstacleData::SetDrawPoint(int index, vec2 point)
{
	// An index outside the stored corners throws std::out_of_range. That includes the last index
	// of DrawPoints, whose closing point has no stored corner of its own.
	points.at(index) = vec3(Math::RotateVector(point - position, -angle), 0.f);
}

void LevelObstacleData::SetPosition(vec2 newPosition, bool pivotLocked)
{
	const vec2 move = newPosition - position;
	// Shifting the corners against the move keeps them in place on the board. With angle 0 and a
	// move from (0, 0) to (1, 0), a corner stored as (2, 0) becomes (1, 0) and is still drawn at
	// (2, 0).
	if(!pivotLocked)
		for(vec3 &point : points)
			point -= vec3(Math::RotateVector(move, -angle), 0.f);
	position = newPosition;
}

void LevelObstacleData::SetShapePreset(ShapePresetType newType)
{
	// Choosing the preset already in force leaves corners moved by hand as they are.
	if(newType == shapePresetType)
		return;
	shapePresetType = newType;
	if(newType == ShapePresetType::Stick)
		MakeStick();
	else
		points.assign(LevelEditorSettings::defaultObstacleShapePoints.begin(),
			LevelEditorSettings::defaultObstacleShapePoints.end());
}

void LevelObstacleData::ChangeShapePresetSettings(vec2 size)
{
	if(shapePresetType != ShapePresetType::Stick || size == shapePresetSize)
		return;
	shapePresetSize = size;
	MakeStick();
}

void LevelObstacleData::MakeStick()
{
	const float left = -LevelEditorSettings::obstacleShapePresetWidthPivotPoint;
	const float right = left + shapePresetSize.x;
	// The pivot lies halfway up the thickness: for the default .175 the corners are at y -.0875
	// and .0875.
	const float half = shapePresetSize.y / 2.f;
	points = {{left, -half, 0.f}, {left, half, 0.f}, {right, half, 0.f}, {right, -half, 0.f}};
}
