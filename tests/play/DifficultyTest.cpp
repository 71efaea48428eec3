/*
 * Two tests play real levels with changed difficulty data and compare what the running level
 * reports with that data. The data goes in through an event raised while the level gets ready: a
 * subscriber to OnGameReady passes on a pointer to a local object. That object and its
 * subscription must therefore outlive the call that opens the level.
 */
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/UserLevelData.h"
#include "engine/render/Label.h"
#include "play/PlayedGame.h"

class Difficulty : public PlayedGame {};

// An easier level: it takes less to win a stage, and the stars are slower and smaller targets for a careless slash.
TEST_F(Difficulty, CanBeChangedUntilTheLevelBegins)
{
	UserLevelDifficultyData wish("Main", LevelMode::Casual, 4);
	wish.difficulty = 3;
	wish.shapePercentageMults = {1.5f, 1.f};
	wish.physicsModifiers = {{.5f, .25f}};
	// The lambda keeps a reference, so it passes on what the object holds at the moment the level
	// gets ready.
	const Subscription ready =
		EventManager::OnGameReady.Subscribe([&wish] { EventManager::UserLevelDifficultyChanged(&wish); });
	Open(4);
	// The level is playing by now, so this second wish must change nothing: the hit radius below
	// is still half the radius, not three times as large.
	wish.physicsModifiers = {{3.f, 3.f}};
	EventManager::UserLevelDifficultyChanged(&wish);

	const float target = Level().targetPercent();
	EXPECT_FLOAT_EQ(Level().scoreKeeper().shapeParameters()[0].targetPercentage, target * 1.5f);
	const Star &star = *Level().stars().front();
	EXPECT_FLOAT_EQ(star.hitRadius(), star.radius() * .5f);
	const auto &stats = DataManager::Instance()->userData().levelData().GetLevelStats("Main", LevelMode::Casual, 4);
	EXPECT_EQ(stats.lastDifficulty, 3);

	ClearBoard();
	Do("slash -4 -1.5 4 -1.5 0.05");
	// Progress is stretched so that the bar still runs to the usual target. With a target of 0.3
	// the goal becomes 0.45, and a cut of 0.55 has to count as 0.7, a ratio of about 1.27.
	const float cut = 1.f - Level().shapePercent(), counted = 1.f - target - Level().leftPercent();
	EXPECT_GT(cut, 0.f);
	EXPECT_NEAR(counted / cut, (1.f - target) / (1.f - target * 1.5f), .001f);
}

// Those who try levels out see what was changed, and how near a slash may come to a star.
TEST_F(Difficulty, IsShownInDebugMode)
{
	DataManager &data = *DataManager::Instance();
	data.userData().SetTestUser(true, false);
	data.SetDebugModeEnable(true);
	const auto label = [] { return Object::FindInScene("Debug Label")->Get<Label>()->Text(); };
	Open(5);
	EXPECT_EQ(label(), "No difficulty data");
	EXPECT_TRUE(Level().stars().front()->HitShapes().empty());

	UserLevelDifficultyData wish("Main", LevelMode::Casual, 4);
	wish.difficulty = 3;
	wish.shapePercentageMults = {1.5f};
	wish.physicsModifiers = {{.5f, .25f}};
	wish.bonusModifiers = {{{BonusType::Bomb, {2.f, .5f, 3}}, {BonusType::Ice, {1.f, 1.f, 0}}}};
	const Subscription ready =
		EventManager::OnGameReady.Subscribe([&wish] { EventManager::UserLevelDifficultyChanged(&wish); });
	Open(4);
	EXPECT_EQ(label(), "Difficulty Level: 3\nPercentage Delta: 1.5\nHit Area Mult: 0.5 - Speed Mult: 0.25\n"
					   "Bomb %: 2, w: 0.5, c: 3 - Ice %: 1, w: 1, c: 0");
	EXPECT_EQ(Level().stars().front()->HitShapes().size(), 3u);

	// Other players see nothing of it.
	data.userData().SetTestUser(false, false);
	// The subscription is still alive and raises the same wish again, so the missing label is owed
	// to the player no longer being a test user.
	Open(4);
	EXPECT_FALSE(Object::FindInScene("Debug Label"));
	EXPECT_FALSE(Object::FindInScene("Hit Shape Lines"));
}
