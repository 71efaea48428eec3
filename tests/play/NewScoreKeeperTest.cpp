/*
 * These tests check the score of a level from its star thresholds to its final average. A keeper
 * is built from the parameters of its stages, then slashes, bonuses and stage ends are reported to
 * it in the order of play. Exact numbers pin down the formula, so a change in rounding or weights
 * shows up here.
 */
#include "play/NewScoreKeeper.h"

#include <gtest/gtest.h>

namespace {

using NewScore = NewScoreKeeper::NewScore;

// Builds a level whose stages are all alike. The defaults give five slashes, a target of 0.3 and
// one guaranteed star.
NewScoreKeeper Keeper(int slashes = 5, int minStars = 1, bool ninja = false, float target = .3f, int stages = 1)
{
	const NewScoreKeeper::ShapeScoreParameters stage{
		.isNinjaMode = ninja, .targetSlashCount = slashes, .targetPercentage = target};
	return NewScoreKeeper(std::vector(stages, stage), std::nullopt, std::nullopt, minStars);
}

TEST(NewScoreKeeper, KnowsWhatStarsTake)
{
	struct Case {
		int slashes;
		bool ninja;
		int oneStar;
	};
	for(const Case &c : {Case{3, false, 15500}, {6, false, 11571}, {9, false, 10500}, {5, true, 18000},
			{6, true, 13000}, {7, true, 11571}})
		EXPECT_EQ(Keeper(c.slashes, 1, c.ninja).starScores()[0], c.oneStar) << c.slashes << (c.ninja ? " ninja" : "");
	// One star takes half of the full 31000 and two take nine tenths of it.
	EXPECT_EQ(Keeper().starScores(), (std::array{15500, 27900, 31000}));
	// With three stars guaranteed, the guaranteed score is that of the third star.
	EXPECT_EQ(Keeper(5, 3).shapeParameters()[0].guaranteedScore, 31000);
}

TEST(NewScoreKeeper, ScoresSlashes)
{
	NewScoreKeeper first = Keeper();
	first.AddSliceScore(.65f, .35f, 0);
	EXPECT_EQ(first.GetCurrentShapeScore(), (NewScore{.sliceScore = 13550}));

	NewScoreKeeper last = Keeper();
	// A share of 0.28 is left, which is below the target of 0.3, so this cut also earns the score
	// for the last slice. The combo of two adds its own parts.
	last.AddSliceScore(.28f, .37f, 2);
	EXPECT_EQ(last.GetCurrentShapeScore(),
		(NewScore{.sliceScore = 14277, .comboExtraSliceScore = 1217, .comboBaseScore = 1480, .lastSliceScore = 1847}));

	NewScoreKeeper tiny = Keeper();
	// A cut of a quarter of a percent is too small for a combo, even as the third in a row.
	tiny.AddSliceScore(.9975f, .0025f, 3);
	EXPECT_EQ(tiny.GetCurrentShapeScore().comboScore(), 0);

	// A stage that asks for nothing still counts in whole numbers.
	NewScoreKeeper nothingToDo = Keeper(5, 1, false, 1.f);
	nothingToDo.AddSliceScore(.9f, .1f, 0);
	EXPECT_GT(nothingToDo.GetCurrentShapeScore().totalScore(), 0);
}

TEST(NewScoreKeeper, GivesWinnersTheirStar)
{
	// Twenty little slashes earn less than a star.
	NewScoreKeeper clumsy = Keeper();
	// The target is passed at the 24th cut, with 0.28 left. That win must lift the small sum to at
	// least the first star.
	for(int i = 1; i <= 25; ++i)
		clumsy.AddSliceScore(1.f - .03f * float(i), .03f, 0);
	EXPECT_GE(clumsy.GetCurrentShapeScore().totalScore(), 15500);

	// Help may end a stage above its target: the star is given, once.
	NewScoreKeeper helped = Keeper();
	helped.AddSliceScore(.8f, .2f, 0);
	EXPECT_EQ(helped.numStars(), 0);
	// Four fifths are left, so the target is not met and the star comes from the guarantee. The
	// second call must add nothing.
	helped.GuaranteeScore();
	helped.GuaranteeScore();
	EXPECT_EQ(helped.GetCurrentShapeScore().totalScore(), 15510);
	helped.AddNinjaScoreFromExtraMoves(10, 4);
	EXPECT_EQ(helped.GetCurrentShapeScore().totalScore(), 19510);
	EXPECT_EQ(helped.numStars(), 1);
}

TEST(NewScoreKeeper, AveragesStages)
{
	NewScoreKeeper keeper = Keeper(5, 1, false, .3f, 2);
	int reported = 0;
	// Built again from the same parameters, because the helper takes no callback.
	keeper = NewScoreKeeper(keeper.shapeParameters(), std::nullopt, std::nullopt, 1,
		[&](const NewScore &score) { reported = score.totalScore(); });
	keeper.AddBonusCaughtScore();
	keeper.CurrentShapeFinished();
	keeper.AddBonusCaughtScore();
	keeper.AddBonusCaughtScore();
	// Each catch is worth 500. Three of them spread over two stages make 750.
	EXPECT_EQ(keeper.score().bonusCatchScore, 750);
	EXPECT_EQ(reported, keeper.score().totalScore());
	keeper.CurrentShapeFailed();
	// Failing the second stage takes back its two catches. The 500 of the first, divided by two
	// stages, leave 250.
	EXPECT_EQ(keeper.score().bonusCatchScore, 250);
	keeper.Reset();
	EXPECT_EQ(keeper.score().bonusCatchScore, 0);
}

TEST(NewScoreKeeper, UndoesSlashes)
{
	NewScoreKeeper keeper = Keeper();
	keeper.EnableHistory();
	// Nothing has been recorded yet, so there is no step to undo. Two slashes later exactly two
	// steps can be taken back.
	EXPECT_FALSE(keeper.RewindOneStepInHistory());
	keeper.AddSliceScore(.9f, .1f, 0);
	const NewScore first = keeper.GetCurrentShapeScore();
	keeper.AddSliceScore(.7f, .2f, 1);
	EXPECT_TRUE(keeper.RewindOneStepInHistory());
	EXPECT_EQ(keeper.GetCurrentShapeScore(), first);
	EXPECT_TRUE(keeper.RewindOneStepInHistory());
	EXPECT_EQ(keeper.GetCurrentShapeScore(), NewScore());
	EXPECT_FALSE(keeper.RewindOneStepInHistory());
}

TEST(NewScoreKeeper, KeepsItsHeadWithAbsurdLevels)
{
	struct Case {
		std::optional<int> baseScore;
		std::optional<float> difficulty;
	};
	constexpr int MOST = std::numeric_limits<int>::max();
	// Base scores at both ends of int and difficulties near the limit of float would overflow in
	// plain arithmetic. The thresholds must still be in order and not negative.
	for(const Case &c : {Case{MOST, {}}, {-MOST, {}}, {{}, 1e38f}, {{}, -1e38f}}) {
		NewScoreKeeper keeper(Keeper(5, 3, false, .3f, 50).shapeParameters(), c.baseScore, c.difficulty, 3);
		EXPECT_GE(keeper.starScores()[0], 0);
		EXPECT_GE(keeper.starScores()[2], keeper.starScores()[0]);
		// Fifty stages with huge scores would also overflow an int while they are summed, which
		// would show as a negative total.
		for(int stage = 0; stage < 50; ++stage) {
			keeper.AddSliceScore(.2f, .8f, 1);
			keeper.CurrentShapeFinished();
		}
		EXPECT_GT(keeper.score().totalScore(), 0);
	}
}

}
