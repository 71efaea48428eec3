/*
 * Gives a level's outlines, paths and beams as coloured polylines, and draws a range of levels as
 * one SVG picture with a cell for each stage. Draw walks the levels and hands their stages to a
 * Sheet, which appends each to a shared text stream; Finish then wraps that stream in the svg
 * element, as only then is the number of rows known. The cells reuse GuideLines, so edges, paths
 * and beams come from one place. A line's kind travels only as its colour, which the sheet
 * compares to choose width and opacity.
 */
#include "level/authoring/LevelSheet.h"

#include <sstream>

#include "core/Math.h"
#include "level/HazardKinds.h"
#include "level/LevelXml.h"
#include "level/authoring/StageCheck.h"

namespace LevelSheet {

namespace {

constexpr Color NORMAL_EDGE{0.f, 1.f, 0.f, 1.f};
// Indexed by the number of an iron edge's actionMode, so the order must match that enum and a new
// mode needs a colour here.
constexpr Color IRON_EDGES[] = {{.8f, .8f, .8f, 1.f}, {1.f, 0.f, 0.f, 1.f}, {1.f, .92f, .016f, 1.f}};
constexpr Color PATH_COLOR{1.f, 1.f, 1.f, .5f};
constexpr Color ELECTRICITY_COLOR{.38f, .77f, 1.f, 1.f};

// Serves stars and hazards alike, as it needs only their LevelObjectData part. Objects without a
// path add nothing.
template<class Object>
void AddPaths(std::vector<GuideLine> &lines, const std::vector<Object> &objects)
{
	for(const LevelObjectData &object : objects) {
		const PathData &path = object.pathData;
		if(!path.IsPath())
			continue;
		GuideLine line{{}, PATH_COLOR};
		if(path.spline) {
			// Twelve steps for each point: a spline of 4 points gets 48 steps and thus 49 samples,
			// since the loop includes both 0 and 1.
			const int steps = 12 * int(path.points.size());
			for(int i = 0; i <= steps; ++i)
				line.points.push_back(Math::PointOnSpline(path.points, float(i) / steps));
		} else {
			line.points.assign(path.points.begin(), path.points.end());
		}
		lines.push_back(std::move(line));
	}
}

}

std::vector<GuideLine> GuideLines(const LevelStageData &stage, LevelMode levelMode)
{
	std::vector<GuideLine> lines;
	const LevelShapeData &shape = stage.shape;
	// Counts the iron corners met so far, because ironEdgeSettings has entries for these alone.
	// With corners normal, iron, normal, iron, the second takes setting 0 and the fourth setting
	// 1. An iron edge beyond the settings keeps the normal colour.
	size_t iron = 0;
	for(size_t i = 0; i < shape.points.size(); ++i) {
		Color color = NORMAL_EDGE;
		if(shape.points[i].type == ShapePointType::Iron && iron < shape.ironEdgeSettings.size())
			color = IRON_EDGES[int(shape.ironEdgeSettings[iron++].actionMode)];
		// An edge belongs to the corner it starts from. The modulo closes the outline: of 4
		// corners, the last edge runs from 3 back to 0.
		lines.push_back({{shape.points[i].point, shape.points[(i + 1) % shape.points.size()].point}, color});
	}
	AddPaths(lines, stage.GetStars(levelMode));
	ForEachHazardKind(stage, [&](const auto &hazards) { AddPaths(lines, hazards); });
	for(const LevelElectricPodData &pod : stage.electricPods)
		if(const auto *partner =
				pod.HasBeam() ? LevelElectricPodData::Find(stage.electricPods, pod.connectId) : nullptr)
			lines.push_back({{pod.position, partner->position}, ELECTRICITY_COLOR});
	return lines;
}

namespace {

// In board units. The background drawn in each cell is 6.3 by 9.2, which leaves a narrow gap
// between neighbours.
constexpr float CELL_WIDTH = 6.4f;
constexpr float CELL_HEIGHT = 9.4f;
constexpr int COLUMNS = 9;
constexpr float PIXELS_PER_UNIT = 40.f;
constexpr float MOST_PIXELS = 32000.f; // no taller picture can be drawn

// Builds the picture, y up, in board units.
class Sheet {
public:
	explicit Sheet(const LevelReferences &references) : references(references) {}

	void Add(const LevelData &level, int number, int stageNumber, const LevelStageData &stage)
	{
		// Cells fill row by row. For count 10 the column is 1 and x is 9.6; the integer division
		// gives row 1 and y is 14.1.
		const float x = (count % COLUMNS + .5f) * CELL_WIDTH;
		const float y = (count / COLUMNS + .5f) * CELL_HEIGHT;
		++count;
		const Color color = references.setSettings.at(level.setId).editorColor;
		svg << "<g transform='translate(" << x << ' ' << y << ")'>";
		svg << "<rect x='-3.15' y='-4.6' width='6.3' height='9.2' rx='.2' fill='" << Rgb(color * .28f) << "'/>";
		// SVG has y down and boards have y up, so the board is drawn inside a flipped group. The
		// labels come after this group is closed, or their text would stand upside down.
		svg << "<g transform='scale(1 -1)'>";
		Frame();
		std::vector<vec2> outline;
		for(const LevelShapePointData &corner : stage.shape.points)
			outline.push_back(corner.point);
		// The shadow. Later shapes cover earlier ones, so it must come before the board itself.
		Polygon(outline, Rgb(color * .55f), vec2(.06f, -.14f));
		Polygon(outline, Rgb(color));
		// Overloads choose the drawing by hazard type, so each kind passed here needs a Draw that
		// takes it.
		ForEachHazardKind(stage, [this](const auto &hazards) {
			for(const auto &hazard : hazards)
				Draw(hazard);
		});
		for(const LevelDecalData &decal : stage.shape.decals)
			Circle(decal.position, decal.unbinded ? .2f : decal.scale.x, "none", "#fff6", .03f);
		for(const GuideLine &line : GuideLines(stage, LevelMode::Casual))
			Line(line);
		for(const LevelStarData &star : stage.GetStars(LevelMode::Casual))
			Star(star);
		svg << "</g>";
		// Any problem turns the title red; what the problems are is not written.
		const auto problems = StageCheck::FindProblems(stage);
		Label(-4.2f, std::to_string(number) + "." + std::to_string(stageNumber) + " " + level.name,
			problems.empty() ? "#fff" : "#f66");
		Label(4.45f,
			LevelXml::Text(stage.GetTargetPercent(LevelMode::Casual)) + " / " +
				LevelXml::Text(stage.GetTargetPercent(LevelMode::Ninja)) + " in " + std::to_string(stage.slashCount),
			"#bbb");
		svg << "</g>\n";
	}

	std::string Finish() const
	{
		const float width = COLUMNS * CELL_WIDTH;
		// Rounds up to full rows: 10 stages give 18 / 9 = 2 rows, 18.8 units high.
		const float height = (count + COLUMNS - 1) / COLUMNS * CELL_HEIGHT;
		// 85 rows are 799 units and still get 40 pixels each; from 86 rows on the scale shrinks,
		// width included, to keep the height within the limit.
		const float scale = std::min(PIXELS_PER_UNIT, MOST_PIXELS / height);
		std::ostringstream picture;
		picture << "<svg xmlns='http://www.w3.org/2000/svg' width='" << width * scale << "' height='" << height * scale
				<< "' viewBox='0 0 " << width << ' ' << height << "' font-family='Quicksand' font-weight='bold'>"
				<< "<rect width='100%' height='100%' fill='#15171c'/>\n"
				<< svg.str() << "</svg>\n";
		return picture.str();
	}

private:
	// Drops alpha, so whoever needs opacity must write it separately, as Line does.
	static std::string Rgb(Color color)
	{
		const ivec2 rg = glm::round(vec2(color) * 255.f);
		return "rgb(" + std::to_string(rg.x) + "," + std::to_string(rg.y) + "," + std::to_string(int(color.b * 255.f)) +
			   ")";
	}

	// Writes only an attribute, so the caller must have left its tag open.
	void Points(const std::vector<vec2> &points)
	{
		svg << " points='";
		for(vec2 point : points)
			svg << point.x << ',' << point.y << ' ';
		svg << "'";
	}

	// Where boards may lie.
	void Frame()
	{
		const vec2 size = StageCheck::BOARD_MAX - StageCheck::BOARD_MIN;
		svg << "<rect x='" << StageCheck::BOARD_MIN.x << "' y='" << StageCheck::BOARD_MIN.y << "' width='" << size.x
			<< "' height='" << size.y << "' fill='none' stroke='#fff' stroke-opacity='.12' stroke-width='.02'/>";
	}

	void Polygon(const std::vector<vec2> &points, const std::string &fill, vec2 move = vec2(0.f))
	{
		svg << "<polygon transform='translate(" << move.x << ' ' << move.y << ")' fill='" << fill << "'";
		Points(points);
		svg << "/>";
	}

	void Line(const GuideLine &line)
	{
		// Beams between pods pass this test too and come out as thick as iron edges. The colour
		// check keeps straight paths of two points thin.
		const bool isIron = line.points.size() == 2 && line.color != NORMAL_EDGE && line.color != PATH_COLOR;
		svg << "<polyline fill='none' stroke-linecap='round' stroke='" << Rgb(line.color) << "' stroke-opacity='"
			<< (line.color == NORMAL_EDGE ? .35f : line.color.a) << "' stroke-width='" << (isIron ? .12f : .03f) << "'";
		Points(line.points);
		svg << "/>";
	}

	void Circle(vec2 place, float radius, const char *fill, const char *stroke = "#2b2030", float width = .04f)
	{
		svg << "<circle cx='" << place.x << "' cy='" << place.y << "' r='" << radius << "' fill='" << fill
			<< "' stroke='" << stroke << "' stroke-width='" << width << "'/>";
	}

	void Ray(vec2 place, float angle, float length, const char *stroke, float width)
	{
		const vec2 end = place + Math::RotateVector(vec2(length, 0.f), angle);
		svg << "<line x1='" << place.x << "' y1='" << place.y << "' x2='" << end.x << "' y2='" << end.y << "' stroke='"
			<< stroke << "' stroke-width='" << width << "' stroke-linecap='round'/>";
	}

	void Star(const LevelStarData &star)
	{
		// By their kinds' numbers.
		constexpr const char *COLORS[] = {
			"#fff", "#ffd54a", "#ff8a3c", "#8a6cff", "#d7e6ff", "#e0402c", "#59b7ff", "#ff9ac0", "#9fd356", "#b8bec8"};
		// The type's number indexes the ten colours above, so a new star type needs an entry there
		// as well.
		const float radius = StageCheck::StarRadius(star.type);
		Circle(star.position, radius, COLORS[int(star.type)]);
		// Two eyes, placed and sized in proportion to the radius: at .5 they sit .175 to either
		// side and .05 up.
		for(float side : {-.35f, .35f})
			Circle(star.position + vec2(side, .1f) * radius, radius * .2f, "#2b2030", "none");
	}

	void Draw(const LevelObstacleData &obstacle)
	{
		const auto points = obstacle.DrawPoints();
		Polygon({points.begin(), points.end()}, obstacle.type == ObstacleType::Wood ? "#7a4a22" : "#39414d");
	}

	void Draw(const LevelElectricPodData &pod) { Circle(pod.position, StageCheck::MACHINE_RADIUS * 1.5f, "#3070d0"); }

	void Draw(const LevelFlamethrowerData &thrower)
	{
		// The flame goes first, so that the machine covers its root.
		Ray(thrower.position, thrower.angle, thrower.size, FIRE, .3f);
		Circle(thrower.position, StageCheck::MACHINE_RADIUS * 1.5f, "#703020");
	}

	void Draw(const LevelWindBladeData &wheel)
	{
		Circle(wheel.position, wheel.size, "none", "#fff", .05f);
		Circle(wheel.position, StageCheck::MACHINE_RADIUS, "#9fe8ff");
	}

	void Draw(const LevelDeathRingData &ring)
	{
		Circle(ring.position, ring.radius, "none", ColorOf(ring.settings), .1f);
	}

	void Draw(const LevelDeathStickData &stick)
	{
		// The position is the stick's middle, so step back half its length and draw the whole from
		// there. At the origin with length 2 and angle 0 it runs from -1 to 1.
		const vec2 end = stick.position - Math::RotateVector(vec2(stick.length / 2.f, 0.f), stick.rotationStartAngle);
		Ray(end, stick.rotationStartAngle, stick.length, ColorOf(stick.settings), .15f);
	}

	void Draw(const LevelDragonData &dragon)
	{
		// The body trails behind, opposite to the dragon's angle, which is in degrees.
		Ray(dragon.position, dragon.angle + 180.f, 1.8f, "#30b070", .3f);
		Circle(dragon.position, .35f, "#50e090");
	}

	static constexpr const char *FIRE = "#ff6a20";
	static const char *ColorOf(const LevelObjectActionSettings &settings)
	{
		return settings.actionMode == ObjectActionMode::Fire ? FIRE : "#d040ff";
	}

	void Label(float y, const std::string &text, const char *color)
	{
		svg << "<text x='-3' y='" << y << "' font-size='.34' fill='" << color << "'>" << LevelXml::Text(text)
			<< "</text>";
	}

	const LevelReferences &references;
	std::ostringstream svg;
	// Stages added so far: both the next free cell and, in Finish, what sets the height.
	int count = 0;
};

}

// Levels count from 1 and last is included: 3 to 5 draws indices 2, 3 and 4. A last beyond the end
// stops at the final level, and a level without stages takes no cell.
std::string Draw(const std::vector<LevelData> &levels, const LevelReferences &references, int first, int last)
{
	Sheet sheet(references);
	for(size_t i = first - 1; i < levels.size() && int(i) < last; ++i)
		for(size_t k = 0; k < levels[i].stages.size(); ++k)
			sheet.Add(levels[i], int(i + 1), int(k + 1), levels[i].stages[k]);
	return sheet.Finish();
}

}
