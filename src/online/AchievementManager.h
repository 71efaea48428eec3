#pragma once

#include <functional>
#include <string>

#include "engine/base/Event.h"
#include "online/AchievementData.h"

// Follows the player's deeds, keeps the achievements of everybody who plays on this device in one file, and tells the
// device's game services of new ones. Nothing counts while those know no player.
namespace AchievementManager {

// What the device knows of players and their achievements. Answers may take their time.
struct GameServices {
	// Empty while nobody is signed in.
	std::function<std::string()> playerId;
	std::function<void(std::function<void(bool isSignedIn)> answer)> signIn;
	std::function<void(Achievement achievement, std::function<void(bool isConfirmed)> answer)> report;
	std::function<void()> showAchievements;
};

// Raised when the player has signed in.
inline constinit Event<> OnGameServiceLoggedIn;

// Read the file.
void Init(GameServices services);
// Sign in again a player who has done so before.
void GameInittedToHomeScreen();
// Let the player sign in, if nobody has.
void GooglePlayLogin();
// Show what the player has earned, or let him sign in first.
void ShowAchievements();
// Write what the disk does not have yet. Called when the game pauses or ends.
void SaveIfChanged();

// Whether the player has it.
bool IsAchieved(Achievement achievement);
void ReportAchievement(Achievement achievement);
void LevelStageCompleted(const StageFeat &feat);
void LevelStageFailed(const StageFeat &feat);
void LevelCompleted(const LevelFeat &feat);
void StarDestroyedByBonus(StarType type);
void ShieldBonusUsed();
void DragonBreathUsed();

}
