#pragma once

#include <string>
#include <vector>

#include <pugixml.hpp>

#include "core/GameTypes.h"

// How the player can decline an offer within a level: by a button that appears later, by a touch beside the offer, or
// by letting a countdown run out.
NAMED_ENUM(ForcePurchaseType, SkipButton, DontShowButton, Timer)

// The rules of the game that belong to no single part of it. Times are seconds, shares run from 0 to 1.
struct BasicGameSettings {
	using ForcePurchaseType = ::ForcePurchaseType;
	// How often a tip of the loading screen comes up.
	struct LoaderTipsWeight {
		std::string name;
		int weight = 0;
	};

	BasicGameSettings() = default;
	explicit BasicGameSettings(pugi::xml_node element);

	// Stars of the main set that open the Ninja mode.
	int ninjaModeReqLevelStars = 0;
	// Swords a level.
	int maxFailedCountInLevel = 0;
	// Combos count from this level on.
	int comboUnlockLevel = 0;
	float comboMinSlicePercent = 0.f;
	float comboTimeOutInSeconds = 0.f;
	float powerComboTimeOutInSeconds = 0.f;
	int powerComboMinSlashCount = 0;
	ForcePurchaseType forceUserToPurchase = ForcePurchaseType::SkipButton;
	float skipButtonAppearTimeInSeconds = 0.f;
	// Soft coins for each new star.
	int levelCompleteReward = 0;
	float userDataMinSyncTime = 0.f;
	int welcomeSocialPopupLaunchesUntilPrompt = 0;
	int welcomeSocialPopupSecondsBetweenPrompts = 0;
	int remoteNotificationLevelForAsk = 0;
	int askForReviewLaunchesUntilPrompt = 0;
	int askForReviewHoursUntilFirstPrompt = 0;
	int askForReviewHoursBetweenPrompts = 0;
	int minLevelFailCountBeforeShowInterstitialAd = 0;
	bool rememberLastLevelMode = false;
	int sessionTimeOutTimeInSeconds = 0;
	// 0 or less for all.
	int maxSessionCountToKeep = 0;
	// Where Tarvo, our other game, is to be had. Without it nothing tells of that game.
	std::string tarvoAddress;
	std::vector<LoaderTipsWeight> loaderTipsWeights;

	// For obstacles whose stage does not say it, in board units and degrees a second; 0 for a type without a value.
	float DefaultObstacleSpeed(ObstacleType type) const;
	float DefaultObstacleRotationSpeed(ObstacleType type) const;

	// By type, from the first real one on.
	std::vector<float> defaultObstacleSpeeds;
	std::vector<float> defaultObstacleRotationSpeeds;
};
