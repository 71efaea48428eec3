#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// Somebody on the leaderboard.
struct LeaderboardPlayer {
	// The player himself, whom the record doesn't hold.
	bool isUser = false;
	std::string userName;
	int trophies = 0;
	// From 1; 0 before there was any ranking.
	int rank = 0;

	bool operator==(const LeaderboardPlayer &) const = default;
};

// The ninjas with whom the player competes for trophies. They live on his device alone, and win some while he is away:
// those behind him more than those ahead.
struct LeaderboardDataNP {
	std::vector<LeaderboardPlayer> players;
	// GMT seconds: when they last won trophies, and when they came to town.
	int64_t updateTime = 0;
	int64_t leaderboardStartTime = 0;

	// The record as it was saved, or a new one.
	static LeaderboardDataNP LoadOrCreateNew();
	// Rank the ninjas, and let them win what they have won since the last time.
	void UpdatePlayerData(int localPlayerTrophies);
	// All of them and the player, ranked.
	std::vector<LeaderboardPlayer> RankWithUser(const std::string &userName, int trophies) const;

	std::string ToJson() const;
	// None for a text that is no such record.
	static std::optional<LeaderboardDataNP> FromJson(const std::string &text);

private:
	static LeaderboardDataNP CreateNew();
};
