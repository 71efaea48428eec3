#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/UserLevelData.h"
#include "play/PlayedGame.h"

class Difficulty : public PlayedGame {};

// An easier level: it takes less to win a stage, and the stars are slower and smaller targets for a careless slash.
TEST_F(Difficulty, CanBeChangedUntilTheLevelBegins)
{
	UserLevelDifficultyData wish("Main", LevelMode::Casual, 4);
	wish.difficulty = 3;
	wish.shapePercentageMults = {1.5f, 1.f};
	wish.physicsModifiers = {{.5f, .25f}};
	const Subscription ready =
		EventManager::OnGameReady.Subscribe([&wish] { EventManager::UserLevelDifficultyChanged(&wish); });
	Open(4);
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
	const float cut = 1.f - Level().shapePercent(), counted = 1.f - target - Level().leftPercent();
	EXPECT_GT(cut, 0.f);
	EXPECT_NEAR(counted / cut, (1.f - target) / (1.f - target * 1.5f), .001f);
}
