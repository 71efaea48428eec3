/*
 * Plays tutorials through the whole game, driven by text commands, and checks what the player
 * sees, loses and keeps. A test usually marks a tutorial as not learned, opens its level, and then
 * acts and waits by way of Do, reading the outcome from the level, the tutorial manager and the
 * user data. The reset has to come before the level opens, because the tutorial is expected to be
 * running right after that. Tests that need steps of their own put a tutorial named Own into the
 * shared list and start it by hand.
 */
#include "data/Tutorial.h"

#include <gmock/gmock.h>
#include <set>

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/scene/Lifecycle.h"
#include "play/PlayedGame.h"
#include "play/powerups/Bonus.h"
#include "play/tutorial/TutorialAsset.h"
#include "play/tutorial/TutorialHand.h"
#include "play/tutorial/TutorialMask.h"

namespace {

// The fixture adds the tutorial side to PlayedGame: opening a level as a newcomer, slashing
// between points, teaching made-up steps and listing the visible aids.
class TutorialTest : public PlayedGame {
protected:
	static TutorialManager &Tutorials() { return Level().tutorialManager(); }

	// The level as for somebody who has not learned that yet.
	void OpenNew(int level, const std::string &tutorial, LevelMode mode = LevelMode::Casual)
	{
		// Must precede Open, which picks the tutorial from what the user data says is still to be
		// learned.
		Data().userData().ResetTutorial(tutorial, false);
		Open(level, mode);
		ASSERT_EQ(Tutorials().currentTutorialName(), tutorial);
	}
	// Cuts from one point to the other and half a unit beyond both ends, so that the stroke starts
	// and stops outside the shown line. From (-2.5, 1) to (2.5, 1) it sends "slash -3 1 3 1 0.3".
	// The two points must differ, as a zero direction cannot be normalized.
	void Slash(vec2 from, vec2 to)
	{
		const vec2 margin = glm::normalize(to - from) * .5f;
		std::ostringstream line;
		line << "slash " << from.x - margin.x << " " << from.y - margin.y << " " << to.x + margin.x << " "
			 << to.y + margin.y << " 0.3";
		Do(line.str());
	}
	// Start a tutorial of these steps in level 1.
	void Teach(const std::string &steps)
	{
		pugi::xml_document document;
		// The steps go into the XML unescaped, so they must be well-formed elements. Level 0 ties
		// the tutorial to no level, and the test that walks through the levels' tutorials skips
		// it.
		document.load_string(("<t name='Own' level='0' levelMode=''><actions>" + steps + "</actions></t>").c_str());
		auto &all = const_cast<std::vector<TutorialData> &>(*Data().tutorialsData());
		// The list outlives a call, so an Own from an earlier call goes first; otherwise the name
		// would be found twice.
		std::erase_if(all, [](const TutorialData &tutorial) { return tutorial.name() == "Own"; });
		all.emplace_back(document.document_element());
		Open(1);
		// Comes after Open, since the steps are to run on the level that is now loaded.
		ASSERT_TRUE(Tutorials().SetTutorial("Own"));
		ASSERT_TRUE(Tutorials().StartTutorial());
	}
	// Texts, pointing hands, and darkness around what they point at.
	static std::multiset<std::string> Aids()
	{
		// A multiset keeps duplicates, so an aid left over beside its successor of the same name
		// shows up in a comparison.
		std::multiset<std::string> names;
		for(const Component *part : Lifecycle::Live())
			if(dynamic_cast<const TutorialAsset *>(part) || dynamic_cast<const TutorialHand *>(part) ||
				dynamic_cast<const TutorialMask *>(part))
				names.insert(part->Owner().Name());
		return names;
	}
	// Do what the tutorial shows, or just touch the board.
	void Follow(const TutorialAction &action)
	{
		if(const auto *slash = dynamic_cast<const TutorialSlashAction *>(&action))
			Slash(slash->point1(), slash->point2());
		else
			Do("down 0 -4\nup");
	}
};

}

// Walks through the tutorials that belong to a level, doing what every step asks, and expects
// normal play afterwards with the tutorial learned and no aid left behind.
TEST_F(TutorialTest, EveryLevelsTutorialLeadsIntoTheLevel)
{
	for(const TutorialData &tutorial : *Data().tutorialsData()) {
		if(tutorial.level() <= 0)
			continue;
		SCOPED_TRACE(tutorial.name());
		OpenNew(tutorial.level(), tutorial.name(), tutorial.forCasualMode() ? LevelMode::Casual : LevelMode::Ninja);
		for(const auto &action : tutorial.actions()) {
			Do("until tutorial-step " + std::string(NameOf(action->type())));
			// Comparing addresses proves that it is this very step, not another one of the same
			// type.
			ASSERT_EQ(Tutorials().currentAction(), action.get());
			Follow(*action);
		}
		EXPECT_FALSE(Tutorials().hasActiveTutorial());
		EXPECT_FALSE(Level().isTutorialEnabled());
		EXPECT_TRUE(Data().userData().IsTutorialCompleted(tutorial.name()));
		Do("win\nwait 0.5");
		EXPECT_THAT(Aids(), testing::IsEmpty());
	}
}

// A free cut must work in the first three levels even if it is not the one being shown.
TEST_F(TutorialTest, NeverHoldsUpWhoKnowsTheGame)
{
	for(const auto &[level, tutorial] : {std::pair{1, "Slash"}, {2, "StarHit"}, {3, "TwoStars"}}) {
		OpenNew(level, tutorial);
		// The first touch turns away a card that hides the board.
		if(Tutorials().currentAction()->type() == TutorialActionType::Wait) {
			// While the Wait step is up this stroke does no more than dismiss it: the board stays
			// whole and all three swords remain.
			Do("slash 0 3 0.6 -3 0.4");
			EXPECT_EQ(Level().shapePercent(), 1.f) << tutorial;
			EXPECT_EQ(Level().swordCount(), 3) << tutorial;
		}
		Do("slash -1.6 4 -1.4 -4 0.1");
		EXPECT_LT(Level().shapePercent(), 1.f) << tutorial;
	}
}

TEST_F(TutorialTest, TeachesNoCutThroughAStar)
{
	OpenNew(1, "Slash");
	// The stroke at y = -1 neither cuts nor costs a sword, while the one at y = 1 takes a piece
	// off.
	Do("slash -3 -1 3 -1");
	EXPECT_EQ(Level().shapePercent(), 1.f);
	EXPECT_EQ(Level().swordCount(), 3);
	Do("slash -3 1 3 1");
	EXPECT_LT(Level().shapePercent(), 1.f);
}

TEST_F(TutorialTest, ALessonUsesNoBoosterUp)
{
	Do("own Shield 2");
	OpenNew(4, Tutorial::GetBoosterTutorialName(BoosterType::Shield));
	// Held by reference, so that the later checks read the current count: still 2 after the press
	// in the lesson, then 1 after an ordinary press.
	const InGameItem &shields = *Data().GetInGameItem("Shield");
	Do("until tutorial-step Booster\nwait 0.5\npress Shield\nwait 1");
	EXPECT_EQ(shields.count(), 2);
	Do("press Shield\nwait 1");
	EXPECT_EQ(shields.count(), 1);
}

TEST_F(TutorialTest, EndsWithTheStage)
{
	OpenNew(1, "Slash");
	// One cut close to the middle finishes the stage at once, although this tutorial has a Point
	// step after its Slash step. It must count as learned all the same and take its mask away.
	Do("slash -4 -0.1 4 -0.1 0.1\nuntil level-complete 1\nwait 2");
	EXPECT_TRUE(Data().userData().IsTutorialCompleted("Slash"));
	EXPECT_FALSE(Object::FindInScene("Tutorial/Mask"));
}

// Restarting halfway, at the Point step, must bring back the Slash step, because nothing is
// recorded as learned until the last step is done. Once it is done, opening the level again starts
// no tutorial.
TEST_F(TutorialTest, ComesAgainUntilItIsLearned)
{
	OpenNew(1, "Slash");
	Slash({-2.5f, 1.f}, {2.5f, 1.f});
	Do("until tutorial-step Point\npress Pause\nuntil popup Pause\nwait 0.5");
	EXPECT_EQ(Tutorials().currentAction()->type(), TutorialActionType::Point);
	Do("press Restart\nuntil tutorial-step Slash\nwait 0.5");
	Slash({-2.5f, 1.f}, {2.5f, 1.f});
	EXPECT_LT(Level().shapePercent(), 1.f);
	Do("until tutorial-step Point\ndown 0 0\nup\nwin");
	EXPECT_TRUE(Data().userData().IsTutorialCompleted("Slash"));
	Open(1);
	EXPECT_FALSE(Tutorials().hasActiveTutorial());
}

TEST_F(TutorialTest, BeginsAnewWithTheLevel)
{
	Do("own ExtraBamboo 9\nown ExtraSlash 9");
	for(const auto &[level, tutorial, mode] :
		{std::tuple{2, "StarHit", LevelMode::Casual}, {1, "NinjaMode", LevelMode::Ninja}}) {
		OpenNew(level, tutorial, mode);
		Do("wait 0.5");
		// Taken before the restart and compared after it: a missing aid or one shown twice makes
		// the two sets differ.
		const auto aids = Aids();
		EXPECT_FALSE(aids.empty());
		Do("press Pause\nuntil popup Pause\nwait 0.5\npress Restart\nwait 0.5\nuntil playing\nwait 0.5");
		EXPECT_EQ(Aids(), aids);
	}
}

// One that wants a certain cut, and shows it where the board is not.
TEST_F(TutorialTest, GivesWayToWhoInsistsOnAnotherCut)
{
	Teach("<a type='Slash'>9,9,8,8</a>");
	// The first two strokes away from the shown line are refused, the third one cuts, and the
	// tutorial gives up.
	for(const bool isCut : {false, false, true}) {
		Slash({-2.5f, 1.f}, {2.5f, 1.f});
		EXPECT_EQ(Level().shapePercent() < 1.f, isCut);
	}
	EXPECT_FALSE(Tutorials().hasActiveTutorial());
}

TEST_F(TutorialTest, StopsTimeForTheBonusThatItIsAbout)
{
	Teach("<a type='Bonus'>Ice</a>");
	// A bonus of another kind must leave the time running at full speed.
	Do("bonus Shield\nwait 1");
	EXPECT_EQ(Level().gameSpeed(), 1.f);
	Do("wait 4\nbonus Ice\nwait 3");
	EXPECT_EQ(Level().gameSpeed(), 0.f);
	EXPECT_TRUE(Object::FindInScene("Tutorial/Mask"));
	Do("press Bonus\nwait 1");
	EXPECT_EQ(Level().gameSpeed(), 1.f);
	EXPECT_FALSE(Object::FindInScene("Tutorial/Mask"));
	EXPECT_TRUE(Data().userData().IsTutorialCompleted("Own"));
}

TEST_F(TutorialTest, IsAboutOneBonusWhenTwoCome)
{
	std::vector<Bonus *> thrown;
	// Declared after the vector that its callback writes to, so it is destroyed first when the
	// test ends.
	const Subscription subscription =
		EventManager::OnBonusThrowed.Subscribe([&](Bonus *bonus) { thrown.push_back(bonus); });
	Teach("<a type='Bonus'>Ice</a>");
	Do("bonus Ice\nbonus Ice\nwait 3");
	// Asserted, as the checks below index both entries; they stand in the order in which the
	// bonuses were thrown.
	ASSERT_EQ(thrown.size(), 2u);
	const auto hasHand = [](Bonus *bonus) { return bonus->Owner().Find("Bonus Reminder Hand") != nullptr; };
	EXPECT_TRUE(hasHand(thrown[0]));
	EXPECT_FALSE(hasHand(thrown[1]));
}

TEST_F(TutorialTest, PointsAtWhatLiesOverTheHud)
{
	const auto depthOfHand = [this](const std::string &layer) {
		Teach("<a type='Point' sortingLayer='" + layer + "'>0,0,1,0</a>");
		return Object::FindInScene("Tutorial/Hand")->WorldPosition().z;
	};
	// The popup's z must lie between those of the two hands: less than for the GameGUI layer,
	// greater than for the GUI layer.
	const float overHud = depthOfHand("GameGUI");
	Do("press Pause\nuntil popup Pause");
	// Kept as a number, because the next Teach opens the level anew while the popup is still up.
	const float popup = Object::FindInScene("Popup - Pause")->WorldPosition().z;
	EXPECT_GT(overHud, popup);
	EXPECT_LT(depthOfHand("GUI"), popup);
}

TEST_F(TutorialTest, StopsTimeUntilTheFirstSmokeIsBlownAway)
{
	Data().userData().ResetTutorial("SmokeBomb", false);
	Do("own DragonBreath 0");
	Open(20);
	// Two stages have to be won before the boss is there.
	for(int stage = 0; stage < 2; ++stage) {
		WinStage();
		Do("until playing");
	}
	ASSERT_TRUE(Level().boss());
	Do("until tutorial-step Booster 60\nwait 1");
	EXPECT_EQ(Level().gameSpeed(), 0.f);
	// The player owns none of this booster, yet pressing it must work and end the lesson.
	Do("press DragonBreath\nwait 1");
	EXPECT_FALSE(Tutorials().hasActiveTutorial());
	EXPECT_EQ(Level().gameSpeed(), 1.f);
}

// Slow time, whose end would wake the time that stands still, and a panel that lies over the button.
TEST_F(TutorialTest, EndsWhatIsInItsWay)
{
	Data().userData().ResetTutorial("SmokeBomb", false);
	Do("own Thunderbolt 1");
	Open(39);
	// Makes three obstacles at once: a Buddha in effect, a second Buddha bonus still to be caught,
	// and the panel opened by pressing Thunderbolt. The assertions below make sure that they are
	// really there before the lesson starts.
	Do("bonus Buddha\nwait 0.6\npress Bonus\nbonus Buddha\npress Thunderbolt\nwait 1.6");
	const Object &panel = *Object::FindInScene("confirmPopup");
	ASSERT_TRUE(panel.IsActive());
	ASSERT_EQ(PowerUps().activeBonus(), BonusType::Buddha);
	ASSERT_TRUE(Object::FindInScene("Bonus"));
	Level().StartTutorial("SmokeBomb");
	Do("wait 0.5");
	EXPECT_FALSE(panel.IsActive());
	EXPECT_FALSE(Object::FindInScene("Bonus")) << "which may be another Buddha";
	// Long enough for the slow time to run out had it been left alone; the speed must still be
	// zero.
	Do("wait 6");
	EXPECT_EQ(Level().gameSpeed(), 0.f);
}

TEST_F(TutorialTest, OnlyTheLessonPoints)
{
	const auto isReminding = [] { return Object::FindInScene("Bonus Reminder Hand") != nullptr; };
	Do("finish 38");
	Data().userData().ResetTutorial("SmokeBomb", false);
	// With three misses on record the next bonus gets a reminding hand, which must vanish once the
	// lesson begins.
	Data().userData().SetBonusMissCountForReminder(3, false);
	Open(39);
	Do("bonus Ice\nwait 0.6");
	EXPECT_TRUE(isReminding());
	Level().StartTutorial("SmokeBomb");
	ASSERT_TRUE(Level().isTutorialEnabled());
	Do("wait 0.1");
	EXPECT_FALSE(isReminding());
}

TEST_F(TutorialTest, ExplainsIceAndFireWhenTheyFirstCome)
{
	Data().userData().ResetTutorial("IceBonus", false);
	Data().userData().ResetTutorial("FireObstacleWind", false);
	Open(39);
	Do("until tutorial-step Booster 20\nwait 0.5");
	EXPECT_EQ(Tutorials().currentTutorialName(), "FireObstacleWind");
	Do("press DragonBreath\nwait 1");
	EXPECT_FALSE(Tutorials().hasActiveTutorial());

	// Freezes a star directly instead of waiting for an ice bonus. The fire lesson must be over by
	// now, so that the ice lesson can take its place.
	Level().FreezeStarByPowerUp(*Level().stars().front());
	EXPECT_EQ(Tutorials().currentTutorialName(), "IceBonus");
	Do("until tutorial-step Wait\nwait 10");
	EXPECT_FALSE(Tutorials().hasActiveTutorial());
	// The lesson ends by itself and leaves the star frozen.
	EXPECT_EQ(Level().stars().front()->coreStatus(), StarStatus::Frozen);
}
