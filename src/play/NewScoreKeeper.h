#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

// Counts the points of one level. Each stage has a score of its own; the level's score is their mean, and three sums
// fixed at the start turn it into stars.
class NewScoreKeeper {
public:
	// Points by what they were given for.
	struct NewScore {
		int sliceScore = 0;
		int comboExtraSliceScore = 0;
		int comboBaseScore = 0;
		int bonusCatchScore = 0;
		// For ending a stage well below its target.
		int lastSliceScore = 0;
		int extraMoveScore = 0;

		int totalScore() const;
		int comboScore() const { return comboExtraSliceScore + comboBaseScore; }
		bool operator==(const NewScore &) const = default;
	};

	// What the points of a stage depend on.
	struct ShapeScoreParameters {
		bool isNinjaMode = false;
		int targetSlashCount = 0;
		// The share of the board that must remain.
		float targetPercentage = 0.f;
		// The keeper works these out: the share of a stage that one slash should take, and the score of a stage that is
		// won, however clumsily.
		float sliceQuantum = .2f;
		int guaranteedScore = 0;
	};

	using ScoreUpdate = std::function<void(const NewScore &levelScore)>;

	// A level may set what a stage is worth, or make it easier or harder to earn. Whoever wins it gets minStars at
	// least.
	NewScoreKeeper(std::vector<ShapeScoreParameters> stages, std::optional<int> overrideBaseScore,
		std::optional<float> difficultyModifier, int minStars, ScoreUpdate onScoreUpdate = nullptr);

	// The level's score, and the stars that it earns.
	NewScore score() const;
	int numStars() const;
	// What the first, second and third star take.
	const std::array<int, 3> &starScores() const { return _starScores; }
	// Of one stage; nothing for one that does not exist.
	NewScore GetShapeScore(int shapeIndex) const;
	NewScore GetCurrentShapeScore() const { return GetShapeScore(currentShapeIndex); }
	std::vector<ShapeScoreParameters> &shapeParameters() { return _shapeParameters; }

	// A slash has cut. Shares are of the whole board; combo counts the slashes of the running chain.
	void AddSliceScore(float remainingPercentage, float lastCutPercent, int combo);
	void AddBonusCaughtScore();
	void AddNinjaScoreFromExtraMoves(int totalMoves, int movesLeft);
	// The stage is won: lift its score to what it is worth at least.
	void GuaranteeScore();

	void CurrentShapeFinished();
	// The stage starts again, from nothing.
	void CurrentShapeFailed();
	// The level starts again.
	void Reset();

	// Remember the score after each slash, so that slashes can be undone.
	void EnableHistory();
	// False when there is nothing to undo.
	bool RewindOneStepInHistory();

	std::string ToString() const;

private:
	bool HasCurrentShape() const { return size_t(currentShapeIndex) < scores.size(); }
	void Report() const;
	void TrimHistory();

	std::array<int, 3> _starScores{};
	std::vector<ShapeScoreParameters> _shapeParameters;
	std::vector<NewScore> scores;
	int currentShapeIndex = 0;
	ScoreUpdate onScoreUpdate;
	// Empty unless enabled; begins with the score of a new stage.
	std::vector<NewScore> scoreHistory;
};
