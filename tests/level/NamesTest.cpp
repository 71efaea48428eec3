/*
 * Checks the text ids by which levels, level sets and roadblocks are known, by building them and
 * taking them apart again. An id joins set name, mode and number with underscores, so a set name
 * must not contain an underscore or a mode, or the id could not be split unambiguously.
 */
#include <gtest/gtest.h>

#include "core/Utils.h"
#include "level/Level.h"
#include "level/Roadblock.h"

TEST(LevelNames, ComeBackFromTheirIds)
{
	for(const char *set : {"Main", "DailyChallenge", "Spring"}) {
		for(LevelMode mode : {LevelMode::Casual, LevelMode::Ninja}) {
			const Level::Id level = Level::GetLevel(Level::GetLevelId(set, mode, 12));
			EXPECT_TRUE(level.isValid);
			EXPECT_EQ(level.levelSetName, set);
			EXPECT_EQ(level.levelMode, mode);
			EXPECT_EQ(level.level, 12);
			const Level::Id levelSet = Level::GetLevelSetNameAndMode(Level::GetLevelSetId(set, mode));
			EXPECT_EQ(levelSet.levelSetName, set);
			EXPECT_EQ(levelSet.levelMode, mode);
		}
	}
	// The main set is left out of its ids, so the parser has to supply the name Main when an id
	// starts with the mode.
	EXPECT_EQ(Level::GetLevelId("Main", LevelMode::Casual, 12), "Casual_12");
	EXPECT_EQ(Level::GetLevelId("DailyChallenge", LevelMode::Ninja, 3), "DailyChallenge_Ninja_3");
	// Too few parts make the result invalid, a number that cannot be read becomes 0, and an
	// unknown mode throws.
	EXPECT_FALSE(Level::GetLevel("Casual").isValid);
	EXPECT_FALSE(Level::GetLevel("").isValid);
	EXPECT_EQ(Level::GetLevel("Casual_x").level, 0);
	EXPECT_THROW(Level::GetLevel("Hard_1"), FormatError);
	EXPECT_FALSE(Level::GetLevelSetNameAndMode("Main").isValid);
}

// A set with any other name would be mistaken for another one, or break the saved game.
TEST(LevelNames, MustFitIntoIds)
{
	for(const char *name : {"Spring", "Spring2026", "Moon-Feast"})
		EXPECT_TRUE(Level::IsValidSetName(name)) << name;
	for(const char *name : {"", "Spring_2", "2Spring", "Ninjas", "MyCasualSet", "a b", "<x>", "../x"})
		EXPECT_FALSE(Level::IsValidSetName(name)) << name;
}

TEST(Roadblocks, StandBehindTheirLevels)
{
	// R4 stands behind level 100, so 101 has none.
	EXPECT_EQ(Roadblock::GetRoadblockId(100), "R4");
	EXPECT_EQ(Roadblock::GetRoadblockId(101), "");
	EXPECT_EQ(Roadblock::GetRoadblockLevel("R14"), 400);
	EXPECT_EQ(Roadblock::GetRoadblockLevel("r1"), 0);
	// The first roadblock stands behind level 25: level 26 is the first to need a pass.
	EXPECT_EQ(Roadblock::NeededRoadblockPass(25), 0);
	EXPECT_EQ(Roadblock::NeededRoadblockPass(26), 1);
	EXPECT_EQ(Roadblock::NeededRoadblockPass(401), 14);
	LevelMode mode;
	// The mode comes back through the second argument. C gives Casual; N and the unknown X give
	// Ninja. Without an underscore the id is empty, but the mode is still set.
	for(const auto &[id, parsed, expected] :
		{std::tuple("C_R3", "R3", LevelMode::Casual), std::tuple("N_R3", "R3", LevelMode::Ninja),
			std::tuple("X_R3", "R3", LevelMode::Ninja), std::tuple("N", "", LevelMode::Ninja)}) {
		EXPECT_EQ(Roadblock::GetRoadblockIdAndLevelMode(id, mode), parsed);
		EXPECT_EQ(mode, expected);
	}
}
