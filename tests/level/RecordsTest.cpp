/*
 * Reads records from small XML texts and checks the values, the text they write and the input they
 * refuse. Read wraps a text in an element and builds the record from it; Rewrite adds writing in
 * the form for the game. The remaining tests look at what stages, levels, obstacles and paths
 * derive from the values they hold.
 */
#include <gmock/gmock.h>

#include "level/LevelData.h"
#include "level/LevelXml.h"

using testing::HasSubstr;

// The wrapper is called x for whichever record is built, so the constructors must go by the
// children and not by the name of their own element.
template<class T>
static T Read(const std::string &content)
{
	const auto document = LevelXml::Parse("<x>" + content + "</x>");
	return T(document->first_child());
}

template<class T>
static std::string Rewrite(const std::string &content)
{
	return Read<T>(content).GetXMLString(false);
}

// A plain function pointer lets records of different types share one table, as Rewrite turns each
// of them into the same signature.
struct Rewritten {
	std::string (*rewrite)(const std::string &);
	std::string read;
	std::string written;
};

// What a record leaves out when written must read as the same again.
TEST(Records, AreWrittenByTheirRules)
{
	// Some values are written even at their default, others only when they matter. The electric
	// pod without m loses its at, a1 and eon, while the one with m keeps them. A path with a
	// single point is dropped, a border of -1 too, and an iron mark of -1 is written as 1. The
	// word Fire is read as the number 1. Unknown elements vanish, and so does the name of a level
	// in this form.
	const Rewritten cases[] = {
		{Rewrite<LevelStarData>, "<t>2</t><p>1.5,-2</p><at>1</at><a1>90</a1><a2>45</a2><unknown>x</unknown>",
			"<str><t>2</t><p>1.5,-2</p><at>1</at><a1>90</a1><a2>45</a2></str>"},
		{Rewrite<LevelStarData>, "", "<str><t>0</t><p>0,0</p><at>0</at><a1>0</a1><a2>0</a2></str>"},
		{Rewrite<LevelStarData>, "<ub>0</ub><path><ps>0,0,2,0</ps><s>true</s></path>",
			"<str><t>0</t><p>0,0</p><path><ps>0,0,2,0</ps><p>0</p><s>0</s><r>0</r><c>0</c></path><ub />"
			"<at>0</at><a1>0</a1><a2>0</a2></str>"},
		{Rewrite<LevelStarData>, "<path><ps>1,1</ps></path>",
			"<str><t>0</t><p>0,0</p><at>0</at><a1>0</a1><a2>0</a2></str>"},
		{Rewrite<LevelObstacleData>,
			"<ps>0,0,0,1,1,0</ps><pst><t>1</t><s>2,1</s></pst><set><fe>Fire</fe><fi>3</fi></set>",
			"<ob><t>0</t><p>0,0</p><a>0</a><rt>0</rt><ps>0,0,0,1,1,0</ps>"
			"<set><fe>1</fe><fi>3</fi><fd>0</fd><fo>1</fo></set></ob>"},
		{Rewrite<LevelElectricPodData>, "<id>1</id><cId>-1</cId><at>2</at><a1>30</a1><eon>1</eon><ed>2</ed>",
			"<epod><id>1</id><cId>-1</cId><c>0</c><p>0,0</p></epod>"},
		{Rewrite<LevelElectricPodData>, "<id>1</id><m>1</m><eon>1</eon><edon>2.5</edon>",
			"<epod><id>1</id><cId>0</cId><c>0</c><m>1</m><at>0</at><a1>0</a1><a2>0</a2><p>0,0</p><eon>1</eon>"
			"<edon>2.5</edon></epod>"},
		{Rewrite<LevelFlamethrowerData>, "<a>-30</a>", "<ft><p>0,0</p><s>1.5</s><a>-30</a></ft>"},
		{Rewrite<LevelWindBladeData>, "<a>-30</a><rt>1</rt>",
			"<wnd><p>0,0</p><s>1.5</s><a>-30</a><bc>5</bc><rt>1</rt></wnd>"},
		{Rewrite<LevelDeathRingData>, "<a>-30</a>", "<dr><p>0,0</p><r>1.5</r><a>-30</a><s>2.5</s><set></set></dr>"},
		{Rewrite<LevelDeathStickData>, "<a>-30</a>",
			"<dr><p>0,0</p><l>1.5</l><a>-30</a><r>1</r><s>2.5</s><set></set></dr>"},
		{Rewrite<LevelDragonData>, "<a>-30</a>", "<drg><p>0,0</p><a>-30</a></drg>"},
		{Rewrite<LevelBossData>, "<t>1</t><hp>80</hp>", "<boss><t>1</t><l>1</l><hp>80</hp></boss>"},
		{Rewrite<LevelShapeData>,
			"<ps>0,0,0,4,0,-1,4,3,0</ps><ie><set /></ie><brd><id>-1</id></brd><mesh><bs>0</bs></mesh>"
			"<dcls><d><s>1,2</s></d></dcls>",
			"<shp><mesh><bs>0</bs></mesh><ps>0,0,0,4,0,1,4,3,0</ps><ie><set></set></ie>"
			"<dcls><dcl><id>0</id><p>0,0</p><s>1,2</s><r>0</r></dcl></dcls></shp>"},
		{Rewrite<LevelData>, "<n>A &amp; B</n><id>3</id><sid>2</sid><s_ts>25000</s_ts><s_ms>2</s_ms><dcpid>-1</dcpid>",
			"<lvl><id>3</id><sid>2</sid><s_ms>2</s_ms></lvl>"},
	};
	for(const Rewritten &one : cases) {
		EXPECT_EQ(one.rewrite(one.read), one.written);
		// The second pass feeds the output back in and expects the same output. A default that is
		// left out when writing but read as another value would show up here.
		const auto again = LevelXml::Parse(one.written);
		std::string content;
		// Read adds its own outer element, so only the children of the written one are passed on;
		// otherwise the record would find its values one level too deep.
		for(pugi::xml_node child : again->first_child().children()) {
			std::ostringstream text;
			child.print(text, "", pugi::format_raw);
			content += text.str();
		}
		EXPECT_EQ(one.rewrite(content), one.written);
	}
}

TEST(Records, OnlyToolsSeeNamesAndPresets)
{
	LevelData level;
	level.name = "A & B";
	level.isDisabled = true;
	LevelObstacleData obstacle;
	obstacle.SetShapePreset(ObstacleShapePreset::Stick);
	// The stage is created in place and receives a copy of the obstacle, whose preset the tools
	// store as type 1 and size 1 by 0.175.
	level.stages.emplace_back().obstacles.push_back(obstacle);
	EXPECT_THAT(level.GetXMLString(true), HasSubstr("<n>A &amp; B</n><dsb />"));
	EXPECT_THAT(level.GetXMLString(true), HasSubstr("<pst><t>1</t><s>1,0.175</s></pst>"));
	// The ampersand occurs in the name alone, so its escaped form is a sure sign of whether the
	// name was written.
	EXPECT_THAT(level.GetXMLString(false), Not(HasSubstr("&amp;")));
	EXPECT_THAT(level.GetXMLString(false), Not(HasSubstr("<pst>")));
}

TEST(Records, RefuseWhatIsNoNumber)
{
	// A number must be complete, finite and within range, with a point and not a comma for
	// decimals. Lists must have the right length: outlines come in threes, obstacle points and
	// positions in pairs, so 5, 3 and 1 numbers are refused. A trailing comma counts as a missing
	// number.
	for(const char *stage : {"<sc_n>six</sc_n>", "<p>0.3.1</p>", "<p>nan</p>", "<p>1e99</p>", "<p>0,3</p>", "<p />",
			"<bns>1,0.3,4</bns>", "<bns></bns>", "<shp><ps>0,0,0,4,0</ps></shp>", "<shp><ps>0,0,0,</ps></shp>",
			"<strs><s><p>1</p></s></strs>", "<obs><o><ps>0,0,1</ps></o></obs>", "<shp><mesh><uh>x</uh></mesh></shp>"})
		EXPECT_THROW(Read<LevelStageData>(stage), FormatError) << stage;
	// Spaces around numbers and commas, a leading plus and an exponent are allowed.
	EXPECT_NO_THROW(Read<LevelStageData>("<p> +3e-1 </p><shp><ps> 0 , 0,0</ps></shp>"));
}

TEST(Stage, TargetDependsOnModeAndBoss)
{
	struct Case {
		const char *stage;
		float casual;
		float ninja;
	};
	// Without a share of its own a stage uses 0.15, and Ninja falls back to the casual share. With
	// a boss the target follows from its health: 60 gives 1 - 0.6 = 0.4, and 80 gives 0.2.
	for(const Case &one :
		{Case{"", .15f, .15f}, Case{"<p>0.3</p>", .3f, .3f}, Case{"<p>0.3</p><p_n>0.2</p_n>", .3f, .2f},
			Case{"<m>1</m><boss><t>1</t><hp>60</hp><hp_n>80</hp_n></boss>", .4f, .2f}}) {
		const auto stage = Read<LevelStageData>(one.stage);
		EXPECT_FLOAT_EQ(stage.GetTargetPercent(LevelMode::Casual), one.casual) << one.stage;
		EXPECT_FLOAT_EQ(stage.GetTargetPercent(LevelMode::Ninja), one.ninja) << one.stage;
	}
	// Elements take effect in the order in which they stand. Once the mode is boss, a share is
	// ignored and 0.15 remains; a share read before the mode is kept.
	EXPECT_FLOAT_EQ(Read<LevelStageData>("<m>1</m><p>0.3</p>").targetPercents[0], .15f);
	EXPECT_FLOAT_EQ(Read<LevelStageData>("<p>0.3</p><m>1</m>").targetPercents[0], .3f);
}

TEST(Stage, ListsTakeElementsAloneAndNameThem)
{
	// Blanks and comments between the elements are skipped, and the names of the elements do not
	// matter.
	const auto stage = Read<LevelStageData>(
		"<strs>\n <a><t>1</t></a> <!-- none --> <b /></strs><strs><c /></strs><obs><a /></obs><obs>\n<b /><c /></obs>");
	// A second list of stars adds to the first, but its numbering starts again, so the third star
	// is called Star 1. A second list of obstacles replaces the first, which leaves b and c.
	ASSERT_EQ(stage.stars[0].size(), 3u);
	EXPECT_EQ(stage.stars[0][1].name, "Star 2");
	EXPECT_EQ(stage.stars[0][2].name, "Star 1");
	// No stars were given for Ninja, so it shares the casual ones.
	EXPECT_EQ(stage.GetStars(LevelMode::Ninja).size(), 3u);
	ASSERT_EQ(stage.obstacles.size(), 2u);
	EXPECT_EQ(stage.obstacles[1].name, "Obstacle 2");
}

TEST(Stage, KnowsWhatBurns)
{
	const std::string fire = "<set><fe>1</fe></set>";
	// Fire on an iron edge, an obstacle, a death ring or a death stick is enough by itself.
	for(const std::string &stage : {"<shp><ie>" + fire + "</ie></shp>", "<obs><o>" + fire + "</o></obs>",
			"<drs><o>" + fire + "</o></drs>", "<dss><o>" + fire + "</o></dss>"})
		EXPECT_TRUE(Read<LevelStageData>(stage).HasFireObstacle()) << stage;
	// The name of an effect is case sensitive: fire is not recognised, although Fire is.
	EXPECT_FALSE(Read<LevelStageData>("<obs><o><set><fe>fire</fe></set></o></obs>").HasFireObstacle());
}

TEST(Level, TellsItsOnlyBoss)
{
	const std::string boss = "<s><boss><t>2</t></boss></s>";
	// Starts as true so that the first call has to clear it.
	bool isMore = true;
	EXPECT_EQ(Read<LevelData>("<stgs><s />" + boss + "</stgs>").GetBossType(isMore), BossType::Time);
	EXPECT_FALSE(isMore);
	// With two bosses there is no single answer: the type is None and the flag tells this apart
	// from a level without a boss.
	EXPECT_EQ(Read<LevelData>("<stgs>" + boss + boss + "</stgs>").GetBossType(isMore), BossType::None);
	EXPECT_TRUE(isMore);
}

TEST(Obstacle, PolygonStaysWhenItsPivotMoves)
{
	LevelObstacleData obstacle;
	obstacle.SetShapePreset(ObstacleShapePreset::Stick);
	obstacle.ChangeShapePresetSettings(vec2(2.f, .2f));
	obstacle.angle = 90.f;
	// With true the polygon moves along with its pivot; with false, further down, the pivot moves
	// alone.
	obstacle.SetPosition(vec2(1.f, 1.f), true);
	const auto before = obstacle.DrawPoints();
	// The outline repeats its first point at the end, so four corners give five points.
	ASSERT_EQ(before.size(), 5u);
	EXPECT_EQ(before.front(), before.back());
	// Turned by 90 degrees, the stick has its thickness of 0.2 along x. Half of it puts this
	// corner at 1 + 0.1.
	EXPECT_NEAR(before[0].x, 1.1f, 1e-5f);
	EXPECT_NEAR(before[0].y, .8f, 1e-5f);
	obstacle.SetPosition(vec2(-1.f, 2.f), false);
	// To stay in place on the screen, the points stored relative to the pivot must change by the
	// opposite of its move, with the angle taken into account.
	for(size_t i = 0; i < before.size(); ++i)
		EXPECT_LT(glm::distance(obstacle.DrawPoints()[i], before[i]), 1e-5f);
	// The new place is given as drawn, so position and angle have to be undone before it is
	// stored. Reading it back must give 3,3 again.
	obstacle.SetDrawPoint(2, vec2(3.f, 3.f));
	EXPECT_LT(glm::distance(obstacle.DrawPoints()[2], vec3(3.f, 3.f, 0.f)), 1e-5f);
}

TEST(Path, PlacesItsObject)
{
	auto star = Read<LevelStarData>("<p>9,9</p><path><ps>0,0,2,0</ps><p>0.5</p></path>");
	// Half of the way from 0,0 to 2,0 is 1,0, which replaces the written position 9,9.
	star.UpdatePositionOnPath();
	EXPECT_EQ(star.position, vec2(1.f, 0.f));
}
