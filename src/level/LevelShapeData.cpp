/*
 * Maps a board with its decals and border to and from XML, and derives the outline for the
 * geometry. Corners and iron edge settings are tied together by order alone: the first setting
 * belongs to the first corner marked as iron, and so on. Whoever adds, removes or retypes a corner
 * therefore has to keep the settings in step. The numbers of decals and borders are not checked
 * here.
 */
#include "level/LevelShapeData.h"

#include <algorithm>

#include "level/LevelObjectFields.h"

using Shape = LevelShapeData;

static const auto DECAL_FIELDS = LevelXml::ObjectFields<LevelDecalData>(
	{
		{"id", &LevelDecalData::id},
	},
	{
		{"s", &LevelDecalData::scale},
		{"r", &LevelDecalData::rotation},
	});

static const LevelXml::Fields<LevelBorderData> BORDER_FIELDS = {
	{"id", &LevelBorderData::id},
	{"a", &LevelBorderData::alpha},
	{"s", &LevelBorderData::size},
};

// Takes three numbers per corner: x, y and the kind of the edge that starts there. "0,0,1,2,0,0"
// gives an iron corner at (0, 0) and a normal one at (2, 0); any number but 0 means iron.
static void ReadPoints(Shape &shape, pugi::xml_node element)
{
	const LevelXml::InnerText text(element);
	for(LevelXml::NumberList numbers(text); numbers.HasMore();) {
		// x and y are read in statements of their own because the order in which call arguments
		// are evaluated is not fixed.
		const float x = numbers.Float();
		const float y = numbers.Float();
		shape.points.push_back({vec2(x, y), numbers.Int() == 0 ? ShapePointType::Normal : ShapePointType::Iron});
	}
}

static void WritePoints(const Shape &shape, std::string &text, bool)
{
	std::string items;
	for(const LevelShapePointData &corner : shape.points)
		items.append(items.empty() ? "" : ",")
			.append(LevelXml::Text(corner.point))
			.append(corner.type == ShapePointType::Iron ? ",1" : ",0");
	// A shape without corners gets no element at all instead of an empty one.
	if(!items.empty())
		text += LevelXml::Element("ps", items);
}

// Adds to the settings already there, so those of several "ie" elements collect in the order in
// which they are read.
static void ReadIronEdges(Shape &shape, pugi::xml_node element)
{
	for(pugi::xml_node child : element.children())
		if(child.type() == pugi::node_element)
			shape.ironEdgeSettings.emplace_back(child);
}

// One element for each iron edge, also where the record has too few or too many settings.
static void WriteIronEdges(const Shape &shape, std::string &text, bool forLevelEditor)
{
	// Works on a copy, as the shape is const. With three iron corners and one setting, two default
	// settings are added; surplus ones at the end are dropped.
	std::vector<LevelObjectActionSettings> settings = shape.ironEdgeSettings;
	settings.resize(shape.IronEdgeCount());
	for(const LevelObjectActionSettings &edge : settings)
		text += LevelXml::Element("ie", edge.GetXMLString(forLevelEditor));
}

// Only the raw wishes are stored. The preset and mesh settings worked out by LevelReferences are
// left out, so a saved board goes on following its level set.
static const LevelXml::Fields<Shape> SHAPE_FIELDS = {
	{"pId", &Shape::presetIdRaw, [](const Shape &, int id) { return id != -1; }},
	{"mesh", &Shape::meshSettingsRaw},
	{"ps", ReadPoints, WritePoints},
	{"ie", ReadIronEdges, WriteIronEdges},
	LevelXml::List<Shape>("dcls", &Shape::decals, "Decal"),
	{"brd", &Shape::border, [](const Shape &, const LevelBorderData &border) { return border.id != -1; }},
};

LevelDecalData::LevelDecalData(pugi::xml_node element)
{
	LevelXml::Read(*this, DECAL_FIELDS, element);
}

std::string LevelDecalData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("dcl", LevelXml::Write(*this, DECAL_FIELDS, forLevelEditor));
}

LevelBorderData::LevelBorderData(pugi::xml_node element)
{
	LevelXml::Read(*this, BORDER_FIELDS, element);
}

std::string LevelBorderData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("brd", LevelXml::Write(*this, BORDER_FIELDS, forLevelEditor));
}

LevelShapeData::LevelShapeData(pugi::xml_node element)
{
	LevelXml::Read(*this, SHAPE_FIELDS, element);
}

std::string LevelShapeData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("shp", LevelXml::Write(*this, SHAPE_FIELDS, forLevelEditor));
}

int LevelShapeData::IronEdgeCount() const
{
	return std::count_if(
		points.begin(), points.end(), [](const auto &corner) { return corner.type == ShapePointType::Iron; });
}

std::vector<ShapePoint> LevelShapeData::Outline() const
{
	std::vector<ShapePoint> outline;
	// The size is taken before the corner is added, so the corners are numbered 0, 1, 2 and so on.
	for(const LevelShapePointData &corner : points)
		outline.push_back({corner.point.x, corner.point.y, corner.type, int(outline.size()), 0});
	return outline;
}
