#pragma once

#include "engine/base/NamedEnum.h"

// The words that all parts of the game share. Their numbers and names stand in saved games and level files, so
// neither may change.

// How a level is played: without a limit of slashes, or with one.
NAMED_ENUM(LevelMode, Casual, Ninja)

// What a stage asks for: cutting the board down, or beating a boss.
NAMED_ENUM(GameMode, Standard, Boss)

// Where the level being played stands.
NAMED_ENUM(GameStatus, Initializing, Starting, Playing, StageFailed, LevelFailed, LevelCompleted)

// How strong the next slash is.
NAMED_ENUM(SlashType, Normal, PowerSlash, BossMid, BossHi)

// The two currencies: soft coins are won, hard coins are bought.
NAMED_ENUM(CoinType, Soft, Hard)

namespace Coin {

// As the saved game and analytics call it.
constexpr std::string_view GetCoinName(CoinType type)
{
	return type == CoinType::Hard ? "HardCoin" : "SoftCoin";
}

}

// What flies over the board for the player to catch.
NAMED_ENUM(BonusType, None, Bomb, Buddha, Shield, Ice, Bamboo, ExtraMoves)

// What the player owns and uses when a level gets hard.
NAMED_ENUM(BoosterType, None, Bomb, PowerSlash, Shield, Thunderbolt, DragonBreath, ExtraSlash, ExtraBamboo, ExtraSword)

NAMED_ENUM(BossType, None, Smoke, Time, Iron, General)

// The enemies. Mother, comet and doom stars set children free.
NAMED_ENUM(StarType, None, Standard, Fast, Big, Ghost, Doom, Comet, Mother, Bamboo, Saw, MotherChild = 100, CometChild,
	DoomChild)

NAMED_ENUM(ObstacleType, None, Iron, FlatIron, Wood)

// What an edge of the board is made of. Iron cannot be cut.
NAMED_ENUM(ShapePointType, Normal, Iron)

// Where the dragon's breath blows: in from the left screen edge, or from the right.
NAMED_ENUM(Direction, Forward, Reverse)

// Why the player comes to the map.
NAMED_ENUM(ShowReason, PlayerStartsGame, PlayerCompleteLevel, PlayerFailedLevel, PlayerQuitLevel)

NAMED_ENUM(QualityLevel, Low, Medium, High)

// The quality levels in force for the game as a whole, its particles and its materials.
struct QualityLevelSettings {
	QualityLevel gameQuality = QualityLevel::Low;
	QualityLevel particleQuality = QualityLevel::Low;
	QualityLevel materialQuality = QualityLevel::Low;
};
