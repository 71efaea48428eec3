/*
 * Turns hand-written XML into level records and checks it on the way. The constructor loads
 * settings, outlines and shared pieces first, because reading a stage looks up names in all three.
 * AddLevels walks a file through ForEach, ReadLevel builds each level from its stages, and
 * ReadStage fills in numbers, outline, iron and objects in that order. References are resolved
 * once, after the last file is read. The member current follows the element at hand, so that
 * ForEach can add file and line to a FormatError.
 */
#include "level/authoring/LevelSource.h"

#include <algorithm>

#include "core/Math.h"
#include "engine/base/Files.h"
#include "level/LevelXml.h"
#include "level/authoring/OutlineDrawing.h"
#include "level/authoring/SourceWords.h"

using namespace SourceWords;

namespace {

template<class T>
const T &Find(const std::map<std::string, T> &things, const std::string &name)
{
	const auto found = things.find(name);
	if(found == things.end())
		throw FormatError("nothing is called \"" + name + "\"");
	return found->second;
}

// The corner that is nearest to the point.
size_t NearestCorner(const std::vector<LevelShapePointData> &corners, vec2 point)
{
	const auto nearer = [point](const auto &a, const auto &b) {
		return glm::distance(a.point, point) < glm::distance(b.point, point);
	};
	// On a tie the first corner wins. An empty list gives 0, so callers that use the result as an
	// index need at least one corner.
	return std::min_element(corners.begin(), corners.end(), nearer) - corners.begin();
}

// The shape as the element stretches, mirrors, turns and moves it.
std::vector<vec2> Place(std::vector<vec2> corners, pugi::xml_node element)
{
	const vec2 stretch = Point(element.attribute("stretch"), vec2(1.f));
	const vec2 mirror(IsYes(element.attribute("flip")) ? -1.f : 1.f, 1.f);
	const float turn = Number(element.attribute("turn"), 0.f);
	const vec2 middle = Point(element.attribute("at"), vec2(0.f));
	// Stretch and mirror come before the turn, so they act along the shape's own axes. With
	// stretch (1.5, 1), flip, no turn and at (1, 0), the corner (2, 1) becomes (-3, 1) and ends at
	// (-2, 1).
	for(vec2 &corner : corners)
		corner = Math::RotateVector(corner * stretch * mirror, turn) + middle;
	// Mirroring makes clockwise corners run anticlockwise. Reversing the list restores the
	// direction that iron edges and the crossings in OutlineDrawing rely on.
	if(mirror.x < 0.f)
		std::reverse(corners.begin(), corners.end());
	return stretch == vec2(1.f) ? corners : OutlineDrawing::WithoutShortEdges(std::move(corners));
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
	// The function keeps its own copy of the table, which is a local of the constructor. A type or
	// level that is not listed has 0 hp.
	references.bossHp = [bossHps](BossType type, int level) {
		const auto hp = bossHps.find({type, level});
		return hp == bossHps.end() ? 0.f : hp->second;
	};

	ForEach("Shapes.xml", [this](pugi::xml_node element) {
		Expect(element, {"name", "mirror"});
		shapes[element.attribute("name").value()] = {element.text().get(), IsYes(element.attribute("mirror"))};
	});
	// The two maps hold handles into pieces.xml, not copies, so they are filled after the document
	// has reached its member and work only while it stays there.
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
	// The text is kept beside the parsed tree, because ForEach counts its newlines to find a line.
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

// Readers call this before they use an element: it sets current for the messages, and a misspelt
// attribute throws instead of quietly leaving a default.
void LevelSource::Expect(pugi::xml_node element, std::initializer_list<std::string_view> attributes, bool hasPlace)
{
	static constexpr std::string_view PLACE_WORDS[] = {
		"at", "path", "round", "straight", "backwards", "start", "floats"};
	current = element;
	for(pugi::xml_attribute attribute : element.attributes())
		if(std::ranges::find(attributes, attribute.name()) == attributes.end() &&
			!(hasPlace && std::ranges::find(PLACE_WORDS, attribute.name()) != std::end(PLACE_WORDS)))
			throw FormatError(std::string("unknown: ") + attribute.name());
}

std::vector<vec2> LevelSource::TraceShape(pugi::xml_node element) const
{
	const std::string name = element.attribute("shape").value();
	const Drawing &drawing = Find(shapes, name);
	const float size = Number(element.attribute("size"), 1.f);
	// Trace throws rather than return fewer than three corners, so an empty entry can only mean
	// that this size has not been traced yet.
	std::vector<vec2> &corners = drawing.traced[size];
	if(corners.empty())
		corners = OutlineDrawing::Trace(drawing.path, drawing.isMirrored, size);
	return corners;
}

LevelFile LevelSource::ReadLevels(const std::vector<std::string> &filenames)
{
	LevelFile file;
	// A score from an earlier call must not reach these levels. Within one call it carries over
	// from file to file until another file states its own.
	scoreDifficulty.reset();
	for(const std::string &filename : filenames)
		AddLevels(file, filename);
	references.Resolve(file.levels);
	return file;
}

LevelFile LevelSource::ReadMainLevels()
{
	std::vector<std::string> files;
	for(const auto &entry : std::filesystem::directory_iterator(folder / "campaign"))
		files.push_back("campaign/" + entry.path().filename().string());
	// directory_iterator gives no fixed order, and the order decides the level ids. Names compare
	// as text, so 10.xml comes before 2.xml.
	std::ranges::sort(files);
	files.insert(files.begin(), "Levels.xml");
	return ReadLevels(files);
}

LevelFile LevelSource::ReadDailyLevels()
{
	return ReadLevels({"DailyChallenge.xml", "DailyComposed.xml"});
}

void LevelSource::AddLevels(LevelFile &file, const std::string &filename)
{
	ForEach(filename, [&](pugi::xml_node element) {
		if(const pugi::xml_attribute version = element.parent().attribute("version"))
			file.version = Utils::ParseInt(version.value());
		if(const pugi::xml_attribute score = element.parent().attribute("score"))
			scoreDifficulty = Utils::ParseFloat(score.value());
		LevelData level = ReadLevel(element);
		// Ids run on across the files of one call: after 12 levels the next is 13, and a written
		// number must agree. Id and score are set after ReadLevel, so its round trip does not
		// check them.
		level.id = int(file.levels.size() + 1);
		level.scoreDifficultyModifier = scoreDifficulty;
		if(const pugi::xml_attribute number = element.attribute("number"); number && number.as_int() != level.id)
			throw FormatError("this is level " + std::to_string(level.id));
		file.levels.push_back(std::move(level));
	});
}

LevelFile LevelSource::ReadShapes()
{
	LevelFile file;
	for(const auto &[name, drawing] : shapes) {
		LevelData &level = file.levels.emplace_back();
		level.name = name;
		LevelStageData &stage = level.stages.emplace_back();
		for(vec2 corner : OutlineDrawing::Trace(drawing.path, drawing.isMirrored, 1.f))
			stage.shape.points.push_back({corner});
		stage.stars[0].emplace_back().type = StarType::Standard;
	}
	references.Resolve(file.levels);
	return file;
}

LevelData LevelSource::ReadLevel(pugi::xml_node element)
{
	Expect(element, {"number", "name", "set", "part", "seed", "disabled"});
	LevelData level;
	level.name = element.attribute("name").value();
	level.dcPartId = int(Number(element.attribute("part"), 0.f));
	level.isDisabled = IsYes(element.attribute("disabled"));
	level.setId = IndexOf(references.setSettings, element.attribute("set").value());
	for(pugi::xml_node stage : element.children())
		level.stages.push_back(ReadStage(stage));
	// What comes out is what the game would read.
	LevelData read(LevelXml::Parse(level.GetXMLString(true))->first_child());
	// A value that gets lost or changed on the way through XML makes the two differ, so a new
	// field has to be both written and read there.
	if(read != level)
		throw FormatError("the level's file would not hold all that stands here");
	return read;
}

LevelStageData LevelSource::ReadStage(pugi::xml_node element)
{
	Expect(element,
		{"shape", "size", "stretch", "flip", "at", "turn", "border", "difficulty", "remain", "ninja", "slashes"});
	LevelStageData stage;
	// What the stage itself says goes before its difficulty.
	const pugi::xml_node difficulty = Find(difficulties, element.attribute("difficulty").value());
	// The stage wins over its difficulty for each attribute by itself: it can set slashes and
	// still take remain and ninja from the difficulty.
	const auto number = [&](const char *name) {
		const pugi::xml_attribute own = element.attribute(name);
		return Utils::ParseFloat((own ? own : difficulty.attribute(name)).value());
	};
	// Set before the objects are read, because ReadBoss puts the default percents back.
	stage.targetPercents = {number("remain"), number("ninja")};
	stage.slashCount = int(number("slashes"));
	ReadOutline(element, stage.shape);
	if(const pugi::xml_attribute border = element.attribute("border"))
		stage.shape.border.id = IndexOf(references.shapeBorders, border.value());
	ReadIronEdges(element, stage.shape);
	ReadObjects(difficulty, {}, stage);
	ReadObjects(element, {}, stage);
	return stage;
}

void LevelSource::ReadOutline(pugi::xml_node element, LevelShapeData &shape)
{
	std::vector<vec2> corners = TraceShape(element);
	for(pugi::xml_node part : element.children()) {
		const std::string_view kind = part.name();
		if(kind != "join" && kind != "bite")
			continue;
		Expect(part, {"shape", "size", "stretch", "flip", "turn", "at"});
		// Parts are placed in the coordinates of the shape before it is moved, and each works on
		// what the ones before it left. The stage's own stretch, flip, turn and at come last and
		// carry the parts along.
		corners =
			(kind == "join" ? OutlineDrawing::Join : OutlineDrawing::Bite)(corners, Place(TraceShape(part), part));
	}
	for(vec2 corner : Place(std::move(corners), element))
		shape.points.push_back({OutlineDrawing::Rounded(corner)});
}

void LevelSource::ReadIronEdges(pugi::xml_node stage, LevelShapeData &shape)
{
	std::vector<LevelObjectActionSettings> settings(shape.points.size());
	for(pugi::xml_node element : stage.children("iron")) {
		Expect(element, {"from", "to", "burns", "vanishes"});
		const size_t end = NearestCorner(shape.points, Point(element.attribute("to"), vec2(0.f)));
		size_t corner = NearestCorner(shape.points, Point(element.attribute("from"), vec2(0.f)));
		// The mark on a corner stands for the edge that starts there, so end itself is not marked.
		// With 6 corners, from 4 to 1 marks 4, 5 and 0; equal ends mark nothing.
		while(corner != end) {
			shape.points[corner].type = ShapePointType::Iron;
			settings[corner] = ReadAction(element);
			corner = (corner + 1) % shape.points.size();
		}
	}
	// Settings are stored per iron corner, in corner order, not per iron element: iron at corners
	// 0, 4 and 5 gives entries 0, 1 and 2. Where elements overlap, the later one's settings stay.
	for(size_t i = 0; i < shape.points.size(); ++i)
		if(shape.points[i].type == ShapePointType::Iron)
			shape.ironEdgeSettings.push_back(settings[i]);
}
