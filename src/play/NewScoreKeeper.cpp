/*
 * Keeps a score made of several parts for each stage, and reports their mean as the level's score
 * when it changes. The constructor works out what each stage is worth and, from the mean, the
 * limits for the stars. Slashes, bonuses and spare moves add to the current stage, until
 * CurrentShapeFinished moves on to the next or CurrentShapeFailed blanks it. While history is on,
 * it keeps a copy of the stage's score after each slash, so that a slash can be taken back.
 */
#include "play/NewScoreKeeper.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"

namespace {

using NewScore = NewScoreKeeper::NewScore;

// Sums and means run over this list, so a part that is missing here counts for nothing in the
// total.
constexpr std::array PARTS{&NewScore::sliceScore, &NewScore::comboExtraSliceScore, &NewScore::comboBaseScore,
	&NewScore::bonusCatchScore, &NewScore::lastSliceScore, &NewScore::extraMoveScore};

constexpr float MAX_SLICE_SCORE = 60000.f;
// Smaller cuts earn nothing for combos, and nothing for ending the stage.
constexpr float MIN_CUT = .0025f;
constexpr int BONUS_CATCH_SCORE = 500;
constexpr float LAST_SLICE_SCORE = 4000.f;
constexpr float EXTRA_MOVES_SCORE = 10000.f;

// No level asks for more; beyond it, sums would leave the numbers there are.
constexpr float MOST_BASE_SCORE = 1e6f;

// What one star on the stage takes.
float BaseScore(const NewScoreKeeper::ShapeScoreParameters &stage, std::optional<float> difficultyModifier)
{
	// Needs sliceQuantum and the clamped slash count. With 5 slashes and a quantum of 1/6 this is
	// about 10000, and the base about 15500; a modifier of 1.2 makes it about 15600 instead.
	const float sliceScore = stage.sliceQuantum * MAX_SLICE_SCORE;
	if(difficultyModifier)
		return (sliceScore + 3000.f) * *difficultyModifier;
	return (stage.targetSlashCount == 5 ? 1.25f : 1.f) * sliceScore + 3000.f;
}

int Guaranteed(int baseScore, int minStars)
{
	// A base of 10000 gives 20000, 18000 or 10000 for three, two or one star, in the same ratios
	// as the star limits.
	return minStars == 3 ? 2 * baseScore : minStars == 2 ? int(1.8f * baseScore) : minStars == 1 ? baseScore : 0;
}

// For reaching the target. cutShare is the last slash's share of what the stage asks for.
int LastSliceScore(float target, float remaining, float cutShare)
{
	// Depth reaches 1 when half the target is left. With a target of .4 and .3 left it is about
	// .5; a cutShare of .5 lifts it to about .8, or 3200 points. The caller sees to it that target
	// is above 0.
	float depth = (target - remaining) / (target / 2.f);
	if(depth < 1.f && cutShare > .2f)
		depth += cutShare - .2f;
	return int(std::min(depth, 1.f) * LAST_SLICE_SCORE);
}

}

int NewScore::totalScore() const
{
	int sum = 0;
	for(auto part : PARTS)
		sum += this->*part;
	return sum;
}

NewScoreKeeper::NewScoreKeeper(std::vector<ShapeScoreParameters> stages, std::optional<int> overrideBaseScore,
	std::optional<float> difficultyModifier, int minStars, ScoreUpdate onScoreUpdate)
	: _shapeParameters(std::move(stages)), scores(_shapeParameters.size()), onScoreUpdate(std::move(onScoreUpdate))
{
	int sum = 0;
	for(ShapeScoreParameters &stage : _shapeParameters) {
		stage.targetSlashCount = std::clamp(stage.targetSlashCount, 5, 7);
		stage.sliceQuantum = 1.f / float(stage.targetSlashCount + !stage.isNinjaMode);
		const float wanted = overrideBaseScore ? float(*overrideBaseScore) : BaseScore(stage, difficultyModifier);
		// Clamped while still a float, as converting one that is too large for an int is
		// undefined.
		const int base = int(std::clamp(wanted, 0.f, MOST_BASE_SCORE));
		stage.guaranteedScore = Guaranteed(base, minStars);
		sum += base;
	}
	const int mean = scores.empty() ? 0 : sum / int(scores.size());
	_starScores = {mean, int(float(2 * mean) * .9f), 2 * mean};
}

NewScore NewScoreKeeper::score() const
{
	NewScore level;
	const int count = int(scores.size());
	for(auto part : PARTS) {
		// Stages not played yet count as zero: 900 points on one of two stages give 450.
		for(const NewScore &stage : scores)
			level.*part += stage.*part;
		if(count)
			level.*part = (level.*part + (count + 1) / 2) / count;
	}
	return level;
}

int NewScoreKeeper::numStars() const
{
	const int total = score().totalScore();
	for(int stars = 3; stars > 0; --stars)
		if(total >= _starScores[stars - 1])
			return stars;
	return 0;
}

NewScore NewScoreKeeper::GetShapeScore(int shapeIndex) const
{
	// The cast turns a negative index into a huge one, so one check covers both ends.
	return size_t(shapeIndex) < scores.size() ? scores[shapeIndex] : NewScore();
}

void NewScoreKeeper::AddSliceScore(float remainingPercentage, float lastCutPercent, int combo)
{
	if(!HasCurrentShape())
		return Log::Error("AddSliceScore with incorrect currentShapeIndex!");
	const ShapeScoreParameters &stage = _shapeParameters[currentShapeIndex];
	NewScore &score = scores[currentShapeIndex];
	const float target = stage.targetPercentage;

	// The slash's share of what the stage asks for. Large slashes earn more than their share.
	const float share = target < 1.f ? std::clamp(lastCutPercent / (1.f - target), 0.f, 1.f) : 1.f;
	// Both curves meet at .25. With a target of .4, a cut of .3 has a share of .5 and earns about
	// 5000, then 800 more for its two quanta.
	float sliceScore = 40000.f * (share < .25f ? share * share : share / 4.f);
	if(const int quanta = int(share / .2f); quanta >= 2)
		sliceScore += float((quanta - 1) * 800);
	// The guaranteed score is paid out by share: a share of .5 brings 9000 of 18000.
	score.sliceScore += int(sliceScore) + int(share * float(stage.guaranteedScore));

	if(lastCutPercent > MIN_CUT) {
		if(combo > 0) {
			score.comboExtraSliceScore += int(float(combo) * .1f * sliceScore);
			score.comboBaseScore += int(lastCutPercent / MIN_CUT * float(combo) * 5.f);
		}
		if(remainingPercentage < target && remainingPercentage >= 0.f && target <= 1.f)
			score.lastSliceScore = LastSliceScore(target, remainingPercentage, share);
	}
	// This must follow the line that sets lastSliceScore, since the top-up is added to that part
	// and would be overwritten.
	if(remainingPercentage < target)
		GuaranteeScore();
	Report();
	// score is a reference, so the copy holds the top-up as well.
	if(!scoreHistory.empty())
		scoreHistory.push_back(score);
}

void NewScoreKeeper::AddBonusCaughtScore()
{
	if(!HasCurrentShape())
		return;
	scores[currentShapeIndex].bonusCatchScore += BONUS_CATCH_SCORE;
	Report();
}

void NewScoreKeeper::AddNinjaScoreFromExtraMoves(int totalMoves, int movesLeft)
{
	if(!HasCurrentShape())
		return;
	// Set, not added, so telling it twice does no harm: 3 of 5 moves left give 6000.
	scores[currentShapeIndex].extraMoveScore =
		totalMoves > 0 ? int(float(movesLeft) * EXTRA_MOVES_SCORE / float(totalMoves)) : 0;
	Report();
}

void NewScoreKeeper::GuaranteeScore()
{
	if(!HasCurrentShape())
		return;
	NewScore &score = scores[currentShapeIndex];
	const int missing = _shapeParameters[currentShapeIndex].guaranteedScore - score.totalScore();
	if(missing <= 0)
		return;
	// A total of 17500 with 18000 guaranteed rises to 18010; asking again then adds nothing.
	score.lastSliceScore += missing + 10;
	Report();
}

void NewScoreKeeper::CurrentShapeFinished()
{
	++currentShapeIndex;
	TrimHistory();
}

void NewScoreKeeper::CurrentShapeFailed()
{
	if(HasCurrentShape())
		scores[currentShapeIndex] = {};
	TrimHistory();
	Report();
}

void NewScoreKeeper::Reset()
{
	currentShapeIndex = 0;
	scores.assign(scores.size(), {});
	TrimHistory();
	Report();
}

void NewScoreKeeper::EnableHistory()
{
	// The blank entry stands for the stage before its first slash, and having an entry at all is
	// what marks history as on.
	if(scoreHistory.empty())
		scoreHistory.emplace_back();
}

bool NewScoreKeeper::RewindOneStepInHistory()
{
	if(scoreHistory.size() < 2 || !HasCurrentShape())
		return false;
	scoreHistory.pop_back();
	scores[currentShapeIndex] = scoreHistory.back();
	Report();
	return true;
}

std::string NewScoreKeeper::ToString() const
{
	const NewScore level = score();
	const auto part = [](const char *name, int value) { return std::string(name) + ": " + std::to_string(value); };
	return part("sliceScore", level.sliceScore) + part(", comboExtraSliceScore", level.comboExtraSliceScore) +
		   part(", comboBaseScore", level.comboBaseScore) + part(", bonusCatchScore", level.bonusCatchScore) +
		   part(", extraPercentScore", level.lastSliceScore) + part(", extraMoveScore", level.extraMoveScore) +
		   part(". totalScore", level.totalScore());
}

void NewScoreKeeper::Report() const
{
	if(onScoreUpdate)
		onScoreUpdate(score());
}

void NewScoreKeeper::TrimHistory()
{
	// The blank first entry stays, or history would be switched off.
	if(scoreHistory.size() > 1)
		scoreHistory.resize(1);
}
