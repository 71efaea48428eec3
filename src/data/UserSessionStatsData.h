#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include <nlohmann/json_fwd.hpp>

#include "core/NameTable.h"
#include "engine/base/NamedEnum.h"

// What became of the level that was played last.
NAMED_ENUM(PlayedLevelStatus, None, Started, Completed, Failed, Quited)

// One sitting of the player with the game.
struct UserSessionStatsData {
	using LevelStatus = PlayedLevelStatus;

	// "<number>_<device id>".
	std::string id;
	// GMT seconds. The last activity is not stored: after a restart it is the start again.
	int64_t startTime = 0;
	int64_t lastActiveTime = 0;
	// Seconds, in all and in levels.
	int64_t sessionLength = 0;
	int64_t totalPlayTime = 0;
	// Level ids, each once.
	std::vector<std::string> completedLevels;
	int totalFailCount = 0;
	std::string lastPlayedLevelId;
	LevelStatus lastPlayedLevelStatus = LevelStatus::None;
	int interstitialAdImpression = 0;
	int rewardedVideoImpression = 0;
	NameCounts iaps;
	NameCounts softPurchasedVGoods;
	NameCounts hardPurchasedVGoods;
	NameCounts usedVGoods;

	// For a report to the back end.
	nlohmann::ordered_json GetAllDataAsDictionary() const;
};
