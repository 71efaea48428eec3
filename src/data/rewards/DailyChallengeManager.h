#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "data/rewards/DailyChallengeSettings.h"
#include "engine/base/Event.h"

class DataManager;
class UserDailyChallengeData;
struct DailyLevelData;
struct LevelData;

namespace DailyChallenge {

// The level set that the levels are drawn from.
inline const std::string generalSetName = "DailyChallenge";

}

// What a player can do with the daily challenge in a mode. In the last minutes of a day no new attempt begins.
NAMED_ENUM(DCStatus, NotReady, Active, Completed, Locked, WaitingForNewLevels, Error)

// How the part that was played last ended.
NAMED_ENUM(DCPartStatus, NotSetted, Ready, Completed = 2, Failed, UserLeft)

// What the player sees of a challenge: the GMT second of its end, a level id for each part, and the reward.
struct ShownChallenge {
	int64_t expireTime = 0;
	std::vector<int> levels;
	DailyChallengeReward reward;
};

// Draws three levels each day, one for each part, and follows the player through them. The parts are played in order
// and with one set of swords; all three together earn the reward. Each level mode is an attempt of its own.
class DailyChallengeManager {
public:
	static constexpr int totalPart = 3;

	explicit DailyChallengeManager(DataManager &dataManager);

	// The challenge of today. Times are GMT seconds; the second one leaves out the last minutes.
	int currentDCId() const;
	int64_t currentDCExpireTimeInSeconds() const;
	int64_t currentDCExpireTimeWithGapInSeconds() const;
	const std::vector<int> &levelsInCurrentDC() const;
	DailyChallengeReward currentDCReward() const;
	// The one of today. Who has just won all parts still sees what he won, though its day may be over.
	ShownChallenge GetShownChallenge(LevelMode levelMode) const;

	// Have the back end confirm the challenge, or a new one when it is over. Nothing happens before the back end was
	// greeted.
	void InitDailyChallenge(bool forceToCreateNew);
	// Draw a new challenge if it is time. Called when the map opens.
	void Update();
	DCStatus GetStatus(LevelMode levelMode);

	bool CanUnlockDailyChallenge();
	void UnlockDailyChallege(bool save);
	bool HasCurrentDailyChallengePlayed(LevelMode levelMode) const;

	// The part being played, 0 to 2; -1 for none. SetCurrentPart is false for a part that there is not.
	int GetCurrentPart(LevelMode levelMode) const { return Of(levelMode).part; }
	bool SetCurrentPart(int part, LevelMode levelMode);
	DCPartStatus GetCurrentPartStatus(LevelMode levelMode) const { return Of(levelMode).status; }
	void CurrentPartStarted(LevelMode levelMode);
	// With the last part the reward is the player's, before the map shows it: the day could end meanwhile, or the game.
	void CurrentPartCompleted(LevelMode levelMode);
	void CurrentPartFailed(LevelMode levelMode) { EndPart(levelMode, DCPartStatus::Failed); }
	void UserLeftFromCurrentPart(LevelMode levelMode) { EndPart(levelMode, DCPartStatus::UserLeft); }
	void ClearCurrentPartData(LevelMode levelMode) { Of(levelMode) = {}; }
	int GetCurrentSwordCount(LevelMode levelMode) const;
	void SetCurrentSwordCount(int count, LevelMode levelMode) { Of(levelMode).swordCount = count; }

	// The number, from 1, of the level with that id in its set; -1 for none.
	int GetLevelNumber(int dcLevelId) const;
	// Each part has levels.
	bool HasEnoughLevelData() const;
	int LevelCountInDailyChallenge(int levelPart) const;

	// Give the reward for all three parts, once.
	void DailyChallengeCompleted(LevelMode levelMode);
	// Given already, but the player is still to collect it: until then it is not counted on the screen.
	const DailyChallengeReward &uncollectedReward() const { return wonChallenge.reward; }
	void CollectReward();

private:
	struct Attempt {
		int part = -1;
		DCPartStatus status = DCPartStatus::NotSetted;
		std::optional<int> swordCount;
	};
	Attempt &Of(LevelMode levelMode) { return attempts[size_t(levelMode)]; }
	const Attempt &Of(LevelMode levelMode) const { return attempts[size_t(levelMode)]; }

	void EndPart(LevelMode levelMode, DCPartStatus status);
	bool AreAllPartsWon(LevelMode levelMode) const;
	ShownChallenge Today() const;
	UserDailyChallengeData &Saved() const;
	const DailyChallengeSettings &Settings() const;
	std::vector<int> LevelIds(int part) const;
	bool DoesNeedCreateNewDailyChallengeData() const;
	// Propose a new challenge. False, with a word in the log, when levels or rewards are missing.
	bool CreateNewDailyChallengeData();
	void Propose(int id, const std::vector<int> &levels, const std::string &reward);
	void DailyLevelHandShakeResult(const DailyLevelData &data);

	DataManager &dataManager;
	std::array<Attempt, 2> attempts;
	ShownChallenge wonChallenge;
	// The back end has confirmed the challenge.
	bool isReady = false;
	Subscription userChanged;
};
