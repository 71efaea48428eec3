/*
 * Plays NP levels in a running game and checks the rules that reach beyond a single board. A test
 * sends text commands through Do, waits until play goes on, and then reads the level, the saved
 * user data or the objects in the scene. The four boards of a level share one budget of slashes,
 * so the expected counts carry over from board to board and start afresh only with a new run. Wins
 * recorded before a level is opened set up the streak it starts with.
 */
#include <gmock/gmock.h>

#include "core/EventManager.h"
#include "data/InGameItemKeys.h"
#include "engine/scene/Template.h"
#include "level/Level.h"
#include "ninjaplus/GameControllerNP.h"
#include "ninjaplus/LevelBuilderNP.h"
#include "ninjaplus/QuestDataNP.h"
#include "ninjaplus/UserDataNP.h"
#include "play/PlayedGame.h"
#include "play/powerups/BonusController.h"
#include "ui/PopupController.h"
#include "ui/popups/PreBoosterButton.h"

class LevelNP : public PlayedGame {
protected:
	// Hides the Open of PlayedGame, so a test that wants the main game has to call
	// PlayedGame::Open by its full name.
	void Open(int level)
	{
		Do("scene GameNP level_set_name=Main level_mode=1 level=" + std::to_string(level));
		Do("wait 0.1\nuntil playing");
	}
	static int Slashes() { return Level().remainingSlashCount(); }
	// Let time pass, so that the next slash counts.
	void Pause() { Do("wait 0.4"); }
};

TEST_F(LevelNP, LevelsAreBuiltWithoutTouchingTheMainOnes)
{
	Do("until scene Menu");
	const auto main = Data().GetLevels(Level::mainLevelSetName);
	// A copy, not a reference: comparing the main levels with themselves at the end would prove
	// nothing.
	const std::vector<LevelData> before = *main;
	for(int number = 1; number <= 100; ++number) {
		const auto level = LevelBuilderNP::Build(number);
		// These two checks end the test on failure, because the lines below dereference the level
		// and index its four stages.
		ASSERT_TRUE(level) << number;
		ASSERT_EQ(level->stages.size(), 4u) << number;
		for(size_t i = 0; i < 4; ++i) {
			const LevelStageData &stage = level->stages[i];
			// The target is the share of the shape that may remain. An uncut board stands at 1, so
			// a target has to lie below that to ask for any cut.
			EXPECT_LT(stage.GetTargetPercent(LevelMode::Ninja), 1.f) << number;
			for(size_t other = 0; other < i; ++other)
				EXPECT_NE(stage.shape.points, level->stages[other].shape.points) << number;
		}
	}
	EXPECT_EQ(*main, before);
	EXPECT_EQ(LevelBuilderNP::SlashBudget(4), 18);
	EXPECT_EQ(LevelBuilderNP::SlashBudget(10), 15);
}

TEST_F(LevelNP, SlashesLastForAllBoards)
{
	Open(1);
	EXPECT_EQ(Slashes(), 18);
	Pause();
	Hit();
	// The second hit follows without a pause and must cost nothing: two hits take the count from
	// 18 to 17, not to 16.
	Hit();
	EXPECT_EQ(Slashes(), 17);
	EXPECT_EQ(Level().status(), GameStatus::StageFailed);
	Do("until playing 10");
	EXPECT_EQ(Slashes(), 17);
	Pause();
	WinStage();
	EXPECT_EQ(Slashes(), 16);
	Do("until playing 10");
	EXPECT_EQ(Level().stage(), 1);
	EXPECT_EQ(Slashes(), 16);
	// Whoever ends a board with the last one gets another.
	while(Slashes() > 1) {
		// Each hit costs one slash and fails the board, which then starts again. The wait for play
		// is needed, or the next hit would come while the board is still over and the loop would
		// not get nearer to its end.
		Hit();
		Do("until playing 10\nwait 0.4");
	}
	// Spends the last slash on a win. The count is 0 for a moment, and the next board opens with
	// 1, so a won board is never followed by one that cannot be played.
	WinStage();
	EXPECT_EQ(Slashes(), 0);
	Do("until playing 10");
	EXPECT_EQ(Level().stage(), 2);
	EXPECT_EQ(Slashes(), 1);

	// A restart from the pause menu begins a new run: first board, full budget. The boards lost on
	// the way were not lost levels, so no fail is recorded.
	Do("back\nuntil popup Pause\nwait 0.5\npress Restart\nwait 0.5\nuntil playing");
	EXPECT_EQ(Level().stage(), 0);
	EXPECT_EQ(Slashes(), 18);
	EXPECT_EQ(UserDataNP::GetNumFailsInCurrentLevel(), 0);
}

TEST_F(LevelNP, CutsAndUnusedSlashesAreWorthPoints)
{
	Open(1);
	// A second score keeper gets the same targets and the same cuts as the game. Its totals are
	// the expected ones, so this test needs no fixed number for the slice score.
	std::vector<NewScoreKeeper::ShapeScoreParameters> stages;
	for(const LevelStageData &stage : Level().levelData().stages)
		stages.push_back({.isNinjaMode = true,
			.targetSlashCount = stage.slashCount,
			.targetPercentage = stage.GetTargetPercent(LevelMode::Ninja)});
	NewScoreKeeper expected(stages, std::nullopt, std::nullopt, 1);
	for(int stage = 0; stage < 2; ++stage) {
		ClearBoard();
		// Every board takes two slashes, one that leaves it unfinished and one that wins it. That
		// leaves 16 after the first board and 14 after the second.
		for(const bool wins : {false, true}) {
			Pause();
			// Has to be read before the slash, since the score depends on the difference between
			// the shape before and after it.
			const float before = Level().shapePercent();
			if(wins)
				WinStage();
			else
				Do("slash -4 2 4 2 0.05");
			EXPECT_LT(Level().shapePercent(), before);
			expected.AddSliceScore(Level().shapePercent(), before - Level().shapePercent(), 0);
		}
		EXPECT_EQ(Slashes(), 16 - 2 * stage);
		expected.GuaranteeScore();
		expected.AddNinjaScoreFromExtraMoves(18, Slashes());
		expected.CurrentShapeFinished();
		const LevelResult result = Level().Result();
		EXPECT_EQ(result.sliceScore, expected.score().sliceScore);
		// With 16 of 18 slashes left the first board gives 16/18 of 2500, which is 2222. The
		// second adds 14/18 of 2500, which is 1944, and the sum is 4166.
		EXPECT_EQ(result.TotalScore(), expected.score().totalScore());
		// Each of the four boards counts for a quarter.
		EXPECT_EQ(result.extraMoveScore, stage == 0 ? 2222 : 4166);
		Do("until playing 10");
	}
}

TEST_F(LevelNP, NothingCoversAnotherPartOfTheHud)
{
	Open(4);
	WinStage();
	Do("until playing 10");
	ASSERT_TRUE(Level().boss());
	PowerUps().AddShieldPowerUp(true);
	Wait(3.f);
	// From narrow to wide: the width is 0.45, 0.75 and about 0.56 of the height. The objects are
	// looked up and measured anew after each resize, as their places depend on it.
	for(const std::string size : {"540x1200", "900x1200", "640x1136"}) {
		Do("resize " + size + "\nwait 0.1");
		const Bounds face = Object::FindInScene("Boss Panel")->Get<SpriteRenderer>()->WorldBounds();
		const Object &bar = *Object::FindInScene("Boss Bar");
		EXPECT_NEAR(face.min.x, bar.Find("bg")->Get<SpriteRenderer>()->WorldBounds().min.x, .08f) << size;
		// However little is left of him, it can be seen.
		Level().ShowBossLife(.01f, 0.f);
		// The bar starts at the left edge of the face, so with one hundredth of his life left it
		// still has to reach past the right edge of the face.
		EXPECT_GT(bar.Find("bar")->Get<MeshRenderer>()->WorldBounds().max.x, face.max.x) << size;
		for(const Renderer *mark : Object::FindInScene("stageBar")->GetAllBelow<Renderer>())
			EXPECT_GT(mark->WorldBounds().min.x, face.max.x) << size;
		const float counter =
			Object::FindInScene("Slash Counter")->Find("plate")->Get<SpriteRenderer>()->WorldBounds().min.y;
		for(const SpriteRenderer *icon : Object::FindInScene("icons")->GetAllBelow<SpriteRenderer>())
			EXPECT_LT(icon->WorldBounds().max.y, counter) << size;
	}
}

// The last slash can go with a hit or with a cut; help must get the player going again either way.
TEST_F(LevelNP, WhoeverBuysSlashesPlaysOn)
{
	for(const bool byHit : {true, false}) {
		Open(1);
		// Pays for the purchase; it is set again in each round because the round before has spent
		// from it.
		Data().SetHardCoin(100, true);
		while(Slashes() > 1) {
			Hit();
			Do("until playing 10\nwait 0.4");
		}
		if(byHit)
			Hit();
		else
			Do("slash -4 2.4 4 2.4 0.05");
		EXPECT_EQ(Slashes(), 0);
		Do("until popup Extra Slash Buy\nwait 0.5\npress Purchase\nwait 3\nuntil playing 10");
		EXPECT_EQ(Slashes(), Booster::Settings().extraSlashCount);
		EXPECT_EQ(Object::FindInScene("counter")->Get<Label>()->Text(), std::to_string(Slashes()));
		// After a hit the player goes on with a whole board, where the share is exactly 1. After a
		// cut he keeps the board as he had cut it, so the share is below 1.
		EXPECT_EQ(Level().shapePercent() == 1.f, byHit);
		Pause();
		WinStage();
	}
}

// Whatever else is left to chance, and however often the player has cut the board before.
TEST_F(LevelNP, ABoardThrowsTheSameBonusesInEachRun)
{
	// Makes ThrowBonus accessible by naming it in a public using declaration. The member pointer
	// taken through it still belongs to GameControllerNP, so it can be applied to the running
	// level, which is no Cutting.
	struct Cutting : GameControllerNP {
		using GameControllerNP::ThrowBonus;
	};
	std::string thrown;
	const Subscription subscription = EventManager::OnBonusThrowed.Subscribe(
		[&](const Bonus *bonus) { thrown += std::string(NameOf(bonus->type())) + ' '; });
	// Returns the names of the bonuses thrown during these cuts alone, in order, as one string
	// that can be compared between runs.
	const auto cut = [&](int times) {
		thrown.clear();
		for(; times > 0; --times) {
			(static_cast<GameControllerNP &>(Level()).*&Cutting::ThrowBonus)(.5f, {}, {}, vec3(0.f));
			Do("wait 0.6");
		}
		return thrown;
	};
	for(const BonusType type : {BonusType::Bamboo, BonusType::Bomb, BonusType::Ice, BonusType::Shield})
		Data().BonusUnlocked(type, false);
	Do("skip-tutorials");
	std::set<std::string> first, second;
	// Each run has another random seed. The sets drop equal strings, so a single entry after four
	// runs means that all runs threw the same.
	for(int run = 0; run < 4; ++run) {
		Random::Seed(run);
		Open(2);
		// Until he has been thrown all the slashes that he can earn.
		first.insert(cut(12));
		// Cuts 0 to 3 more times, depending on the run. The next board must not depend on how many
		// cuts came before it.
		cut(run);
		WinStage();
		Do("until playing 10");
		second.insert(cut(6));
	}
	// Just one entry, and not an empty one: runs that throw nothing at all would also be equal.
	EXPECT_THAT(first, testing::ElementsAre(testing::Ne("")));
	EXPECT_THAT(second, testing::ElementsAre(testing::Ne("")));
}

TEST_F(LevelNP, OnlyTheMainGameEarnsAchievements)
{
	std::vector<Achievement> earned;
	AchievementManager::Init({.playerId = [] { return std::string("Ann"); },
		.signIn = nullptr,
		.report = [&earned](Achievement achievement, auto &&) { earned.push_back(achievement); },
		.showAchievements = nullptr});
	// Three used shields, a Doom star blown up by a power-up and a board won with one slash: one
	// deed for each achievement expected at the end. The same deeds are done in both games.
	const auto showSkill = [this] {
		for(int shield = 0; shield < 3; ++shield) {
			Object::FindInScene("bonusController")
				->Get<BonusController>()
				->GenerateBonus(BonusType::Shield, {}, {}, vec3(0.f));
			Do("wait 0.6\npress Bonus\nwait 0.5");
		}
		Level().ExplodeStarByPowerUp(*Level().AddStar(StarType::Doom, {}, 0.f, {}, false, 1.f), true);
		WinStage();
	};
	Open(1);
	showSkill();
	EXPECT_THAT(earned, testing::IsEmpty());
	PlayedGame::Open(4);
	showSkill();
	// A superset is enough, since the same play may earn other achievements as well.
	EXPECT_THAT(earned,
		testing::IsSupersetOf({Achievement::ARMORED_WARRIOR, Achievement::BOMB_SQUAD, Achievement::SUPER_SLASH}));
}

TEST_F(LevelNP, ABonusGivesSlashes)
{
	Open(1);
	Bonus &bonus = *Template::Instantiate("Bonus")->Get<Bonus>();
	bonus.Init(BonusType::ExtraMoves, 2);
	EventManager::BonusUsed(&bonus);
	EXPECT_EQ(Slashes(), 20);
}

TEST_F(LevelNP, ChosenBoostersHelpInOneLevel)
{
	const std::string offer = "press Play\nuntil popup Level Start\nwait 0.5";
	// Looks only in the topmost popup, so the offer has to be open. Tapping a chosen booster again
	// takes the choice back.
	const auto tap = [](BoosterType type) {
		for(PreBoosterButton *button :
			PopupController::Instance()->TopPopup()->content()->Owner().GetAllBelow<PreBoosterButton>())
			if(button->boosterType() == type)
				button->Owner().Parent()->Send("OnPreBoosterButtonUp", static_cast<Button *>(button));
	};
	const auto owned = [](BoosterType type) {
		return Data().GetInGameItem(InGameItemKeys::GetBoosterKey(type))->count();
	};
	Do("until scene Menu\nwait 1\nown ExtraSlash 5\nown ExtraBamboo 5\npress Ninja Plus\nuntil scene MapNP\nwait 1");
	Do(offer);
	// One of them is chosen and laid back.
	for(const BoosterType type : {BoosterType::ExtraBamboo, BoosterType::ExtraSlash, BoosterType::ExtraBamboo})
		tap(type);
	Do("press Play\nuntil scene GameNP\nuntil playing");
	EXPECT_EQ(Slashes(), 18 + Booster::Settings().extraSlashCount);
	// The booster belonged to the run before. After the restart the budget is the plain 18 again,
	// and no second one is taken from the player.
	Do("back\nuntil popup Pause\nwait 0.5\npress Restart\nwait 0.5\nuntil playing");
	EXPECT_EQ(Slashes(), 18);

	// Whoever does not start after all has chosen nothing.
	Do("scene MapNP\nuntil scene MapNP\nwait 1\n" + offer);
	tap(BoosterType::ExtraSlash);
	Do("back\nwait 1\n" + offer + "\npress Play\nuntil scene GameNP\nuntil playing");
	EXPECT_EQ(Slashes(), 18);
	// Of 5 only the one that was really played with is gone. The choice that was left with back,
	// and the one laid back in the popup, cost nothing.
	EXPECT_EQ(owned(BoosterType::ExtraSlash), 4);
	EXPECT_EQ(owned(BoosterType::ExtraBamboo), 5);
}

TEST_F(LevelNP, AStreakHelpsOnceInEachRun)
{
	// Three wins in a row are enough for the shield as well as for the extra slash after each
	// board.
	for(int i = 0; i < 3; ++i)
		UserDataNP::RecordLevelComplete();
	Open(4);
	Pause();
	// A shield takes the first hit.
	Hit();
	EXPECT_EQ(Level().status(), GameStatus::Playing);
	EXPECT_EQ(Slashes(), 18);
	Do("wait 0.6");
	WinStage();
	Do("until playing 10");
	// The win costs one slash and the streak gives one back: 18 - 1 + 1 = 18. The same holds for
	// the second board.
	EXPECT_EQ(Slashes(), 18);
	Pause();
	WinStage();
	Do("until playing 10");
	EXPECT_EQ(Slashes(), 18);

	Do("back\nuntil popup Pause\nwait 0.5\npress Restart\nwait 0.5\nuntil playing");
	Pause();
	Hit();
	EXPECT_EQ(Level().status(), GameStatus::Playing);
	EXPECT_EQ(Slashes(), 18);
}

TEST_F(LevelNP, AStreakStrengthensTheFirstSlashAlone)
{
	for(int i = 0; i < 2; ++i)
		UserDataNP::RecordLevelComplete();
	Open(4);
	ClearBoard();
	for(const float strength : {1.5f, 1.f}) {
		Pause();
		// Progress holds the share that counts towards the target, while the other value is the
		// true area. A strengthened slash moves the first further than the second.
		const float left = Level().Progress().shapePercent, area = Level().shapePercent();
		Do(strength > 1.f ? "slash -4 2.2 4 2.2 0.05" : "slash -4 1.9 4 1.9 0.05");
		const float cut = area - Level().shapePercent();
		EXPECT_GT(cut, 0.f);
		// If the first slash removes 0.1 of the area, the progress must fall by 0.15, and for the
		// second slash by just 0.1. The tolerance is one hundredth of the cut.
		EXPECT_NEAR(left - Level().Progress().shapePercent, cut * strength, cut * .01f);
	}
}

TEST_F(LevelNP, WhoeverGivesUpLosesOnce)
{
	UserDataNP::RecordLevelComplete();
	Open(2);
	Do("back\nuntil popup Pause\nwait 0.5\npress End Game\nuntil popup Level Failed\nwait 3");
	EXPECT_EQ(UserDataNP::GetCurrentStreak(), 0);
	EXPECT_EQ(UserDataNP::GetNumFailsInCurrentLevel(), 1);
	// Leaving the popup is the second point where a loss could be recorded; the count has to stay
	// at 1.
	Do("press Cancel\nuntil scene MapNP");
	EXPECT_EQ(UserDataNP::GetNumFailsInCurrentLevel(), 1);
}

TEST_F(LevelNP, AWonLevelStaysWon)
{
	Open(1);
	for(int stage = 0; stage < 3; ++stage) {
		static_cast<GameControllerNP &>(Level()).ForceStageComplete();
		Do("until playing 10");
	}
	WinStage();
	ASSERT_EQ(Level().status(), GameStatus::LevelCompleted);
	// The player has it all, even if the game ends now.
	EXPECT_EQ(UserDataNP::GetLastCompletedLevel(), 1);
	EXPECT_EQ(UserDataNP::GetNumTrophies(), 1);
	// Giving up after the win must not count as a loss, which would set the streak back to 0.
	Level().UserDidGiveUp();
	EXPECT_EQ(UserDataNP::GetCurrentStreak(), 1);
	Do("until popup Level Complete\nwait 1\npress Next\nuntil scene MapNP\nwait 4");
	EXPECT_EQ(UserDataNP::GetNumTrophies(), 1);
	// The main game keeps its own progress, so a level won here leaves it at none.
	EXPECT_EQ(Data().userData().LastFinishedLevel("Main", LevelMode::Ninja), 0);
}

TEST_F(LevelNP, AMissionIsPaidOnce)
{
	for(int i = 0; i < 3; ++i)
		UserDataNP::RecordLevelComplete();
	Do("until scene Menu\nscene MapNP\nuntil scene MapNP\nwait 2\npress Quests\nuntil popup Quests Popup\nwait 0.5");
	// The place is noted once, and all taps go there. Pressing by name would depend on the button
	// still being there after the first tap.
	const vec3 place = Object::FindInScene("Collect")->WorldPosition();
	for(int tap = 0; tap < 3; ++tap)
		Do("down " + std::to_string(place.x) + " " + std::to_string(place.y) + "\nup\nwait 0.1");
	EXPECT_EQ(UserDataNP::GetNumTrophies(), 3 + 5);
	Restart();
	EXPECT_EQ(UserDataNP::GetNumTrophies(), 3 + 5);
}

TEST_F(LevelNP, TheRewardOfOneMissionFulfilsAnother)
{
	for(int i = 0; i < 3; ++i)
		UserDataNP::RecordLevelComplete();
	QuestDataNP quests = QuestDataNP::CreateNew();
	quests.questItems.push_back({QuestItemType::FinishLevel, 2, RewardType::Trophies, 5});
	quests.questItems.push_back({QuestItemType::ReachTrophies, 3 + 5, RewardType::Trophies, 10});
	quests.highestAddedReachTrophiesQuest = 3 + 5;
	// Saves the changed quests without paying anything, so the player still has 3 trophies when
	// the popup opens.
	UserDataNP::RecordQuestCollected(quests.ToJson(), 0);
	const auto badge = [] {
		const Object &object = *Object::FindInScene("collectButtonWarning");
		return object.IsActive() ? object.GetBelow<Label>()->Text() : "";
	};
	Do("until scene Menu\nscene MapNP\nuntil scene MapNP\nwait 2\npress Quests\nuntil popup Quests Popup\nwait 0.5");
	// The first collected mission lifts the trophies from 3 to 8 and so fulfils the goal of 8,
	// which leaves two to collect. A single one is shown as an exclamation mark, and with none the
	// badge is hidden.
	for(const char *left : {"2", "!", ""}) {
		Do("press Collect\nwait 2");
		EXPECT_EQ(badge(), left);
	}
	EXPECT_EQ(UserDataNP::GetNumTrophies(), 3 + 5 + 5 + 10);
}
