/*
 * Tests the tools that turn the source data into levels, together with the levels they produce.
 * Real data is packed, parsed and played by TrialPlayer, while the composer and the error messages
 * are tried on copies in a TempFolder. Outlines and stage checks work on small shapes written
 * here. The last test damages level text at random and sends it through the readers, the resolver,
 * the checks and the writer, where a FormatError is the one accepted way to fail.
 */
#include <gmock/gmock.h>

#include <cstdlib>
#include <random>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "level/FileVersionHelper.h"
#include "level/LevelXml.h"
#include "level/Roadblock.h"
#include "level/Segmentation.h"
#include "level/SpecialEventData.h"
#include "level/authoring/GameDataPack.h"
#include "level/authoring/LevelComposer.h"
#include "level/authoring/LevelSource.h"
#include "level/authoring/OutlineDrawing.h"
#include "level/authoring/StageCheck.h"
#include "level/authoring/TrialPlayer.h"
#include "support/TempFolder.h"

using testing::ElementsAre;
using testing::HasSubstr;

// SOURCE_DIR has to be defined by the build as a string literal, because it is joined to the path
// at compile time.
static const std::string data = SOURCE_DIR "/resources/data";

static std::vector<LevelData> ReadAll(const pugi::xml_document &document)
{
	std::vector<LevelData> levels;
	for(pugi::xml_node element : LevelXml::FindElements(document, "lvl"))
		levels.emplace_back(element);
	return levels;
}

TEST(GameData, HoldsWhatTheGameReads)
{
	// The pack maps file names to finished texts. Using at makes a missing file end the test with
	// an exception, not with an empty text.
	const auto files = GameDataPack::Make(data);
	const auto main = LevelXml::Parse(files.at("LevelData"));
	const std::vector<LevelData> levels = ReadAll(*main);
	EXPECT_EQ(levels.size(), 430u);
	EXPECT_EQ(FileVersionHelper::GetLevelDataVersion(*main), 73);
	EXPECT_EQ(LevelXml::FindElements(*main, "roadblock").size(), 14u);
	EXPECT_FALSE(LevelXml::FindElements(*main, "tutorialData").empty());
	EXPECT_EQ(FileVersionHelper::GetSettingsVersion(*LevelXml::Parse(files.at("GameSettings"))), 78);

	const auto daily = LevelXml::Parse(files.at("DailyChallengeData"));
	int parts[3] = {};
	// The part of a daily level serves as an index here, so it has to be 0, 1 or 2. Each part must
	// offer at least 40 levels.
	for(const LevelData &level : ReadAll(*daily))
		++parts[level.dcPartId];
	EXPECT_THAT(parts, testing::Each(testing::Ge(40)));

	// Written and read again, all is as it was.
	for(const auto *document : {&*main, &*daily}) {
		// The levels were read from the form for the game, so names and presets are already absent
		// and the comparison loses nothing by writing that form again. The version 1 is a filler
		// that the levels do not carry.
		const std::vector<LevelData> before = ReadAll(*document);
		const std::string text = LevelEditorFileHelper::GetXMLString({LevelFileFormat::Standard, 1, before}, false);
		EXPECT_EQ(ReadAll(*LevelXml::Parse(text)), before);
	}
}

TEST(GameData, TellsWhereASourceIsWrong)
{
	const TempFolder folder;
	// LevelSource reads these from the same folder as the levels, so the real ones are copied
	// beside the faulty file.
	for(const char *file : {"GameSettings.xml", "Shapes.xml", "Pieces.xml"})
		std::filesystem::copy(data + "/" + file, folder / file);
	const auto messageOf = [&](const std::string &stage) {
		AtomicFile::Replace(folder / "Levels.xml",
			"<levels version=\"1\">\n<level name=\"a\" set=\"Jade Garden\">\n" + stage + "\n</level></levels>");
		try {
			LevelSource(folder / "").ReadLevels({"Levels.xml"});
		} catch(const FormatError &error) {
			return std::string(error.what());
		}
		return std::string();
	};
	const std::string stage = "<stage shape=\"Melon\" difficulty=\"Calm\"";
	// The stage used as a base must be correct by itself, so that the messages below can come only
	// from what is added to it.
	EXPECT_EQ(messageOf(stage + " />"), "");
	EXPECT_THAT(messageOf("<stage shape=\"Melone\" difficulty=\"Calm\" />"), HasSubstr("Levels.xml:3: "));
	EXPECT_THAT(messageOf(stage + " colour=\"red\" />"), HasSubstr("Levels.xml:3: unknown: colour"));
	// An error inside a child is reported at the line of the child, not at that of its stage.
	EXPECT_THAT(messageOf(stage + ">\n<star kind=\"Bright\" /></stage>"), HasSubstr("Levels.xml:4: "));
	EXPECT_THAT(messageOf(stage + ">\n<star kind=\"Fast\" at=\"1\" /></stage>"), HasSubstr("Levels.xml:4: "));
}

TEST(Outline, FollowsItsDrawing)
{
	// Two quarter arcs of radius 2 draw the right half, the flag mirrors it to the left, and the
	// scale 1.5 makes the radius 3.
	const auto circle = OutlineDrawing::Trace("M 0,2 A 2 2,0 A 2 0,-2", true, 1.5f);
	for(size_t i = 0; i < circle.size(); ++i) {
		EXPECT_NEAR(glm::length(circle[i]), 3.f, .002f);
		// The remainder joins the last point to the first, so the closing edge is checked too. It
		// would be too short if a point on the mirror axis were kept twice.
		EXPECT_GE(glm::distance(circle[i], circle[(i + 1) % circle.size()]), OutlineDrawing::MIN_EDGE);
	}
	// The mirrored points follow in reverse order, which keeps the ring clockwise and free of
	// crossings.
	EXPECT_THAT(OutlineDrawing::Trace("M 1,1 L 1,-1", true, 1.f),
		ElementsAre(vec2(1.f, 1.f), vec2(1.f, -1.f), vec2(-1.f, -1.f), vec2(-1.f, 1.f)));
	// In turn: nothing drawn, no start, a coordinate missing, an unknown letter, an arc of radius
	// 1 between points 4 apart, two points that enclose no area, and letters in place of numbers.
	for(const char *bad :
		{"", "L 1,1", "M 0,0 L 1", "M 0,0 X 1,1", "M 0,0 A 1 4,0 L 0,-1", "M 0,0 L 1,1", "M 0,0 L x,y"})
		EXPECT_THROW(OutlineDrawing::Trace(bad, false, 1.f), FormatError) << bad;
}

TEST(Outline, JoinsAndBites)
{
	// The square reaches to x = 2 and the block from 1 to 3, so their outlines cross at 2,1 and
	// 2,-1. Joining follows the block out to 3 between these points, and biting follows it in to
	// 1.
	const std::vector<vec2> square = {{-2, -2}, {-2, 2}, {2, 2}, {2, -2}};
	const std::vector<vec2> block = {{1, -1}, {1, 1}, {3, 1}, {3, -1}};
	// Where the ring starts is left open, so the points are compared without order.
	EXPECT_THAT(
		OutlineDrawing::Join(square, block), testing::UnorderedElementsAre(vec2(-2, -2), vec2(-2, 2), vec2(2, 2),
												 vec2(2, 1), vec2(3, 1), vec2(3, -1), vec2(2, -1), vec2(2, -2)));
	EXPECT_THAT(
		OutlineDrawing::Bite(square, block), testing::UnorderedElementsAre(vec2(-2, -2), vec2(-2, 2), vec2(2, 2),
												 vec2(2, 1), vec2(1, 1), vec2(1, -1), vec2(2, -1), vec2(2, -2)));
	// Shapes that do not touch cannot become one outline, and neither can a square that a bar from
	// -3 to 3 cuts in two.
	EXPECT_THROW(OutlineDrawing::Join(square, {{5, 5}, {5, 6}, {6, 6}}), FormatError);
	EXPECT_THROW(OutlineDrawing::Bite(square, {{-3, -1}, {-3, 1}, {3, 1}, {3, -1}}), FormatError);
}

TEST(StageCheck, FindsWhatSpoilsAStage)
{
	const std::string star = "<strs><s><t>1</t></s></strs>";
	const auto problemsOf = [](const std::string &stage) {
		const auto document = LevelXml::Parse("<stg>" + stage + "</stg>");
		return StageCheck::FindProblems(LevelStageData(document->first_child()));
	};
	const std::string square = "<shp><ps>-2,-2,0,-2,2,0,2,2,0,2,-2,0</ps></shp>";
	// This board and star have no problem, so what a case below reports comes from its own change.
	EXPECT_THAT(problemsOf(square + star), ElementsAre());
	struct Case {
		std::string stage;
		const char *problem;
	};
	// Most cases change one thing about the good stage. One fault may bring further messages, so
	// the expected one need only be among them. Sizes count, not just centres: a star at 1.9
	// leaves a board that ends at 2. Movers are checked along their whole path, so a star that
	// starts at -1.5 still meets the obstacle in the middle.
	for(const Case &one : {Case{star, "the board has no outline"},
			{"<shp><ps>-2,-2,0,2,-2,0,2,2,0,-2,2,0</ps></shp>" + star, "the board does not run clockwise"},
			{"<shp><ps>-2,-2,0,2,2,0,2,-2,0,-2,2,0</ps></shp>" + star, "the board crosses itself"},
			{"<shp><ps>-2,-2,0,-2,5,0,2,5,0,2,-2,0</ps></shp>" + star,
				"the board lies under the bars or beside the screen"},
			{"<shp><ps>-2,-2,0,-2,2,0,-1.8,2,0,2,2,0,2,-2,0</ps></shp>" + star,
				"the board has a very short edge at -2,2"},
			{"<shp><ps>-2,-2,0,-2,0,0,-3,0.1,0,-2,0.2,0,-2,2,0,2,2,0,2,-2,0</ps></shp>" + star,
				"the board has a needle at -3,0.1"},
			{"<shp><ps>-2,-2,1,-2,2,1,2,2,1,2,-2,0</ps><ie><s /><s /><s /></ie></shp>" + star,
				"too little of the edge can be cut"},
			{"<shp><ps>-2,-2,1,-2,2,0,2,2,0,2,-2,0</ps></shp>" + star,
				"iron edges and their settings differ in number"},
			{square, "there is no star"}, {"<p>1</p>" + square + star, "the share that must remain is no share"},
			{square + "<strs><s><t>1</t><p>1.9,0</p></s></strs>", "Star 1 leaves the board"},
			{square + "<strs><s><t>1</t><path><ps>0,0,5,0</ps></path></s></strs>", "Star 1 leaves the board"},
			{square + "<strs><s><t>1</t></s><s><t>2</t><p>0.3,0</p></s></strs>", "Star 2 starts on Star 1"},
			{square + star + "<drgs><d><path><ps>-2.7,0,2.7,0</ps></path></d></drgs>",
				"Dragon 1 cannot finish its path"},
			{square + star + "<dss><d><path><ps>-2.7,0,2.7,0</ps></path></d></dss>",
				"Death Stick 1 cannot finish its path"},
			{square + star + "<fts><f><p>0,2</p></f></fts>", "Flamethrower 1 leaves the board"},
			{square + star + "<obs><o><t>1</t><p>1.9,0</p><ps>-0.2,-0.2,-0.2,0.2,0.2,0.2,0.2,-0.2</ps></o></obs>",
				"Obstacle 1 hangs over the edge"},
			{square + "<strs><s><t>9</t><path><ps>-1.5,0,1.5,0</ps></path></s></strs>"
					  "<obs><o><t>1</t><ps>-0.2,-0.2,-0.2,0.2,0.2,0.2,0.2,-0.2</ps></o></obs>",
				"Star 1 comes upon an obstacle"},
			{square + star + "<obs><o><t>1</t><ps>-1,-1,-1,1,1,1,1,-1</ps></o></obs>", "Star 1 starts in an obstacle"}})
		EXPECT_THAT(problemsOf(one.stage), testing::Contains(one.problem)) << one.stage;
	// Two wide rooms are joined by a neck from x = -0.1 to 0.1, so no edge is short and the
	// outline does not cross itself, yet the passage is just 0.2 wide.
	EXPECT_THAT(
		problemsOf("<shp><ps>-2,-3,0,-2,-1,0,-0.1,-1,0,-0.1,0,0,-0.1,1,0,-2,1,0,-2,3,0,2,3,0,2,1,0,0.1,1,0,0.1,0,0,"
				   "0.1,-1,0,2,-1,0,2,-3,0</ps></shp>" +
				   star),
		testing::Contains(HasSubstr("the board is too narrow")));
}

// A hasty player manages each level, and the later ones as often as planned; if not, nobody will enjoy them.
TEST(Levels, CanBeWon)
{
	// The trial player draws random numbers; a fixed seed makes the shares of wins the same on
	// each run.
	Random::Seed(1);
	const LevelComposer composer(data);
	const LevelFile file = LevelSource(data).ReadMainLevels();
	// The first 31 levels are played one by one, after that one in 14 (indices 31, 45, 59 and so
	// on) to keep the running time bearable.
	for(size_t i = 0; i < file.levels.size(); i += i < 31 ? 1 : 14) {
		const LevelData &level = file.levels[i];
		const float wins = TrialPlayer::Play(level.stages, LevelMode::Casual, 60).wins;
		if(i < 31)
			EXPECT_GT(wins, .3f) << level.id << " " << level.name;
		else
			EXPECT_GT(wins, composer.PlannedWins(level.id) - .2f) << level.id << " " << level.name;
		// One win in 40 games is a share of 0.025, so a single win is enough.
		EXPECT_GT(TrialPlayer::Play(level.stages, LevelMode::Ninja, 40).wins, .02f) << level.id << " " << level.name;
	}
}

TEST(Levels, KeepTheCampaignsRhythm)
{
	const LevelFile file = LevelSource(data).ReadMainLevels();
	std::set<BossType> bosses;
	for(const LevelData &level : file.levels) {
		bool hasSeveral = false;
		const BossType boss = level.GetBossType(hasSeveral);
		bosses.insert(boss);
		// Outside level 31 a boss appears exactly when the number is divisible by 10.
		if(level.id != 31) {
			EXPECT_EQ(boss != BossType::None, level.id % 10 == 0) << level.id;
		}
		const bool isLastOfSection = level.id > 50 && !Roadblock::GetRoadblockId(level.id).empty();
		if(isLastOfSection) {
			// Numbers start at 1 and indices at 0, so the index level.id gives the following
			// level: 100 is compared with 101. This needs levels in order and without gaps, and no
			// roadblock behind the last one, or the index would run past the end.
			EXPECT_NE(level.setId, file.levels[level.id].setId) << level.id;
		}
	}
	// Levels without a boss add None to the set, so five entries mean four kinds of boss.
	EXPECT_EQ(bosses.size(), 5u);
}

// What is composed follows from the plan and the seeds alone, and leaves what people made.
TEST(LevelComposer, MakesTheSameLevelsAgain)
{
	const TempFolder folder;
	for(const char *file : {"GameSettings.xml", "Shapes.xml", "Pieces.xml"})
		std::filesystem::copy(data + "/" + file, folder / file);
	// A small plan of its own keeps this test independent of the real campaign: three levels in
	// one section and three daily challenges.
	AtomicFile::Replace(folder / "Campaign.xml",
		"<campaign easy='0.97' hard='0.9' wave='0.1'>"
		"<star kind='Standard' since='1' weight='1'/><rim since='1' weight='1'/>"
		"<section from='1' to='3' file='campaign/a.xml' set='Jade Garden' decals='Crane' "
		"litter='Petal' stars='Fast' groups='Fence' "
		"shapes='Melon,Drum,Owl,Bell,Fan,Gourd,Frog,Duck,Pine,Sun,Key,Axe,Kite,Pear,Crab,Bat,Lute,Scroll'/>"
		"<daily from='1' to='3' file='daily.xml' tension='0.1,0.1,0.1' wins='0.95,0.9,0.9'/></campaign>");
	std::filesystem::create_directories(folder / "campaign");
	// Level 2 is there before composing starts. It must stay letter by letter, while its
	// neighbours are made around it.
	const std::string own = "<level number=\"2\" name=\"Mine\" set=\"Jade Garden\" />";
	AtomicFile::Replace(folder / "campaign/a.xml", "<levels>" + own + "</levels>");
	const auto compose = [&] {
		// A new composer for each run carries no state over, so the second result can depend on
		// nothing but the files, which by then include the levels composed first.
		EXPECT_TRUE(LevelComposer(folder / "").Compose(1, 3));
		return Files::Read(folder / "campaign/a.xml").content;
	};
	const std::string once = compose();
	EXPECT_THAT(once, HasSubstr(own));
	EXPECT_THAT(once, HasSubstr("number=\"3\""));
	EXPECT_EQ(compose(), once);
	EXPECT_THAT(once, HasSubstr("<decal"));
	EXPECT_TRUE(LevelComposer(folder / "").ComposeDaily(1, 3));
	const std::string daily = Files::Read(folder / "daily.xml").content;
	for(const char *level : {"number=\"1\"", "part=\"0\"", "part=\"1\"", "part=\"2\""})
		EXPECT_THAT(daily, HasSubstr(level));
	// The composed levels already have their decorations, so decorating must succeed without
	// changing a letter.
	EXPECT_TRUE(LevelComposer(folder / "").Decorate());
	EXPECT_EQ(Files::Read(folder / "campaign/a.xml").content, once);
}

namespace {

// Breaks a text in the ways in which files break, and in those that readers fear.
std::string Damage(std::string text, std::mt19937 &random)
{
	static const std::string scraps[] = {"-1", "99999999999", "1e38", "nan", ",", ",,", "<", "</stg>", "<stgs>",
		"<lvl>", "0x10", "<![CDATA[1]]>", "&#0;", "", "-", "<ps>", "</ps>", "<Segment type='a'><Default>", "\xff\xfe",
		std::string(3000, '9')};
	// Gives a number from 0 to count - 1. A count of 0 is treated as 1, which avoids a division by
	// zero.
	const auto pick = [&random](size_t count) { return random() % std::max<size_t>(count, 1); };
	for(size_t i = 0, count = 1 + pick(6); i < count; ++i) {
		const size_t at = pick(text.size());
		switch(pick(4)) {
		// Swaps up to 11 characters for a scrap; the empty scrap merely deletes them.
		case 0:
			text.replace(at, pick(12), scraps[pick(std::size(scraps))]);
			break;
		case 1:
			text.resize(at);
			break;
		// Any byte may result, including zero and those that are not valid in UTF-8.
		case 2:
			text[at] = char(random());
			break;
		default:
			text.insert(at, text.substr(pick(text.size()), pick(400)));
		}
		// Cutting may leave nothing. The added space gives the next round at least one character
		// to index.
		text += ' ';
	}
	return text;
}

void ReadEverything(const std::string &text, const LevelReferences &references)
{
	// Failing with FormatError is fine for damaged text; any other exception leaves this function
	// and fails the test.
	pugi::xml_document document;
	// The parser keeps what stood before the damage.
	document.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_fragment);
	// These two stand outside the try block on purpose of the check: they must cope with any tree
	// without throwing.
	Segmentation::VerifySegmentation(document);
	Segmentation::SegmentDocument(document, {{"a", "b"}});
	try {
		std::vector<LevelData> levels = ReadAll(document);
		// The checks get stages whose references are resolved, as numbers that name nothing have
		// been replaced by then.
		references.Resolve(levels);
		for(const LevelData &level : levels)
			for(const LevelStageData &stage : level.stages)
				StageCheck::FindProblems(stage);
		const std::string written = LevelEditorFileHelper::GetXMLString({LevelFileFormat::Standard, 1, levels}, true);
		// However odd the values that were read, what is written must be XML that parses again.
		EXPECT_TRUE(LevelXml::Parse(written)) << written;
		for(pugi::xml_node element : LevelXml::FindElements(document, "roadblock"))
			RoadblockData{element};
		for(pugi::xml_node element : LevelXml::FindElements(document, "point"))
			SpecialEventData::MapPoint{element};
		// A separate object reads the damaged text as settings, so the references shared by later
		// rounds stay intact.
		LevelReferences read;
		read.ReadSetSettings(document.first_child());
		read.ReadShapeSettings(document.first_child());
	} catch(const FormatError &) {
	}
}

}

// Runs for FUZZ_SECONDS if that is set, else for a moment.
TEST(Levels, SurviveDamagedFiles)
{
	LevelSource source(data);
	std::string text;
	// Written in the form for tools, so names and presets are exposed to damage as well.
	for(const LevelData &level : source.ReadMainLevels().levels)
		text += level.GetXMLString(true) + "\n";
	// One of each that the levels do not use yet.
	text += "<lvl><stgs><stg><epods><e><id>1</id><m>1</m></e></epods><fts><f><fd>1</fd></f></fts><wnds><w /></wnds>"
			"<drs><d><set><fe>1</fe></set></d></drs><dss><d /></dss><drgs><d /></drgs></stg></stgs></lvl>"
			"<roadblock id='R1' casualStar='4'/><point><level>2</level><pos>1,2</pos></point>";
	// An unset variable means half a second. A text that is no number counts as 0, and then no
	// file is tried.
	const char *seconds = std::getenv("FUZZ_SECONDS");
	const auto end =
		std::chrono::steady_clock::now() + std::chrono::milliseconds(seconds ? 1000 * std::atoi(seconds) : 500);
	// The short run starts from seed 1 and so goes through the same sequence each time; a long run
	// gets a new seed to reach other damage.
	std::mt19937 random(seconds ? std::random_device()() : 1);
	int files = 0;
	for(; std::chrono::steady_clock::now() < end; ++files) {
		const size_t begin = random() % text.size();
		// Goes back from a random place to the nearest start of a level, or to the start of the
		// text, and takes 2000 to 7999 characters from there. The piece thus begins with a proper
		// element, and the reader gets some way before it meets the damage.
		ReadEverything(
			Damage(text.substr(text.rfind("<lvl>", begin) == std::string::npos ? 0 : text.rfind("<lvl>", begin),
					   2000 + random() % 6000),
				random),
			source.References());
	}
	// How many rounds fit depends on the speed of the machine, so the number is recorded and
	// printed, not checked.
	RecordProperty("files", files);
	std::printf("%d damaged files\n", files);
	Log::TakeErrors();
}
