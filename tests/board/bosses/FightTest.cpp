/*
 * Plays fights against the bosses and checks hit points, attacks and what those leave on the
 * board. Meet starts a level's fight, Do carries out commands written as text, and results are
 * read from Level() and TheBoss(). Some tests raise events such as ShapeSliced or
 * DragonBreathPowerUpUsed themselves, without a slash or a button press. Timing matters: after
 * WaitForAttack, waits are counted from the moment when the attack counter rises.
 */
#include "board/bosses/BossAttackFx.h"
#include "board/bosses/BossIronCoreAction.h"
#include "board/bosses/BossSmokeAttack.h"
#include "board/bosses/BossSmokeBomb.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/audio/Audio.h"
#include "engine/scene/Template.h"
#include "play/PlayedGame.h"

namespace {

constexpr int TIME_LEVEL = 10, SMOKE_LEVEL = 20, IRON_LEVEL = 30, GENERAL_LEVEL = 31;

// Fights with the bosses of the main map.
class Fight : public PlayedGame {
protected:
	static Boss &TheBoss() { return *Level().boss(); }
	static int Attacks() { return Level().levelStats().GetBossAttackCount(TheBoss().type()); }
	// The stage starts anew, with the sword that the player chooses.
	void LoseASword(const std::string &choice = "Cancel")
	{
		Hit();
		// The popup offers stronger swords; Cancel goes on without one. Play must have resumed
		// before the caller can slash again.
		Do("until popup Boss Booster Helper\npress " + choice + "\nwait 2\nuntil playing");
	}
	void WaitForAttack()
	{
		// Small steps, so that the caller goes on shortly after the attack begins. The loop ends
		// only with an attack, so he must be able to make one; the boss of TIME_LEVEL, for
		// example, needs an earlier cut.
		for(const int before = Attacks(); Attacks() == before;)
			Do("wait 0.02");
	}
	// Of the scene's objects that have it.
	template<class T>
	static int Count(const char *name)
	{
		// One object is looked up by name, so the result is 0 or 1.
		const Object *object = Object::FindInScene(name);
		return object && object->Get<T>();
	}
	static int Clouds() { return Count<BossSmokeBomb>("Boss Smoke Cloud"); }
	static int Bombs() { return Count<BossSmokeAttack>("Boss Smoke Bomb"); }
};

TEST_F(Fight, IsWonWithTheBossesHitPoints)
{
	Meet(SMOKE_LEVEL);
	const float hitPoints = TheBoss().originalHitPoint();
	Do("slash -4 0 4 0 0.1");
	// A cut costs him 100 points times the share of the board that is lost: half the board takes
	// 50.
	EXPECT_NEAR(TheBoss().hitPoint(), hitPoints - 100.f * (1.f - Level().shapePercent()), .01f);
	EXPECT_NEAR(Level().leftPercent(), TheBoss().hitPoint() / hitPoints, 1e-5f);

	// A lost sword gives them back. With a stronger one, the same cut takes more.
	DataManager::Instance()->SetSoftCoin(1000, false);
	LoseASword("BoosterPurchase2");
	EXPECT_EQ(TheBoss().hitPoint(), hitPoints);
	ClearBoard();
	Do("slash -4 0 4 0 0.1");
	// The bought sword doubles that to 200, and hit points stop at 0.
	EXPECT_NEAR(TheBoss().hitPoint(), std::max(hitPoints - 200.f * (1.f - Level().shapePercent()), 0.f), .01f);
	Do("win");
	EXPECT_TRUE(TheBoss().isBeaten());
	EXPECT_EQ(Level().status(), GameStatus::LevelCompleted);
}

TEST_F(Fight, GoesBackInTimeUntilTheNextCut)
{
	Meet(TIME_LEVEL);
	const float hitPoints = TheBoss().originalHitPoint();
	const auto look = [] { return TheBoss().Owner().Find("body")->Get<SpriteRenderer>()->GetSprite()->name; };
	const std::string unhurt = look();
	// Nothing to turn back yet.
	Do("wait 10");
	EXPECT_EQ(Attacks(), 0);

	const int scoreBefore = Level().Result().TotalScore();
	Do("slash -4 1.5 4 1.5 0.1\nslash -4 1.1 4 1.1 0.1\nslash -4 0.7 4 0.7 0.1");
	const float wounded = TheBoss().hitPoint();
	WaitForAttack();
	Do("wait 0.6");
	EXPECT_GT(TheBoss().hitPoint(), wounded);
	EXPECT_LT(TheBoss().hitPoint(), hitPoints);
	// A cut while pieces return ends the attack, so two seconds later he has gained nothing more
	// and still looks hurt.
	Do("slash -4 0.5 4 0.5 0.1");
	const float interrupted = TheBoss().hitPoint();
	Do("wait 2");
	EXPECT_EQ(TheBoss().hitPoint(), interrupted);
	EXPECT_NE(look(), unhurt);

	WaitForAttack();
	Do("wait 6");
	// An undisturbed attack gives back everything that was cut: hit points, look, board and also
	// the score.
	EXPECT_NEAR(TheBoss().hitPoint(), hitPoints, .01f);
	EXPECT_EQ(look(), unhurt);
	EXPECT_NEAR(Level().shapePercent(), 1.f, 1e-5f);
	EXPECT_EQ(Level().Result().TotalScore(), scoreBefore);
}

TEST_F(Fight, IronStaysWhereItIsWhenPiecesReturn)
{
	Meet(TIME_LEVEL);
	// Compared by place and not by index, because corners that come back can shift the indices.
	const auto iron = [] {
		std::vector<vec2> places;
		for(const ShapePoint &corner : Level().boundaryShape().Outline().points)
			if(corner.type == ShapePointType::Iron)
				places.push_back(corner.ToVector2());
		return places;
	};
	Do("slash -4 1.5 4 1.5 0.1\nslash -4 1.1 4 1.1 0.1");
	const auto &corners = Level().boundaryShape().Outline().points;
	const auto lowest = std::ranges::min_element(corners, {}, &ShapePoint::y);
	Level().AddIronEdge(int(lowest - corners.begin()));
	const std::vector<vec2> armoured = iron();
	ASSERT_EQ(armoured.size(), 1u);
	WaitForAttack();
	Do("wait 6");
	EXPECT_NEAR(Level().shapePercent(), 1.f, 1e-5f);
	EXPECT_EQ(iron(), armoured);
	EXPECT_EQ(Level().ironEdges().size(), 1u);
}

// What was cut before a sword was lost is no cut of the new try.
TEST_F(Fight, GivesBackOnlyWhatWasCutSinceTheStageBegan)
{
	Meet(TIME_LEVEL);
	const int scoreBefore = Level().Result().TotalScore();
	Do("slash -4 1.5 4 1.5 0.1\nslash -4 1.1 4 1.1 0.1");
	ASSERT_FALSE(Level().boundaryShape().IsHistoryEmpty());
	LoseASword();
	// The new try begins with a whole board, so the old cuts must not be turned back again; the
	// attack below may only undo the one at y = .7.
	EXPECT_TRUE(Level().boundaryShape().IsHistoryEmpty());
	ClearBoard();

	Do("slash -4 0.7 4 0.7 0.1");
	WaitForAttack();
	Do("wait 6");
	EXPECT_EQ(TheBoss().hitPoint(), TheBoss().originalHitPoint());
	EXPECT_NEAR(Level().shapePercent(), 1.f, 1e-5f);
	EXPECT_EQ(Level().Result().TotalScore(), scoreBefore);
	EXPECT_TRUE(Level().boundaryShape().IsHistoryEmpty());
}

TEST_F(Fight, TheStrongerSwordLooksTheSameAfterAPowerSlash)
{
	Meet(SMOKE_LEVEL);
	const auto look = [] { return Object::FindInScene("trail")->Get<TrailRenderer>()->startColor; };
	const Color plain = look();
	Level().SetBossBooster(1);
	const Color strong = look();
	EXPECT_NE(strong, plain);
	// While the power slash lasts, its own trail hides the sword's. When it is over, the colour
	// and slash type of the booster must return, not the plain ones.
	Level().OnPowerSlashPowerUpStart();
	const Color power = look();
	EXPECT_NE(power, strong);
	Level().OnPowerSlashPowerUpDidFinished();
	EXPECT_EQ(look(), strong);
	EXPECT_EQ(Level().slashType(), SlashType::BossMid);

	// A sword chosen meanwhile shows when the power slash is over.
	Level().OnPowerSlashPowerUpStart();
	Level().SetBossBooster(2);
	EXPECT_EQ(look(), power);
	Level().OnPowerSlashPowerUpDidFinished();
	EXPECT_EQ(Level().slashType(), SlashType::BossHi);
	EXPECT_NE(look(), strong);
}

TEST_F(Fight, HidesTheBoardBehindOneCloud)
{
	Meet(SMOKE_LEVEL);
	WaitForAttack();
	Do("wait 0.4");
	EXPECT_EQ(Bombs(), 1);
	Do("wait 1.2");
	EXPECT_EQ(Clouds(), 1);
	// The next one comes when it is gone.
	Do("wait 1.5");
	EXPECT_EQ(Attacks(), 1);
	// Blows 3.1 s after the attack began. The cloud has to be gone 2.8 s later, and after another
	// 4.6 s he still must not have attacked again.
	EventManager::DragonBreathPowerUpUsed(Direction::Forward, 10.f);
	Do("wait 2.8");
	EXPECT_EQ(Clouds(), 0);
	// He needs twice his time to get over it.
	Do("wait 4.6");
	EXPECT_EQ(Attacks(), 1);
	WaitForAttack();
	// A bomb in the air when the wind blows leaves no cloud worth the name.
	Do("wait 0.6");
	EventManager::DragonBreathPowerUpUsed(Direction::Reverse, 10.f);
	Do("wait 3.4");
	EXPECT_EQ(Clouds(), 0);
}

TEST_F(Fight, LeavesAWayThroughTheIron)
{
	Meet(IRON_LEVEL);
	Do("wait 60");
	const size_t iron = Level().ironEdges().size();
	EXPECT_GE(iron, 3u);
	Do("wait 20");
	EXPECT_EQ(Level().ironEdges().size(), iron);
	// The board can still be won; whoever drives the game keeps away from iron.
	Do("win");
}

// His light takes longer to go out.
TEST_F(Fight, MayAttackEverySecond)
{
	Open(IRON_LEVEL);
	BossAttackFx &light = *Template::Instantiate("Boss Iron Light")->Get<BossAttackFx>();
	int attacks = 0;
	for(int second = 0; second < 3; ++second) {
		// The next one starts before the last light is out, and still each has to call back.
		light.Play([&] { ++attacks; });
		Do("wait 1");
	}
	EXPECT_EQ(attacks, 3);
}

TEST_F(Fight, GoesOnWhenACutGivesHimEdgesAgain)
{
	Meet(IRON_LEVEL);
	BoundaryShape &board = Level().boundaryShape();
	for(int corner = 0; corner < int(board.Outline().points.size()); ++corner)
		board.ArmourEdge(corner);
	Do("wait 10");
	EXPECT_EQ(Attacks(), 0);
	board.Reset();
	// The edges are free again, and the event for a cut sets him going.
	EventManager::ShapeSliced(.1f);
	Do("wait 10");
	EXPECT_GT(Attacks(), 0);
}

// Round boards have only short edges.
TEST_F(Fight, FindsEdgesToArmourOnEveryBoard)
{
	const DataManager &data = *DataManager::Instance();
	for(int level = 1; level <= data.GetTotalLevelCount("Main"); ++level)
		for(const LevelStageData &stage : data.GetLevelData("Main", level)->stages) {
			const bool isIron = stage.boss.type == BossType::Iron;
			if(!isIron && stage.boss.type != BossType::General)
				continue;
			const NamedValues &values = data.GetBoss(stage.boss.type)->GetBossSettings(stage.boss.level).other;
			BossIronCoreAction action;
			// Both bosses use the same search but keep the shortest length under different names.
			// The general's search also leaves out edges made by a cut.
			action.minNearEdgeLength = values.Get(isIron ? "nearEdgeLen" : "ironNearEdgeLen", 0.f);
			std::vector<ShapePoint> outline = stage.shape.Outline();
			int armoured = 0;
			// Each edge found becomes iron and counts as a neighbour in the next search, until
			// none is left to choose.
			while(const auto edge = action.FindBestShapePointIndex(outline, !isIron)) {
				outline[*edge].type = ShapePointType::Iron;
				++armoured;
			}
			EXPECT_GE(armoured, 3) << "in level " << level;
		}
}

TEST_F(Fight, NeverTiresTheGeneral)
{
	Meet(GENERAL_LEVEL);
	for(int round = 0; round < 12; ++round) {
		const int before = Attacks();
		// Cuts in rounds 0, 3, 6 and 9, at 1, .7, .4 and .1, give him something to turn back.
		if(round % 3 == 0)
			SlashAt(1.f - float(round) * .1f);
		Do("wait 14");
		EXPECT_GT(Attacks(), before) << "in round " << round;
	}
	Do("win");
}

// Whatever he was doing when the player lost a sword.
TEST_F(Fight, TheGeneralKeepsAllHisAttacks)
{
	Meet(GENERAL_LEVEL);
	Data().SetSoftCoin(100'000, false);
	const auto waitFor = [&](const std::string &attack) {
		// Attacks are recognised by their sound. What was played before is taken away first, so
		// that an old one does not count.
		Audio::TakePlayed();
		for(int seconds = 0; seconds < 200; ++seconds) {
			SlashAt(1.6f); // so that there is something to turn back
			Wait(1.f);
			if(std::ranges::count(Audio::TakePlayed(), attack, &Audio::Played::name))
				return true;
		}
		return false;
	};
	// The wind that ended his smoke has ended, too.
	EventManager::DragonBreathPowerUpUsed(Direction::Forward, 1.f);
	LoseASword("BoosterPurchase1");
	ClearBoard();
	for(const std::string interrupted : {"Boss Smoke Attack", "Boss Time Attack", "Boss Iron Attack"}) {
		ASSERT_TRUE(waitFor(interrupted)) << interrupted;
		// A second into the attack the sword is lost, and the same attack must be able to come
		// again afterwards.
		Do("wait 1");
		LoseASword("BoosterPurchase1");
		Level().OnExtraSwordPowerUpUsed();
		ClearBoard();
		EXPECT_TRUE(waitFor(interrupted)) << interrupted;
	}
}

TEST_F(Fight, OnlyARealCutStopsTheGeneralsTime)
{
	Meet(GENERAL_LEVEL);
	for(const char *y : {"1.6", "1.3", "1", "0.7", "0.4"})
		Do(std::string("slash -4 ") + y + " 4 " + y + " 0.1");
	const auto heals = [before = TheBoss().hitPoint()] { return TheBoss().hitPoint() > before; };
	// Up to 6000 steps of .02 s, or 120 s, until his hit points rise, which shows that time is
	// running back.
	for(int frames = 0; frames < 6000 && !heals(); ++frames)
		Do("wait 0.02");
	const int attacks = Attacks();
	for(const float cut : {.001f, .01f}) {
		const float before = TheBoss().hitPoint();
		// Only the event is raised and nothing is cut. A share of .001 lets the healing go on, .01
		// ends it; the .002 below merely tells the two apart.
		EventManager::ShapeSliced(cut);
		Do("wait 1");
		EXPECT_EQ(TheBoss().hitPoint() > before, cut < .002f);
		EXPECT_EQ(Attacks(), attacks);
	}
}

// An attack is on its way when the stage ends.
TEST_F(Fight, EndsWithTheStage)
{
	for(int level : {TIME_LEVEL, SMOKE_LEVEL, IRON_LEVEL}) {
		SCOPED_TRACE(level);
		Meet(level);
		Do("slash -4 1.5 4 1.5 0.1");
		WaitForAttack();
		// The attack has just begun when the stage is won. Three seconds later, neither board nor
		// iron may have changed.
		Do("wait 0.1");
		WinStage();
		const float left = Level().shapePercent();
		const size_t iron = Level().ironEdges().size();
		Do("wait 3");
		EXPECT_TRUE(TheBoss().isBeaten());
		EXPECT_EQ(Level().shapePercent(), left);
		EXPECT_EQ(Level().ironEdges().size(), iron);
		EXPECT_EQ(Bombs() + Clouds(), 0);
	}
}

TEST_F(Fight, StartsAnewFromEveryMomentOfAnAttack)
{
	// Six moments from 0 to 2.5 s on each of three levels, so that the sword is lost in different
	// phases of an attack.
	for(int level : {TIME_LEVEL, SMOKE_LEVEL, GENERAL_LEVEL})
		for(float moment = 0.f; moment < 3.f; moment += .5f) {
			SCOPED_TRACE("level " + std::to_string(level) + ", after " + std::to_string(moment) + " s");
			Meet(level);
			Do("slash -4 1.5 4 1.5 0.1");
			WaitForAttack();
			Do("wait " + std::to_string(moment));
			LoseASword();
			EXPECT_EQ(TheBoss().hitPoint(), TheBoss().originalHitPoint());
			EXPECT_EQ(Level().shapePercent(), 1.f);
			EXPECT_EQ(Bombs() + Clouds(), 0);
		}
}

}
