#pragma once

#include <string>
#include <vector>

#include "engine/base/NamedEnum.h"

// What a run of won levels gives the player: the level's first slash counts more, each stage ends with one more slash,
// or a shield takes the first hit.
NAMED_ENUM(StreakPower, TwoXOnFirstSlash, PlusOneAfterEachShape, ImmuneForTenSeconds)

// The player's progress in Ninja Plus. It is kept apart from the saved game, and each change is saved at once.
namespace UserDataNP {

inline const std::string lastCompletedLevelKey = "LastCompletedLevelNP";
inline const std::string numFailsInCurrentLevelKey = "NumFailsInCurrentLevelNP";
inline const std::string currentStreakKey = "CurrentStreakNP";
inline const std::string numTrophiesKey = "NumTrophiesNP";
inline const std::string questDataKey = "QuestDataNP";
inline const std::string leaderBoardDataKey = "LeaderBoardDataNP";

// In the order in which a growing streak gives them.
inline constexpr StreakPower streakPowers[] = {
	StreakPower::PlusOneAfterEachShape, StreakPower::TwoXOnFirstSlash, StreakPower::ImmuneForTenSeconds};

// Trophies that the player has, but has not seen arriving on the home screen yet.
inline int trophyWinsToAnimate = 0;
// How often the level that was won last had been lost before.
inline int numFailsInLastCompletedLevel = 0;

// Levels won so far; the next one to play is this + 1.
int GetLastCompletedLevel();
int GetNumFailsInCurrentLevel();
// Levels won in a row.
int GetCurrentStreak();
int GetNumTrophies();

// The records of quests and of the leaderboard as JSON; empty when there are none yet.
std::string GetQuestData();
std::string GetLeaderBoardData();
void SetLeaderBoardData(const std::string &leaderBoardJson);
// The new record, together with the trophies that the quest paid.
void RecordQuestCollected(const std::string &questJson, int trophies);

// A level was won. It earns a trophy.
void RecordLevelComplete();
// A level was lost or given up. That ends the streak.
void RecordLevelFail();

std::vector<StreakPower> GetActiveStreakPowers();
bool DoesUserHaveStreakPower(StreakPower streakPowerType);

}
