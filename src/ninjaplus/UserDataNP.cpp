/*
 * Reads and writes the progress in Preferences, one key for each value. The methods that record an
 * event change all values it touches and then save once. Powers are not stored but follow from the
 * current streak.
 */
#include "ninjaplus/UserDataNP.h"

#include <algorithm>

#include "engine/base/Preferences.h"

// Leaves the saving to the caller.
static void Add(const std::string &key, int amount)
{
	Preferences::Set(key, Preferences::GetInt(key) + amount);
}

int UserDataNP::GetLastCompletedLevel()
{
	return Preferences::GetInt(lastCompletedLevelKey);
}

int UserDataNP::GetNumFailsInCurrentLevel()
{
	return Preferences::GetInt(numFailsInCurrentLevelKey);
}

int UserDataNP::GetCurrentStreak()
{
	return Preferences::GetInt(currentStreakKey);
}

int UserDataNP::GetNumTrophies()
{
	return Preferences::GetInt(numTrophiesKey);
}

std::string UserDataNP::GetQuestData()
{
	return Preferences::GetText(questDataKey);
}

std::string UserDataNP::GetLeaderBoardData()
{
	return Preferences::GetText(leaderBoardDataKey);
}

void UserDataNP::SetLeaderBoardData(const std::string &leaderBoardJson)
{
	Preferences::Set(leaderBoardDataKey, leaderBoardJson);
	Preferences::Save();
}

void UserDataNP::RecordQuestCollected(const std::string &questJson, int trophies)
{
	// List and trophies go into the same save, so a collected quest and its reward stay together.
	Preferences::Set(questDataKey, questJson);
	Add(numTrophiesKey, trophies);
	Preferences::Save();
}

void UserDataNP::RecordLevelComplete()
{
	// Must be read before the counter is set back to 0 below.
	numFailsInLastCompletedLevel = GetNumFailsInCurrentLevel();
	// Held in memory only, unlike the total, so it starts at 0 with each run of the program.
	++trophyWinsToAnimate;
	Add(currentStreakKey, 1);
	Add(lastCompletedLevelKey, 1);
	Add(numTrophiesKey, 1);
	Preferences::Set(numFailsInCurrentLevelKey, 0);
	Preferences::Save();
}

void UserDataNP::RecordLevelFail()
{
	Preferences::Set(currentStreakKey, 0);
	Add(numFailsInCurrentLevelKey, 1);
	Preferences::Save();
}

std::vector<StreakPower> UserDataNP::GetActiveStreakPowers()
{
	// A streak of 2 gives the first two entries of streakPowers; one of 5 is held to 3, which
	// keeps the range inside the array.
	const int count = std::clamp(GetCurrentStreak(), 0, int(std::size(streakPowers)));
	return {streakPowers, streakPowers + count};
}

bool UserDataNP::DoesUserHaveStreakPower(StreakPower streakPowerType)
{
	const std::vector<StreakPower> active = GetActiveStreakPowers();
	return std::ranges::find(active, streakPowerType) != active.end();
}
