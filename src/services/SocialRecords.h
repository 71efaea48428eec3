#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

// Where the content of a special event can be loaded from.
struct GSAssetURL {
	std::string name;
	std::string url;
	int version = 0;
};

// What a social network tells of the player.
struct BasicFBData {
	std::string email;
	std::string gender;
	std::optional<int64_t> minAge;
	std::optional<int64_t> maxAge;
};

struct FriendProfile {
	std::string playerId;
	std::string facebookId;
	std::string displayName;
	bool isOnline = false;
	// The highest level completed, by level-set id.
	std::map<std::string, int> hcl;
};

struct ScoreEntry {
	std::string playerId;
	std::string displayName;
	std::string facebookId;
	int64_t score = 0;
	std::optional<int64_t> rank;
};

struct LevelLeaderboard {
	int level = -1;
	std::vector<ScoreEntry> scores;
};
