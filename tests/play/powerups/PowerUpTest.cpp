/*
 * Uses boosters and bonuses at awkward moments and checks what they do, what they cost and what
 * the icons show. Three things are compared: the player's stock as Count reads it, the effect at
 * work in PowerUps and the level, and the counters and timers in the row of icons. Most tests set
 * the stock first, open a level and then press, hit, win or wait. The length of the waits matters,
 * since many checks fall while something is still on its way.
 */
#include "core/EventManager.h"
#include "data/InGameItemKeys.h"
#include "data/Tutorial.h"
#include "engine/render/Light.h"
#include "play/PlayedGame.h"

namespace {

// Level 4 has two stages and two stars in the second; level 19 has iron.
class PowerUpTest : public PlayedGame {
protected:
	// Looked up on each call, because a newly opened level has icons of its own.
	static PowerUpHudRow &Icons() { return *Object::FindInScene("icons")->Get<PowerUpHudRow>(); }
	// The stock in the player's data, not what is at work in the level.
	static int Count(BoosterType type) { return Data().GetInGameItem(InGameItemKeys::GetBoosterKey(type))->count(); }
	// Whatever is there.
	void Tap(vec2 place)
	{
		// Goes to a place and not to a named button, so it can land on something else that has
		// moved there, as the second tap of a double tap does.
		Do("down " + std::to_string(place.x) + " " + std::to_string(place.y) + "\nwait 0.05\nup\nwait 0.1");
	}
};

TEST_F(PowerUpTest, ABombTakesOneStarAndOneItem)
{
	Do("own Bomb 3");
	Open(3);
	ASSERT_EQ(Level().stars().size(), 2u);
	Do("press Bomb\npress Bomb"); // the second time, there is one star left for the sword
	Wait(2.f);
	EXPECT_EQ(Level().stars().size(), 1u);
	// Two presses, but only one bomb had a star to take: 3 becomes 2.
	EXPECT_EQ(Count(BoosterType::Bomb), 2);
	// The stage anew, with both stars.
	Hit();
	Do("wait 2\nuntil playing\npress Bomb\nwait 1");
	EXPECT_EQ(Level().stars().size(), 1u);
	EXPECT_EQ(Count(BoosterType::Bomb), 1);
}

TEST_F(PowerUpTest, EachShieldTakesOneHit)
{
	Do("own Shield 3");
	Open(4);
	// The first one has not reached its place when the second one comes.
	Do("press Shield\nwait 0.3\npress Shield");
	// Counted at once, although the icons are still flying.
	EXPECT_EQ(PowerUps().shieldCount(), 2);
	Hit();
	Hit(); // by the same slash
	EXPECT_EQ(PowerUps().shieldCount(), 1);
	Wait(3.f);
	ASSERT_TRUE(Icons().GetCounter("ShieldCounter"));
	// The icon that arrives late must show what is left, 1, and not the 2 that were pressed.
	EXPECT_EQ(Icons().GetCounter("ShieldCounter")->count(), 1);
	EXPECT_EQ(Level().swordCount(), 3);
	Hit();
	EXPECT_FALSE(Icons().GetCounter("ShieldCounter"));
	EXPECT_EQ(Level().swordCount(), 3);
	// Long enough for the next hit to count as another slash and not as part of the last one.
	Wait(.6f);
	Hit();
	EXPECT_EQ(Level().swordCount(), 2);
}

// Whoever runs out of a booster can buy more; one of them helps at once.
TEST_F(PowerUpTest, ABoughtBoosterIsUsedAndADeclinedOneIsNot)
{
	// With none in stock, pressing the icon opens the offer.
	Do("own Shield 0\nown hardCoins 100");
	Open(4);
	Do("press Shield\nuntil popup Booster Buy\nwait 0.5\nback\nwait 3");
	EXPECT_EQ(PowerUps().shieldCount(), 0);
	EXPECT_EQ(Data().userData().hardCoin(), 100);
	Do("press Shield\nuntil popup Booster Buy\nwait 0.5\npress Purchase\nwait 1\npress Purchase_Complete\nwait 3");
	EXPECT_EQ(PowerUps().shieldCount(), 1);
	// A purchase brings a whole pack, of which one is used at once: a pack of 3 would leave 2.
	EXPECT_EQ(Count(BoosterType::Shield), Data().GetInGameItem("Shield")->settings()->cost.itemCount - 1);
}

TEST_F(PowerUpTest, EachShieldIsCountedWheneverItComes)
{
	// The second shield sets off at eleven moments from .1 to 2.1 seconds, so it meets the first
	// one at many points of its way.
	for(float moment = .1f; moment < 2.2f; moment += .2f) {
		SCOPED_TRACE(moment);
		Open(3);
		PowerUps().AddShieldPowerUp(false);
		Wait(moment);
		PowerUps().AddShieldPowerUp(false);
		Wait(4.f);
		EXPECT_EQ(Icons().GetCounter("ShieldCounter")->count(), 2);
	}
}

TEST_F(PowerUpTest, WhatWasOnItsWayInAWonStageIsThereInTheNext)
{
	Do("own Shield 2\nown PowerSlash 1");
	Open(4);
	PowerUps().UsePowerSlashPowerUp();
	// Both shields are still on their way when the stage is won.
	Do("press Shield\nwait 0.3\npress Shield");
	WinStage();
	Do("until playing");
	ASSERT_TRUE(Icons().GetCounter("ShieldCounter"));
	EXPECT_TRUE(Icons().GetCounter("ShieldCounter")->Owner().IsActive());
	EXPECT_EQ(Icons().GetCounter("ShieldCounter")->count(), 2);
	EXPECT_EQ(Level().slashType(), SlashType::PowerSlash);
	// It outlasts a sword.
	for(int hit = 0; hit < 3; ++hit) {
		Hit();
		Wait(.6f);
	}
	Do("until playing");
	EXPECT_EQ(Level().swordCount(), 2);
	EXPECT_EQ(Level().slashType(), SlashType::PowerSlash);
	// Just over a minute, by which time the slash has burnt out.
	Wait(61.f);
	EXPECT_EQ(Level().slashType(), SlashType::Normal);
	EXPECT_EQ(PowerUps().activeBooster(), BoosterType::None);
}

TEST_F(PowerUpTest, ThePowerSlashLosesNoTimeBetweenStages)
{
	Open(4);
	PowerUps().UsePowerSlashPowerUp();
	Wait(5.f);
	WinStage();
	// Read as soon as the stage is won, so that any time lost on the way to the next one would
	// show.
	const float time = Icons().FindTimer("PowerSlashTimer")->time();
	Do("until playing");
	EXPECT_NEAR(Icons().FindTimer("PowerSlashTimer")->time(), time, .1f);
}

TEST_F(PowerUpTest, TimeGoesOnAfterTheBuddhaWhateverHappens)
{
	// Nothing, a pause and back, a restart from the pause, a hit and a win, each at five moments
	// and each in a freshly opened level.
	for(const char *event : {"", "back\nwait 1\nback", "back\nuntil popup Pause\npress Restart", "hit", "win"}) {
		for(const float moment : {.1f, 1.f, 2.9f, 4.95f, 5.1f}) {
			SCOPED_TRACE(std::string(event) + " after " + std::to_string(moment) + " s");
			Open(4);
			PowerUps().UseBuddhaPowerUp();
			EXPECT_NEAR(Level().gameSpeed(), .3f, 1e-5f);
			Wait(moment);
			// Made a string, since comparing two char pointers would compare addresses and not
			// words.
			if(event == std::string("hit"))
				Hit();
			else if(event == std::string("win"))
				WinStage();
			else
				Do(event);
			Wait(6.f);
			Do("until playing");
			// Level and clock have a speed each, and both must be back at 1.
			EXPECT_EQ(Level().gameSpeed(), 1.f);
			EXPECT_EQ(Clock::Scale(), 1.f);
			EXPECT_EQ(PowerUps().activeBonus(), BonusType::None);
			EXPECT_FALSE(Icons().FindTimer("BuddhaTimer"));
		}
	}
}

TEST_F(PowerUpTest, SlashesWinTimeAndThenZen)
{
	Open(3);
	PowerUps().UseBuddhaPowerUp();
	// Closing the pause must bring back the slow speed, not the full one.
	Do("back\nuntil popup Pause\nwait 1\nback\nwait 1");
	EXPECT_NEAR(Level().gameSpeed(), .3f, 1e-5f) << "after a rest";
	Wait(1.f);
	const float time = Icons().FindTimer("BuddhaTimer")->time();
	// Neither moves the timer nor counts towards Zen; otherwise the second of the good slashes
	// below would already be the third.
	EventManager::ShapeSliced(.001f); // as good as nothing
	EXPECT_EQ(Icons().FindTimer("BuddhaTimer")->time(), time);
	EventManager::ShapeSliced(.5f);
	// A good slash lowers the timer's reading by 1.
	EXPECT_NEAR(Icons().FindTimer("BuddhaTimer")->time(), time - 1.f, 1e-4f);
	EventManager::ShapeSliced(.5f);
	EXPECT_FALSE(PowerUps().isBuddhaZenModeActive());
	EventManager::ShapeSliced(.5f);
	EXPECT_TRUE(PowerUps().isBuddhaZenModeActive());
	// Zen starts with the third good slash and has a duration of its own, which the next wait
	// outlasts by half a second.
	EXPECT_EQ(Icons().FindTimer("BuddhaTimer")->duration(), 10.f);
	Wait(10.5f);
	EXPECT_FALSE(PowerUps().isBuddhaZenModeActive());
	EXPECT_EQ(Level().gameSpeed(), 1.f);
}

TEST_F(PowerUpTest, AThunderboltCostsOnlyWhatItStrikes)
{
	Do("own Thunderbolt 3");
	Open(19);
	ASSERT_EQ(Level().obstacles().size(), 1u);
	Do("press Thunderbolt\nwait 0.5\npress Cancel\nwait 1");
	EXPECT_EQ(Count(BoosterType::Thunderbolt), 3);
	// A slash calls it off.
	Do("press Thunderbolt");
	// Only the event is raised; that is enough to call the strike off.
	EventManager::ShapeSliced(.1f);
	Do("wait 1\npress Thunderbolt\nwait 0.5");
	// The target is gone before the player has confirmed.
	Level().RemoveObject(*Level().obstacles().front());
	Do("press Ok\nwait 1");
	EXPECT_EQ(Count(BoosterType::Thunderbolt), 3);

	// Opened again, because the one obstacle has just been removed.
	Open(19);
	const Light &light = *Object::FindInScene("light")->Get<Light>();
	const float daylight = light.intensity;
	// The light is low .35 seconds after the Ok and back at exactly its old value after a full
	// second.
	Do("press Thunderbolt\nwait 0.5\npress Ok\nwait 0.35");
	EXPECT_LT(light.intensity, daylight);
	Do("wait 0.65");
	EXPECT_EQ(light.intensity, daylight);
	EXPECT_EQ(Count(BoosterType::Thunderbolt), 2);
	EXPECT_TRUE(Level().obstacles().empty());
}

// The panel slides under the second tap, and away from it.
TEST_F(PowerUpTest, ADoubleTapAnswersNothingAndSpendsNothing)
{
	const auto own = [this](int count) {
		for(const char *type : {"Thunderbolt", "Bomb", "Shield", "PowerSlash"})
			Do("own " + std::string(type) + " " + std::to_string(count));
	};
	// All four kinds are added up, 12 at first, so a tap that spends any of them by mistake is
	// noticed.
	const auto countAll = [] {
		return Count(BoosterType::Thunderbolt) + Count(BoosterType::Bomb) + Count(BoosterType::Shield) +
			   Count(BoosterType::PowerSlash);
	};
	own(3);
	Open(19);
	const Object &panel = *Object::FindInScene("confirmPopup");
	Do("press Thunderbolt\nwait 0.2");
	// The place is read while the panel is still sliding in. The tap must not confirm anything,
	// and the panel stays open.
	Tap(Object::FindInScene("Ok")->WorldPosition());
	Do("wait 1");
	EXPECT_EQ(countAll(), 12);
	EXPECT_TRUE(panel.IsActive());
	for(const std::string answer : {"Cancel", "Ok"}) {
		// Read before the press, as the panel then leaves and the second tap goes to where the
		// button was.
		const vec2 place = Object::FindInScene(answer)->WorldPosition();
		Do("press " + answer + "\nwait 0.2");
		Tap(place);
		Do("wait 1");
		// Cancel spends nothing and comes first, so 12 are still there; Ok spends one.
		EXPECT_EQ(countAll(), answer == "Ok" ? 11 : 12) << answer;
		EXPECT_FALSE(panel.IsActive());
		Do("press Thunderbolt\nwait 1");
	}
}

TEST_F(PowerUpTest, WhoHasNoSwordLeftSpendsNoThunderbolt)
{
	Do("own Thunderbolt 3");
	Open(19);
	while(Level().swordCount() > 1) {
		Hit();
		Do("wait 2\nuntil playing");
	}
	Do("press Thunderbolt\nwait 1");
	// The last sword goes while the panel is open, and the tap on Ok follows without a wait. It
	// spends nothing then, but the same Ok works once swords have been bought.
	Hit();
	Tap(Object::FindInScene("Ok")->WorldPosition());
	EXPECT_EQ(Count(BoosterType::Thunderbolt), 3);
	// With new ones he can.
	Do("until popup Extra Sword Buy\nwait 1\npress Purchase\nwait 2\npress Ok");
	EXPECT_EQ(Count(BoosterType::Thunderbolt), 2);
}

// The wind takes all smoke away, and fires burn on only after a while.
TEST_F(PowerUpTest, OneBreathIsEnough)
{
	Do("own DragonBreath 3");
	Meet(20);
	// Smoke comes in its own time, so the test looks every tenth of a second and gives up after a
	// fatal failure.
	while(!Object::FindInScene("Boss Smoke Cloud") && !HasFatalFailure())
		Do("wait 0.1");
	// The second press comes while the first breath is at work and costs nothing: 3 becomes 2.
	Do("press DragonBreath\npress DragonBreath\nwait 1");
	EXPECT_EQ(Count(BoosterType::DragonBreath), 2);
	// The next smoke.
	while(Object::FindInScene("Boss Smoke Cloud"))
		Do("wait 0.1");
	while(!Object::FindInScene("Boss Smoke Cloud") && !HasFatalFailure())
		Do("wait 0.1");
	Do("press DragonBreath\nwait 0.1");
	// A press at the next smoke does cost one, so only the needless one was refused.
	EXPECT_EQ(Count(BoosterType::DragonBreath), 1);
}

TEST_F(PowerUpTest, AShieldThatLandsAfterTheVictoryLeavesNoIcon)
{
	Do("own Shield 1");
	Open(1);
	Do("press Shield");
	// The shield has not landed yet. The wait after this gives it time to.
	WinStage();
	Wait(5.f);
	EXPECT_FALSE(Icons().GetCounter("ShieldCounter"));
}

TEST_F(PowerUpTest, HelpFromTheStartCostsOneItemALevel)
{
	Do("own ExtraBamboo 2");
	Do("scene Game level_set_name=Main level_mode=0 level=4\nuntil scene Game\nwait 1.2");
	// The plain target of the stage, without help, to measure the gain of .05 against.
	const float target = Level().levelData().stages[0].GetTargetPercent(LevelMode::Casual);
	// Who starts over while it is still on its way has spent nothing.
	EXPECT_EQ(Count(BoosterType::ExtraBamboo), 2);
	// Leaving the application and coming back brings up the Pause popup that the next step waits
	// for.
	Application::SetPaused(true);
	Application::SetPaused(false);
	Do("until popup Pause\npress Restart\nwait 1\nuntil playing");
	EXPECT_EQ(Count(BoosterType::ExtraBamboo), 1);
	EXPECT_NEAR(Level().targetPercent(), target + .05f, 1e-5f);
	// The stage anew, and the next one.
	Hit();
	Do("wait 1\nuntil playing");
	// The help still counts after a lost sword, but only once: .05 and not .1.
	EXPECT_NEAR(Level().targetPercent(), target + .05f, 1e-5f);
	WinStage();
	Do("until playing");
	EXPECT_GT(Level().targetPercent(), Level().levelData().stages[1].GetTargetPercent(LevelMode::Casual));
	EXPECT_EQ(Count(BoosterType::ExtraBamboo), 1);
	// The ribbon shows how much is to be left.
	Wait(3.f);
	const auto ribbon = [] { return Object::FindInScene("Ribbon")->WorldPosition().x; };
	const float place = ribbon();
	Level().OnExtraBambooPowerUpUsed();
	Wait(3.f);
	// The ribbon moves by the same share of the bar as the target: on a bar 4 wide, .05 would be
	// .2.
	EXPECT_NEAR(ribbon() - place, Object::FindInScene("Bamboo Bar")->Get<BambooBar>()->size().x * .05f, .02f);
}

TEST_F(PowerUpTest, ALostSwordBringsBackWhatTheStageBeganWith)
{
	Do("own ExtraSlash 1\nown Bomb 9");
	Open(3, LevelMode::Ninja);
	const int slashes = Level().remainingSlashCount();
	EXPECT_EQ(slashes, Level().levelData().stages[0].slashCount + Booster::Settings().extraSlashCount);
	// The second round shows that the slashes come back every time and that the limit on bombs
	// starts anew.
	for(int round = 0; round < 2; ++round) {
		const int bombs = Count(BoosterType::Bomb);
		for(int use = 0; use < 5; ++use) {
			// Two new stars for each bomb, so that only the limit can keep it from being used.
			Level().AddStar(StarType::Standard, {0.f, 0.f}, 0.f, {}, false, .5f);
			Level().AddStar(StarType::Standard, {0.f, 1.f}, 0.f, {}, false, .5f);
			Do("press Bomb\nwait 2");
		}
		// Five presses spend three, so the stock goes from 9 to 6 and then to 3.
		EXPECT_EQ(Count(BoosterType::Bomb), bombs - 3) << "the most in a stage";
		// Uses up a slash, so that there is something to bring back.
		Do("slash -4 2.6 4 2.6 0.05");
		Hit();
		Do("wait 2\nuntil playing");
		EXPECT_EQ(Level().remainingSlashCount(), slashes);
	}
}

TEST_F(PowerUpTest, ARetryOffersHelpToWhoLacksIt)
{
	for(const int owned : {1, 0}) {
		Open(4);
		// The stock is set after the level has opened, so that it is the retry that finds it.
		Do("own ExtraBamboo " + std::to_string(owned) + "\npress Pause\nuntil popup Pause\npress Restart\nwait 2");
		EXPECT_EQ(Object::FindInScene("Popup - PreBoosters") != nullptr, owned == 0);
	}
}

// The counter still counts up when the first slash falls.
TEST_F(PowerUpTest, ExtraSlashesAreShownAsTheyAre)
{
	Do("own ExtraSlash 1");
	Open(1, LevelMode::Ninja);
	const int slashes = Level().remainingSlashCount();
	EXPECT_EQ(slashes, Level().stageData().slashCount + Booster::Settings().extraSlashCount);
	// Follows right upon opening, while the number is still running up. The label must end at the
	// lowered count and not at the one it was heading for.
	Do("slash -4 2 4 2 0.05\nwait 2");
	EXPECT_EQ(Level().remainingSlashCount(), slashes - 1);
	EXPECT_EQ(Object::FindInScene("counter")->Get<Label>()->Text(), std::to_string(slashes - 1));
}

TEST_F(PowerUpTest, GoodCutsThrowBonusesOfUse)
{
	Do("finish 8");
	Open(8);
	int thrown = 0;
	const Subscription subscription = EventManager::OnBonusThrowed.Subscribe([&](Bonus *bonus) {
		++thrown;
		EXPECT_EQ(bonus->type(), BonusType::Bamboo);
	});
	auto &bonuses = *Object::FindInScene("bonusController")->Get<BonusController>();
	// Asks for a bonus directly, without a slash; the wait gives a throw time to happen.
	const auto cut = [&](float share) {
		bonuses.ThrowBonus(share, {}, {}, vec3(0.f));
		Wait(1.f);
	};
	cut(.2f);
	EXPECT_EQ(thrown, 0);
	// Half the board.
	ClearBoard();
	// Both stars lie below the slash at 0, so they stay on the board and give the bonus something
	// to change.
	Level().AddStar(StarType::Standard, {0.f, -1.5f}, 0.f, {}, false, 1.f);
	Level().AddStar(StarType::Standard, {.5f, -1.5f}, 0.f, {}, false, 1.f);
	Do("slash -4 0 4 0 0.05\nwait 1");
	EXPECT_EQ(thrown, 1);
	// Nothing is left for it to change but the last star.
	Level().RemoveObject(*Level().stars().front());
	cut(.3f);
	EXPECT_EQ(thrown, 1);
	// Catches the bonus thrown by the slash, which then changes the last star.
	Do("press Bonus\nwait 1");
	EXPECT_EQ(Level().stars().front()->type(), StarType::Bamboo);
}

TEST_F(PowerUpTest, BonusesCanBeMadeMoreFrequentForSomeThrows)
{
	Do("finish 8");
	Open(8);
	// Or time would stop for a lesson.
	Data().userData().TutorialCompleted(Tutorial::TUTORIAL_BONUS_TOUCH, false);
	int thrown = 0;
	const Subscription subscription = EventManager::OnBonusThrowed.Subscribe([&](Bonus *) { ++thrown; });
	auto &bonuses = *Object::FindInScene("bonusController")->Get<BonusController>();
	const auto throwWith = [&](UserLevelDifficultyData::BonusModifier modifier) {
		// Handed over by pointer, so the map has to live until the throws are done.
		const UserLevelDifficultyData::BonusModifiers modifiers = {{BonusType::Bamboo, modifier}};
		bonuses.SetBonusModifiers(&modifiers);
		// A share of .2 threw nothing in the test before; with the threshold halved it is enough.
		for(int cut = 0; cut < 3; ++cut)
			bonuses.ThrowBonus(.2f, {}, {}, vec3(0.f));
		Wait(1.f);
		// Returns the count and sets it to zero, so each call reports only its own throws.
		return std::exchange(thrown, 0);
	};
	// Three throws are asked for: the cap lets two through, no cap all three, and a weight of 0
	// none.
	EXPECT_EQ(throwWith({.thresholdMultiplier = .5f, .weightMultiplier = 1.f, .cap = 2}), 2);
	EXPECT_EQ(throwWith({.thresholdMultiplier = .5f, .weightMultiplier = 1.f}), 3);
	EXPECT_EQ(throwWith({.thresholdMultiplier = .5f, .weightMultiplier = 0.f}), 0);
}

TEST_F(PowerUpTest, ALongComboSetsTheSwordOnFire)
{
	Do("finish 10");
	Open(3);
	// No time passes between the cuts, so they all belong to one combo.
	const auto cut = [](int times) {
		for(; times > 0; --times)
			EventManager::ShapeSliced(.05f);
	};
	cut(3);
	EXPECT_EQ(Level().slashType(), SlashType::Normal);
	// The number begins anew with each combo.
	const auto number = [] { return Object::FindInScene("countLabel")->Get<Label>()->Text(); };
	Wait(.1f);
	EXPECT_EQ(number(), "x3");
	// Ends the combo. The next two cuts count from 1 again and read x2, not x5.
	Wait(2.f);
	cut(2);
	Wait(.1f);
	EXPECT_EQ(number(), "x2");
	// Makes four in the same combo, which is what sets the sword on fire; three were not enough.
	cut(2);
	EXPECT_EQ(Level().slashType(), SlashType::PowerSlash);
	Wait(2.9f);
	EXPECT_EQ(Level().slashType(), SlashType::PowerSlash);
	EXPECT_EQ(Level().levelStats().GetMaxComboInLevel(), 4);
	// This fire goes out with a hit, unlike that of the booster, which outlasts a sword.
	Hit();
	EXPECT_EQ(Level().slashType(), SlashType::Normal);
}

}
