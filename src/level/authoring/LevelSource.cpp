#include "level/authoring/LevelSource.h"

#include <algorithm>

#include "core/Math.h"
#include "engine/base/Files.h"
#include "level/LevelXml.h"
#include "level/authoring/OutlineDrawing.h"

namespace {

bool IsYes(pugi::xml_attribute attribute)
{
	return std::string_view(attribute.value()) == "yes";
}

vec2 Point(std::string_view text)
{
	LevelXml::NumberList numbers(text);
	const float x = numbers.Float();
	const float y = numbers.Float();
	if(numbers.HasMore())
		throw FormatError("\"" + std::string(text) + "\" is more than a point");
	return vec2(x, y);
}

float Number(pugi::xml_attribute attribute, float otherwise)
{
	return attribute ? Utils::ParseFloat(attribute.value()) : otherwise;
}

template<class E>
E Kind(pugi::xml_attribute attribute)
{
	if(const auto kind = ParseEnum<E>(attribute.value()))
		return *kind;
	throw FormatError(std::string("there is no ") + attribute.name() + " \"" + attribute.value() + "\"");
}

template<class T>
const T &Find(const std::map<std::string, T> &things, const std::string &name)
{
	const auto found = things.find(name);
	if(found == things.end())
		throw FormatError("nothing is called \"" + name + "\"");
	return found->second;
}

// The place of the entry with that name.
template<class T>
int IndexOf(const std::vector<T> &entries, std::string_view name)
{
	for(size_t i = 0; i < entries.size(); ++i)
		if(entries[i].name == name)
			return int(i);
	throw FormatError("nothing is called \"" + std::string(name) + "\"");
}

// The corner that is nearest to the point.
size_t NearestCorner(const std::vector<LevelShapePointData> &corners, vec2 point)
{
	const auto nearer = [point](const auto &a, const auto &b) {
		return glm::distance(a.point, point) < glm::distance(b.point, point);
	};
	return std::min_element(corners.begin(), corners.end(), nearer) - corners.begin();
}

// "burns" and "vanishes": seconds between switches, and before the first.
LevelObjectActionSettings ReadAction(pugi::xml_node element)
{
	LevelObjectActionSettings settings;
	for(const auto &[name, mode] :
		{std::pair("burns", ObjectActionMode::Fire), std::pair("vanishes", ObjectActionMode::Invisible)}) {
		if(const pugi::xml_attribute attribute = element.attribute(name)) {
			const vec2 times = Point(attribute.value());
			settings.actionMode = mode;
			settings.modeInterval = times.x;
			settings.modeDelay = times.y;
		}
	}
	return settings;
}

// "at", or the points of "path" with spaces between them.
void ReadPlace(pugi::xml_node element, vec2 offset, LevelObjectData &object)
{
	if(const pugi::xml_attribute at = element.attribute("at"))
		object.position = Point(at.value()) + offset;
	PathData &path = object.pathData;
	for(std::string_view point : Utils::Split(element.attribute("path").value(), ' '))
		if(!point.empty())
			path.points.emplace_back(Point(point) + offset, 0.f);
	if(path.points.empty())
		return;
	path.spline = !IsYes(element.attribute("straight"));
	path.reverseDir = IsYes(element.attribute("backwards"));
	path.closed = IsYes(element.attribute("round"));
	if(path.closed)
		path.points.push_back(path.points[0]);
	path.positionOnPath = Number(element.attribute("start"), 0.f);
	object.UpdatePositionOnPath();
}

}

LevelSource::LevelSource(const std::filesystem::path &folder) : folder(folder)
{
	const Document settings = Open("GameSettings.xml");
	const pugi::xml_node root = settings.xml.child("gameSettings");
	references.ReadSetSettings(root.child("setSettings"));
	references.ReadShapeSettings(root.child("shapeSettings"));
	std::map<std::pair<BossType, int>, float> bossHps;
	for(pugi::xml_node boss : root.child("bosses").children()) {
		int level = 0;
		for(pugi::xml_node settings : boss.child("settings").children())
			bossHps[{Kind<BossType>(boss.attribute("type")), ++level}] = Utils::ParseFloat(settings.child_value("hp"));
	}
	references.bossHp = [bossHps](BossType type, int level) {
		const auto hp = bossHps.find({type, level});
		return hp == bossHps.end() ? 0.f : hp->second;
	};

	ForEach("Shapes.xml", [this](pugi::xml_node element) {
		Expect(element, {"name", "mirror"});
		shapes[element.attribute("name").value()] = {element.text().get(), IsYes(element.attribute("mirror"))};
	});
	pieces = Open("Pieces.xml");
	for(pugi::xml_node piece : pieces.xml.document_element().children())
		(std::string_view(piece.name()) == "group" ? groups : difficulties)[piece.attribute("name").value()] = piece;
}

LevelSource::Document LevelSource::Open(const std::string &filename) const
{
	Document document{filename, {}, {}};
	ReadResult file = Files::Read(folder / filename);
	if(!file)
		throw FormatError((folder / filename).string() + " cannot be read");
	document.text = std::move(file.content);
	const pugi::xml_parse_result result = document.xml.load_string(document.text.c_str());
	if(!result)
		throw FormatError(filename + ": " + result.description());
	return document;
}

template<class Read>
void LevelSource::ForEach(const std::string &filename, Read read)
{
	const Document document = Open(filename);
	for(pugi::xml_node element : document.xml.document_element().children()) {
		current = element;
		try {
			read(element);
		} catch(const FormatError &error) {
			// The mistake may also lie in a group that the element uses.
			const bool isHere = current.root() == document.xml.root();
			const Document &place = isHere ? document : pieces;
			const auto begin = place.text.begin();
			const auto line = 1 + std::count(begin, begin + current.offset_debug(), '\n');
			throw FormatError(place.filename + ":" + std::to_string(line) + ": " + error.what());
		}
	}
}

void LevelSource::Expect(pugi::xml_node element, std::initializer_list<std::string_view> attributes)
{
	current = element;
	for(pugi::xml_attribute attribute : element.attributes())
		if(std::find(attributes.begin(), attributes.end(), attribute.name()) == attributes.end())
			throw FormatError(std::string("unknown: ") + attribute.name());
}

std::vector<vec2> LevelSource::TraceShape(pugi::xml_node element) const
{
	const Drawing &drawing = Find(shapes, element.attribute("shape").value());
	return OutlineDrawing::Trace(drawing.path, drawing.isMirrored, Number(element.attribute("size"), 1.f));
}

LevelFile LevelSource::ReadLevels(const std::string &filename)
{
	LevelFile file;
	ForEach(filename, [&](pugi::xml_node element) {
		file.version = Utils::ParseInt(element.parent().attribute("version").value());
		LevelData level = ReadLevel(element);
		level.id = int(file.levels.size() + 1);
		// What comes out is what the game would read.
		const auto document = LevelXml::Parse(level.GetXMLString(true));
		file.levels.emplace_back(document->first_child());
	});
	references.Resolve(file.levels);
	return file;
}

LevelData LevelSource::ReadLevel(pugi::xml_node element)
{
	Expect(element, {"name", "set", "part", "disabled"});
	LevelData level;
	level.name = element.attribute("name").value();
	level.dcPartId = int(Number(element.attribute("part"), 0.f));
	level.isDisabled = IsYes(element.attribute("disabled"));
	level.setId = IndexOf(references.setSettings, element.attribute("set").value());
	for(pugi::xml_node stage : element.children())
		level.stages.push_back(ReadStage(stage));
	return level;
}

LevelStageData LevelSource::ReadStage(pugi::xml_node element)
{
	Expect(element, {"shape", "size", "at", "turn", "border", "difficulty", "remain", "ninja", "slashes"});
	LevelStageData stage;
	// What the stage itself says goes before its difficulty.
	const pugi::xml_node difficulty = Find(difficulties, element.attribute("difficulty").value());
	const auto number = [&](const char *name) {
		const pugi::xml_attribute own = element.attribute(name);
		return Utils::ParseFloat((own ? own : difficulty.attribute(name)).value());
	};
	stage.targetPercents = {number("remain"), number("ninja")};
	stage.slashCount = int(number("slashes"));
	ReadOutline(element, stage.shape);
	if(const pugi::xml_attribute border = element.attribute("border"))
		stage.shape.border.id = IndexOf(references.shapeBorders, border.value());
	ReadIronEdges(element, stage.shape);
	ReadObjects(difficulty, vec2(0.f), stage);
	ReadObjects(element, vec2(0.f), stage);
	return stage;
}

void LevelSource::ReadOutline(pugi::xml_node element, LevelShapeData &shape)
{
	const float turn = Number(element.attribute("turn"), 0.f);
	const vec2 middle = Utils::ParseVector2(element.attribute("at").value());
	for(vec2 corner : TraceShape(element))
		shape.points.push_back({OutlineDrawing::Rounded(Math::RotateVector(corner, turn) + middle)});
}

void LevelSource::ReadIronEdges(pugi::xml_node stage, LevelShapeData &shape)
{
	std::vector<LevelObjectActionSettings> settings(shape.points.size());
	for(pugi::xml_node element : stage.children("iron")) {
		Expect(element, {"from", "to", "burns", "vanishes"});
		const size_t end = NearestCorner(shape.points, Point(element.attribute("to").value()));
		size_t corner = NearestCorner(shape.points, Point(element.attribute("from").value()));
		while(corner != end) {
			shape.points[corner].type = ShapePointType::Iron;
			settings[corner] = ReadAction(element);
			corner = (corner + 1) % shape.points.size();
		}
	}
	for(size_t i = 0; i < shape.points.size(); ++i)
		if(shape.points[i].type == ShapePointType::Iron)
			shape.ironEdgeSettings.push_back(settings[i]);
}

void LevelSource::ReadObjects(pugi::xml_node list, vec2 offset, LevelStageData &stage)
{
	for(pugi::xml_node element : list.children()) {
		const std::string_view kind = element.name();
		if(kind == "star") {
			stage.stars[0].push_back(ReadStar(element, offset));
		} else if(kind == "obstacle") {
			stage.obstacles.push_back(ReadObstacle(element, offset));
		} else if(kind == "decal") {
			Expect(element, {"name", "at", "size", "turn"});
			LevelDecalData &decal = stage.shape.decals.emplace_back();
			decal.id = IndexOf(references.shapeDecals, element.attribute("name").value());
			decal.position = Utils::ParseVector2(element.attribute("at").value()) + offset;
			decal.scale = vec2(Number(element.attribute("size"), 1.f));
			decal.rotation = Number(element.attribute("turn"), 0.f);
		} else if(kind == "bonus") {
			Expect(element, {"kind", "share"});
			stage.bonuses.push_back(
				{Kind<BonusType>(element.attribute("kind")), Number(element.attribute("share"), 0.f)});
		} else if(kind == "boss") {
			Expect(element, {"kind", "level"});
			stage.gameMode = GameMode::Boss;
			stage.boss.type = Kind<BossType>(element.attribute("kind"));
			stage.boss.level = int(Number(element.attribute("level"), 1.f));
		} else if(kind == "group" && list.name() == std::string_view("stage")) {
			Expect(element, {"name", "at"});
			ReadObjects(Find(groups, element.attribute("name").value()),
				Utils::ParseVector2(element.attribute("at").value()), stage);
		} else if(kind != "iron") {
			current = element;
			throw FormatError("unknown: " + std::string(kind));
		}
	}
}

LevelStarData LevelSource::ReadStar(pugi::xml_node element, vec2 offset)
{
	Expect(element, {"kind", "at", "heading", "path", "round", "straight", "backwards", "start"});
	LevelStarData star;
	star.type = Kind<StarType>(element.attribute("kind"));
	ReadPlace(element, offset, star);
	if(const pugi::xml_attribute heading = element.attribute("heading")) {
		star.angleType = StartAngleType::Particular;
		star.angle = Utils::ParseFloat(heading.value());
	}
	return star;
}

LevelObstacleData LevelSource::ReadObstacle(pugi::xml_node element, vec2 offset)
{
	Expect(element, {"kind", "at", "shape", "size", "stick", "angle", "rotate", "path", "round", "straight",
						"backwards", "start", "burns", "vanishes"});
	LevelObstacleData obstacle;
	obstacle.type = Kind<ObstacleType>(element.attribute("kind"));
	ReadPlace(element, offset, obstacle);
	obstacle.angle = Number(element.attribute("angle"), 0.f);
	if(const pugi::xml_attribute rotate = element.attribute("rotate"))
		obstacle.rotateType = Kind<MoveableRotateType>(rotate);
	obstacle.settings = ReadAction(element);
	if(const pugi::xml_attribute stick = element.attribute("stick")) {
		obstacle.SetShapePreset(ObstacleShapePreset::Stick);
		obstacle.ChangeShapePresetSettings(Point(stick.value()));
	} else {
		for(vec2 corner : TraceShape(element))
			obstacle.points.emplace_back(corner, 0.f);
	}
	return obstacle;
}
