/*
 * Checks what survives when level data is written, read back or corrected, and which input is
 * refused. The file tests write into a TempFolder of their own and read the result through the
 * loaders. The event test feeds encrypted texts through FakeBundle, and sets a source on the
 * shared Clock that it has to take away again before it ends. The last test fills LevelReferences
 * from settings first, then lets Resolve change parsed levels in place.
 */
#include <gmock/gmock.h>

#include <sstream>

#include "core/Crypto.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "level/FileVersionHelper.h"
#include "level/LegacyLevelDataLoader.h"
#include "level/LevelEditorFileHelper.h"
#include "level/LevelReferences.h"
#include "level/LevelXml.h"
#include "level/Segmentation.h"
#include "level/SpecialEventData.h"
#include "support/TempFolder.h"

using testing::ElementsAre;

// Keeps the order of the levels, so one ElementsAre checks their number, names and order together.
static std::vector<std::string> Names(const std::vector<LevelData> &levels)
{
	std::vector<std::string> names;
	for(const LevelData &level : levels)
		names.push_back(level.name);
	return names;
}

TEST(LevelFiles, LeaveDisabledLevelsToTheTools)
{
	const TempFolder folder;
	// Of the three levels the middle one is disabled and the last has an id but no name. In the
	// file for the game the last one therefore moves from index 2 to index 1, where its id 5
	// identifies it.
	LevelFile file{LevelFileFormat::DailyChallenge, 7, std::vector<LevelData>(3)};
	file.levels[0].name = "a";
	file.levels[1].name = "b";
	file.levels[1].isDisabled = true;
	file.levels[2].id = 5;
	ASSERT_TRUE(LevelEditorFileHelper::SaveLevelsIntoXML(folder / "tools.xml", file, true));
	ASSERT_TRUE(LevelEditorFileHelper::SaveLevelsIntoXML(folder / "game.xml", file, false));

	const auto tools = LevelEditorFileHelper::LoadLevelsFromXML(folder / "tools.xml");
	EXPECT_EQ(tools->format, LevelFileFormat::DailyChallenge);
	EXPECT_EQ(tools->levels, file.levels);
	const auto game = LevelEditorFileHelper::LoadLevelsFromXML(folder / "game.xml");
	// The file for the game does not bring the format back: a daily challenge file is read as
	// Standard, while the version 7 is kept.
	EXPECT_EQ(game->format, LevelFileFormat::Standard);
	EXPECT_EQ(game->version, 7);
	ASSERT_EQ(game->levels.size(), 2u);
	EXPECT_EQ(game->levels[1].id, 5);

	// Saving no levels fails and must leave the earlier file untouched, which the version 7 still
	// found in it shows.
	file.levels.clear();
	EXPECT_FALSE(LevelEditorFileHelper::SaveLevelsIntoXML(folder / "game.xml", file, false));
	EXPECT_EQ(FileVersionHelper::GetLevelDataVersion(folder / "game.xml"), 7);
	// A path that differs in the case of its extension alone gives -1 in place of a version.
	EXPECT_EQ(FileVersionHelper::GetLevelDataVersion(folder / "game.XML"), -1);
}

TEST(LevelFiles, OfOldBecomeLevelsWithOneStage)
{
	const TempFolder folder;
	// The old layout keeps settings, shape, stars and bonus directly in the level, without a list
	// of stages. The loader has to gather them into one stage per level.
	AtomicFile::Replace(folder / "old.xml",
		"<data><version>3</version><levels>"
		"<level><name>First</name><sId>2</sId>"
		"<settings><m>0</m><p>0.3</p><sc_n>5</sc_n><s_ms>2</s_ms><lse>1</lse></settings>"
		"<shape><ps>0,0,0,0,1,0,1,0,1</ps></shape><stars><s><t>1</t></s></stars>"
		"<bonus>1,0.3</bonus><dss><d /></dss></level>"
		"<level><name>Boss</name><disabled /><settings><m>1</m><p>0.3</p></settings></level></levels></data>");
	const auto file = LevelEditorFileHelper::LoadLevelsFromXML(folder / "old.xml");
	ASSERT_TRUE(file);
	ASSERT_THAT(Names(file->levels), ElementsAre("First", "Boss"));
	const LevelData &first = file->levels[0];
	EXPECT_EQ(first.setId, 2);
	EXPECT_EQ(first.minScoreStar, 2);
	ASSERT_EQ(first.stages.size(), 1u);
	EXPECT_FLOAT_EQ(first.stages[0].targetPercents[0], .3f);
	EXPECT_EQ(first.stages[0].slashCount, 5);
	// The outline is read in threes, x, y and a mark for iron: 0,0,0 then 0,1,0 then 1,0,1. One
	// mark is set, so there is one iron edge.
	EXPECT_EQ(first.stages[0].shape.IronEdgeCount(), 1);
	EXPECT_EQ(first.stages[0].stars[0].size(), 1u);
	EXPECT_EQ(first.stages[0].bonuses.size(), 1u);
	// The old text does hold an entry in dss, but it is not carried over into the stage.
	EXPECT_TRUE(first.stages[0].deathSticks.empty());
	EXPECT_TRUE(file->levels[1].isDisabled);
	EXPECT_EQ(file->levels[1].stages[0].gameMode, GameMode::Boss);
	// For a boss level the old share 0.3 is dropped and 0 stored, unlike in the first level, which
	// keeps its 0.3.
	EXPECT_EQ(file->levels[1].stages[0].targetPercents[0], 0.f);
}

TEST(LevelFiles, WithoutLevelsAreRefused)
{
	const TempFolder folder;
	// The texts fail in turn for being empty, being no XML, lacking a version, lacking the list of
	// levels, and having a list with nothing in it. Such content gives an empty result, whereas a
	// file that does not exist throws.
	for(const char *text : {"", "no xml", "<data><levels /></data>", "<data><version>1</version></data>",
			"<data><version>1</version><levels /></data>"}) {
		AtomicFile::Replace(folder / "bad.xml", text);
		EXPECT_FALSE(LevelEditorFileHelper::LoadLevelsFromXML(folder / "bad.xml")) << text;
	}
	EXPECT_THROW(LevelEditorFileHelper::LoadLevelsFromXML(folder / "missing.xml"), FormatError);
}

static std::string Segmented(const std::string &text, const std::map<std::string, std::string> &player)
{
	auto document = LevelXml::Parse(text);
	Segmentation::SegmentDocument(*document, player);
	std::ostringstream result;
	// Raw output has no indents or line breaks and closes empty elements as <d/>, so results can
	// be compared as exact strings, whatever spacing the input had.
	document->print(result, "", pugi::format_raw | pugi::format_no_declaration);
	return result.str();
}

TEST(Segments, StandForThePlayersVariant)
{
	// This segment sits inside variant A of the outer one, so its own choice matters only when the
	// player has A for K.
	const std::string inner = "<Segment type=\"L\"><Default><d2 /></Default><B><b /></B></Segment>";
	const std::string text =
		"<x><Segment type=\"K\"><Default><d /></Default><A><a>" + inner + "</a></A></Segment><end /></x>";
	// A player without a value for K and one with the unknown value Z both get the content of
	// Default.
	EXPECT_EQ(Segmented(text, {}), "<x><d/><end/></x>");
	EXPECT_EQ(Segmented(text, {{"K", "Z"}}), "<x><d/><end/></x>");
	// Choosing A brings in the inner segment, which is resolved in turn: without a value for L it
	// becomes d2, with B it becomes b.
	EXPECT_EQ(Segmented(text, {{"K", "A"}}), "<x><a><d2/></a><end/></x>");
	EXPECT_EQ(Segmented(text, {{"K", "A"}, {"L", "B"}}), "<x><a><b/></a><end/></x>");
	// The chosen content is a segment itself.
	EXPECT_EQ(Segmented("<x><Segment type=\"K\"><Default>" + inner + "</Default></Segment></x>", {{"L", "B"}}),
		"<x><b/></x>");
	// Without a type there is nothing to look up, so the segment stays in the document as it is.
	EXPECT_EQ(Segmented("<x><Segment><Default><d/></Default></Segment></x>", {}),
		"<x><Segment><Default><d/></Default></Segment></x>");

	EXPECT_TRUE(Segmentation::VerifySegmentation(*LevelXml::Parse(text)));
	// The four texts break one rule each: a type is given, Default exists, a variant is not empty,
	// and a variant holds a single element. Verifying is stricter than replacing, which tolerates
	// a missing type.
	for(const char *bad : {"<Segment><Default><d /></Default></Segment>", "<Segment type=\"K\"><A><d /></A></Segment>",
			"<Segment type=\"K\"><Default><d /></Default><A /></Segment>",
			"<Segment type=\"K\"><Default><d /><e /></Default></Segment>"})
		EXPECT_FALSE(Segmentation::VerifySegmentation(*LevelXml::Parse(bad))) << bad;
}

namespace {

// Serves assets from memory. A name that is not in the map gives nullopt, which stands for an
// asset the bundle lacks.
class FakeBundle : public EventBundle {
public:
	std::map<std::string, std::string> texts;

	std::optional<std::string> LoadText(const std::string &assetName) override
	{
		const auto found = texts.find(assetName);
		return found == texts.end() ? std::nullopt : std::optional(found->second);
	}
	// Emptying the map makes unloading visible to the test, which later checks that no texts are
	// left.
	void Unload() override { texts.clear(); }
};

}

TEST(SpecialEvent, OpensWithSoundAssetsInItsTime)
{
	const std::string key = Crypto::MakeKey();
	const std::string levels = Crypto::Encrypt("<data><lvl /><lvl /><levelReward /></data>", key);
	const std::string points = Crypto::Encrypt("<p><point><level>2</level><pos>1,2</pos></point></p>", key);
	const auto bundle = std::make_shared<FakeBundle>();
	// Whatever name and number are asked for, the same bundle is handed out, so the outcome
	// depends on its texts alone.
	const auto find = [&](const std::string &, int) { return bundle; };
	SpecialEventData event("Spring", "url", 1, 10, 100, 200);

	std::string damaged = levels;
	damaged.resize(damaged.size() - 7);
	// The event needs both assets, each decrypted whole and with its own kind of content. The
	// cases are no assets, no map points, levels cut short by 7 characters, points in place of
	// levels, and levels in place of points.
	for(const auto &texts : {std::map<std::string, std::string>{}, {{"LevelData_New", levels}},
			{{"LevelData_New", damaged}, {"MapPoints", points}}, {{"LevelData_New", points}, {"MapPoints", points}},
			{{"LevelData_New", levels}, {"MapPoints", levels}}}) {
		bundle->texts = texts;
		EXPECT_FALSE(event.InitAssets(find, key));
	}
	EXPECT_FALSE(event.IsActive());

	bundle->texts = {{"LevelData_New", levels}, {"MapPoints", points}};
	const auto assets = event.InitAssets(find, key);
	ASSERT_TRUE(assets);
	EXPECT_EQ(assets->levels.size(), 2u);
	EXPECT_EQ(assets->levelRewards.size(), 1u);
	EXPECT_EQ(event.GetMapPoints().at(0).position, vec2(1.f, 2.f));

	int64_t now = 0;
	// The source refers to the local variable now, so it must be removed before this test returns;
	// the last call to SetGmtSource does that.
	Clock::SetGmtSource([&now] { return now; });
	// Both ends are exclusive: with the times 100 and 200 the event is active from 101 to 199.
	for(const auto &[second, isActive] :
		{std::pair(100, false), std::pair(101, true), std::pair(199, true), std::pair(200, false)}) {
		now = second;
		EXPECT_EQ(event.IsActive(), isActive) << second;
	}
	// The loop left now at 200, past the end. Two zeros lift the limits, so the event is active
	// again.
	event.UpdateTime(0, 0);
	EXPECT_TRUE(event.IsActive());
	// Setting the version it already has changes nothing. Another version closes the event and
	// unloads its bundle.
	event.SetVersion(1);
	EXPECT_TRUE(event.IsActive());
	event.SetVersion(2);
	EXPECT_FALSE(event.IsActive());
	EXPECT_TRUE(bundle->texts.empty());
	Clock::SetGmtSource({});

	// Its name would be mistaken for another set.
	bundle->texts = {{"LevelData_New", levels}, {"MapPoints", points}};
	// The bundle was filled again after the unloading and the zero times set no limit, so the name
	// alone causes this refusal.
	EXPECT_FALSE(SpecialEventData("Spring_Ninja", "url", 1, 0, 0, 0).InitAssets(find, key));
}

TEST(LevelReferences, ReplaceNumbersThatNameNothing)
{
	LevelReferences references;
	const auto settings =
		LevelXml::Parse("<s><set><shape><pId>1</pId><mesh><uh>0.5</uh><bh>0.25</bh></mesh></shape></set>"
						"<shapes><presets><a /><b><pc1>255,128,0,255</pc1><dc>255,0,0,51</dc></b></presets>"
						"<decals><a /></decals></shapes></s>");
	references.ReadSetSettings(settings->first_child());
	references.ReadShapeSettings(settings->first_child().child("shapes"));
	// Both children of the first section are sets: their names do not matter.
	ASSERT_EQ(references.setSettings.size(), 2u);
	// Presets are numbered by position from 0, so b is number 1. Colours are given from 0 to 255
	// and stored as shares: 51 / 255 = 0.2.
	EXPECT_FLOAT_EQ(references.shapePresets.at(1).decalColor.a, .2f);
	// Stands in for the table of boss health: level 1 has 10, level 2 has 20, whatever the type.
	references.bossHp = [](BossType, int level) { return 10.f * level; };

	const auto file = LevelXml::Parse("<l><lvl><stgs><stg><shp><mesh><uh>0.1</uh></mesh><ps>0,0,1,0,1,1,1,1,0</ps>"
									  "<dcls><d /><d><id>7</id></d></dcls><brd><id>3</id></brd></shp>"
									  "<strs><s><t>1</t></s><s><t>55</t></s><s><t>1</t><p>1e30,0</p></s></strs>"
									  "</stg></stgs></lvl>"
									  "<lvl><sid>-4</sid><stgs><stg><m>1</m><boss><t>9</t><l>-2</l></boss>"
									  "<shp><pId>99</pId></shp></stg></stgs></lvl></l>");
	std::vector<LevelData> levels;
	for(pugi::xml_node element : LevelXml::FindElements(*file, "lvl"))
		levels.emplace_back(element);
	references.Resolve(levels);

	const LevelStageData &stage = levels[0].stages[0];
	// The first level names no set and gets set 0, whose shape supplies preset 1 and the bevel
	// height 0.25. Its own upper height 0.1 takes precedence over the 0.5 of the set.
	EXPECT_EQ(stage.shape.presetId, 1);
	EXPECT_FLOAT_EQ(stage.shape.meshSettings.upperHeight, .1f);
	EXPECT_FLOAT_EQ(stage.shape.meshSettings.bevelHeight, .25f);
	// Two points are marked as iron, so two settings are made although the level lists none.
	EXPECT_EQ(stage.shape.ironEdgeSettings.size(), 2u);
	// There is one known decal, number 0, so the decal with id 7 is removed. Border 3 does not
	// exist either and becomes -1, which means none.
	EXPECT_EQ(stage.shape.decals.size(), 1u);
	EXPECT_EQ(stage.shape.border.id, -1);
	// Of three stars one stays: type 55 is unknown, and the other lies at 1e30, far outside any
	// board.
	EXPECT_EQ(stage.stars[0].size(), 1u);
	EXPECT_EQ(levels[1].setId, 0);
	// A stage without an outline receives one with four points.
	EXPECT_EQ(levels[1].stages[0].shape.points.size(), 4u);
	EXPECT_EQ(levels[1].stages[0].shape.presetId, 0);
	EXPECT_EQ(levels[1].stages[0].boss.level, 1);
	// The boss level -2 was raised to 1, which has 10 health here. Losing 10 of 100 leaves a
	// target of 1 - 0.1 = 0.9.
	EXPECT_FLOAT_EQ(levels[1].stages[0].GetTargetPercent(LevelMode::Casual), .9f);
	Log::TakeErrors();
}
