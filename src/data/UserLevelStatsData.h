#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include <nlohmann/json_fwd.hpp>

#include "core/NameTable.h"

// How the player fared on one level, over all attempts. Times are seconds. A value "before" something is the total at
// that moment, and missing until then.
struct UserLevelStatsData {
	int playCount = 0;
	int completeCount = 0;
	int quitCount = 0;

	// Stages lost.
	int totalDamageCount = 0;
	std::optional<int> damageCountBeforeFinishLevel;
	std::optional<int> damageCountBeforeVGoodUse;
	std::optional<int> damageCountBeforeHardCoinPurchase;
	std::optional<int> damageCountBeforeIAP;

	// Attempts lost.
	int totalFailCount = 0;
	std::optional<int> failCountBeforeFinishLevel;
	std::optional<int> failCountBeforeVGoodUse;
	std::optional<int> failCountBeforeHardCoinPurchase;
	std::optional<int> failCountBeforeIAP;

	// 0 for never.
	int64_t minCompleteTime = 0;
	int64_t firstCompleteTime = 0;

	int64_t totalPlayTime = 0;
	std::optional<int64_t> totalPlayTimeBeforeFinishLevel;
	std::optional<int64_t> totalPlayTimeBeforeVGoodUse;
	std::optional<int64_t> totalPlayTimeBeforeHardCoinPurchase;
	std::optional<int64_t> totalPlayTimeBeforeIAP;

	int lastDifficulty = 0;
	NameCounts iaps;
	NameCounts softPurchasedVGoods;
	NameCounts hardPurchasedVGoods;
	NameCounts usedVGoods;

	// For a report to the back end. The location says on what occasion.
	nlohmann::ordered_json GetAllDataAsDictionary(const std::string &location, bool prepareForLevelFail) const;
};
