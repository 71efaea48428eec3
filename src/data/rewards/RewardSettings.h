#pragma once

#include <vector>

#include "data/rewards/RewardData.h"

// What the game settings say about rewards.
struct RewardSettings {
	RewardSettings() = default;
	explicit RewardSettings(pugi::xml_node element);

	std::vector<RewardData> rewards;
	std::vector<RewardData> routines;
	// When a chest's popup opens, or shows its helper button.
	int levelRewardPopupSlashCountForSlashTheBox = 0;
	int levelRewardPopupSlashCountForHelperButton = 0;
	int levelRewardPopupTouchCountForHelperButton = 0;
	int levelRewardPopupHelperButtonShowCountForPermenant = 0;
	int friendCountToUnlockFriendReward = 0;
};
