/*
 * Keeps a set of made-up rivals as JSON text in UserDataNP and lets them gain trophies according
 * to the time that has passed. LoadOrCreateNew reads the record or makes and saves a new one, and
 * UpdatePlayerData ranks the rivals, adds their wins and saves again. RankWithUser then builds the
 * list to show, so it should come after the update. The player is added to that copy only.
 */
#include "ninjaplus/LeaderboardDataNP.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "ninjaplus/UserDataNP.h"

using Json = nlohmann::ordered_json;

namespace {

// With the player himself, the list has 50 rows.
constexpr int PLAYERS = 49;
constexpr LeaderboardPlayer MakePlayer(const char *name, int trophies)
{
	return {.userName = name, .trophies = trophies};
}

// What a ninja can win at most, by how long the player was away.
struct Growth {
	int64_t secondsAway;
	int leaderBehind, leaderAhead; // of the player
	int behind, ahead;
};
// The longest absence must come first, as the first match is taken: 1500 seconds find the first
// entry, 300 the second, and 60 or fewer none.
constexpr Growth GROWTHS[] = {{1200, 12, 8, 18, 5}, {60, 12, 6, 4, 3}};

// Who has as many as another stays where he was.
void Rank(std::vector<LeaderboardPlayer> &players)
{
	// Equal trophies still get different ranks: 45, 28 and 28 are ranked 1, 2 and 3.
	std::ranges::stable_sort(players, std::ranges::greater(), &LeaderboardPlayer::trophies);
	for(size_t i = 0; i < players.size(); ++i)
		players[i].rank = int(i) + 1;
}

}

LeaderboardDataNP LeaderboardDataNP::LoadOrCreateNew()
{
	const std::string text = UserDataNP::GetLeaderBoardData();
	// An empty text can't be parsed either and leads to a new record, but without the warning
	// below.
	if(const std::optional<LeaderboardDataNP> stored = FromJson(text))
		return *stored;
	if(!text.empty())
		Log::Warning("The leaderboard was damaged and starts anew: " + text);
	const LeaderboardDataNP data = CreateNew();
	// Saved at once, so that the next start meets the same rivals.
	UserDataNP::SetLeaderBoardData(data.ToJson());
	return data;
}

LeaderboardDataNP LeaderboardDataNP::CreateNew()
{
	LeaderboardDataNP data;
	data.players = {MakePlayer("Mossfoot", 8), MakePlayer("Nightheron", 45), MakePlayer("Tea Thief", 28),
		MakePlayer("Softpaw", 19)};
	int number = 1200;
	for(int i = int(data.players.size()); i < PLAYERS; ++i) {
		// The number only grows, so no two of these names are alike.
		number += Random::Range(120, 900);
		// Every third one starts without trophies, which fills the lower end of the list.
		const int trophies = i % 3 == 0 ? 0 : int(Random::Value() * 60.f);
		data.players.push_back({.userName = "Player" + std::to_string(number), .trophies = trophies});
	}
	data.updateTime = data.leaderboardStartTime = Clock::GmtSeconds();
	return data;
}

void LeaderboardDataNP::UpdatePlayerData(int localPlayerTrophies)
{
	// The loop below asks who is first, and in a new record all ranks are still 0.
	Rank(players);
	const int64_t now = Clock::GmtSeconds(), away = now - updateTime;
	// A clock that was set back would hold everybody up until it is where it was.
	if(away < 0)
		updateTime = now;
	// Too short an absence leaves updateTime alone, so short visits add up: after looks at 40 and
	// 80 seconds, the second one finds 80 and lets the rivals win.
	const auto growth = std::ranges::find_if(GROWTHS, [=](const Growth &g) { return away > g.secondsAway; });
	if(growth == std::end(GROWTHS))
		return;
	for(LeaderboardPlayer &player : players) {
		// About half of them win nothing this time.
		if(Random::Value() < .5f)
			continue;
		const bool isBehind = player.trophies < localPlayerTrophies;
		// A rival level with the player counts as ahead. After 1500 seconds, a draw of .5 brings a
		// leader who is behind 6 trophies, and any other rival behind 9.
		const int most = player.rank == 1 ? (isBehind ? growth->leaderBehind : growth->leaderAhead)
										  : (isBehind ? growth->behind : growth->ahead);
		player.trophies += int(Random::Value() * float(most));
	}
	updateTime = now;
	UserDataNP::SetLeaderBoardData(ToJson());
}

std::vector<LeaderboardPlayer> LeaderboardDataNP::RankWithUser(const std::string &userName, int trophies) const
{
	// The player goes in first, and the stable sort keeps him above rivals with as many trophies.
	std::vector<LeaderboardPlayer> all{{.isUser = true, .userName = userName, .trophies = trophies}};
	all.insert(all.end(), players.begin(), players.end());
	Rank(all);
	return all;
}

std::string LeaderboardDataNP::ToJson() const
{
	Json list = Json::array();
	for(const LeaderboardPlayer &player : players)
		list.push_back({{"isUser", player.isUser}, {"userName", player.userName}, {"trophies", player.trophies},
			{"rank", player.rank}});
	return Json{{"players", list}, {"updateTime", updateTime}, {"leaderboardStartTime", leaderboardStartTime}}.dump();
}

std::optional<LeaderboardDataNP> LeaderboardDataNP::FromJson(const std::string &text)
{
	try {
		const Json json = Json::parse(text);
		LeaderboardDataNP data;
		// The values fill the struct by position, so their order must be that of its fields.
		for(const Json &player : json.at("players"))
			data.players.push_back(
				{player.at("isUser"), player.at("userName"), player.at("trophies"), player.at("rank")});
		data.updateTime = json.at("updateTime");
		data.leaderboardStartTime = json.at("leaderboardStartTime");
		return data;
	} catch(const Json::exception &) {
		// Broken text, a missing key and a wrong type all end here, so a record is taken whole or
		// not at all.
		return std::nullopt;
	}
}
