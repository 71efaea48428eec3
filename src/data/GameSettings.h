#pragma once

#include <vector>

#include "data/BasicGameSettings.h"
#include "data/BossData.h"
#include "data/EnergySettings.h"
#include "data/InGameItemSettings.h"
#include "data/PowerUpSettings.h"
#include "data/SaveMeSettings.h"
#include "data/StoreCoinPack.h"
#include "data/StoreOfferPack.h"
#include "data/rewards/DailyChallengeSettings.h"
#include "data/rewards/RewardSettings.h"
#include "level/LevelReferences.h"

// Everything that can be tuned about the game, as the settings file has it.
struct GameSettings {
	// The level that unlocks each type, in the file's order.
	template<class Type>
	using UnlockLevels = std::vector<std::pair<Type, int>>;

	// Take over the sections of the document; those that it lacks, or leaves empty, stay as they were. Throws
	// FormatError for a value that does not fit.
	void Read(pugi::xml_node document);

	int settingsVersion = 0;
	int priceDataVersion = 0;
	BasicGameSettings basic;
	EnergySettings energy;
	SaveMeSettings saveMe;
	std::vector<InGameItemSettings> inGameItems;
	std::vector<BossData> bosses;
	std::vector<BossBoosterData> bossBoosters;
	BossBoosterSettings bossBooster;
	std::vector<StoreCoinPack> coinPacks;
	UnlockLevels<BoosterType> boosterUnlockLevels;
	UnlockLevels<BoosterType> preBoosterUnlockLevels;
	UnlockLevels<BonusType> bonusUnlockLevels;
	// The level sets, and what boards are made of.
	LevelReferences references;
	RewardSettings rewards;
	std::vector<StoreOfferPack> offerPacks;
	DailyChallengeSettings dailyChallenge;
	PowerUpSettings powerUp;

	// None when there is no such item, or boss.
	const InGameItemSettings *FindItem(std::string_view key) const;
	const BossData *FindBoss(BossType type) const;
};
