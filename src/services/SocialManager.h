#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "services/SocialRecords.h"
#include "services/VWMessages.h"

// What is known of the player's friends: their profiles, their messages, and the leaderboards. The screens that show it
// ask here. This device has no social network that would fill it.
class SocialManager {
public:
	static SocialManager &Instance();

	const std::vector<FriendProfile> &friendProfiles() const { return _friendProfiles; }
	// The same by their ids of the social network, and by those of the back end.
	const std::map<std::string, FriendProfile> &profilesByFacebookId() const { return _profilesByFacebookId; }
	const std::map<std::string, FriendProfile> &profilesByGSId() const { return _profilesByGSId; }
	const std::vector<VWMessages::Message> &messages() const { return _messages; }
	// GMT seconds; 0 for never.
	int64_t messagesLastUpdateTime() const { return _messagesLastUpdateTime; }
	const BasicFBData &basicFBData() const { return _basicFBData; }
	// Whose friends these are; empty before anybody has come.
	const std::string &ValidForPlayer() const { return didStartForPlayer; }
	// Another player has come: forget what was known of the one before him.
	void StartForPlayer(const std::string &startPlayerId);
	// Take in what the social network says, and tell the game.
	void SetFriendProfiles(std::vector<FriendProfile> profiles);
	void SetMessages(std::vector<VWMessages::Message> messages);
	void SetBasicFBData(BasicFBData data);
	void SetLeaderboard(const std::string &key, LevelLeaderboard leaderboard);
	void LoadFriends() {}
	void LoadMessages() {}
	void LoadBasicUserData() {}
	// The back end's ids of the friends with these ids of the social network.
	std::vector<std::string> ConvertFacebookIdsToGSIds(const std::vector<std::string> &facebookIds) const;
	// Of a level set, by its id, and of one of its levels; none when there is none.
	const std::map<int, LevelLeaderboard> *LevelLeaderBoardsForKey(const std::string &key) const;
	const LevelLeaderboard *LevelLeaderBoardForKeyAndLevel(const std::string &key, int levelNumber) const;

private:
	std::string didStartForPlayer;
	BasicFBData _basicFBData;
	std::vector<FriendProfile> _friendProfiles;
	std::map<std::string, FriendProfile> _profilesByFacebookId, _profilesByGSId;
	std::vector<VWMessages::Message> _messages;
	int64_t _messagesLastUpdateTime = 0;
	std::map<std::string, std::map<int, LevelLeaderboard>> levelLeaderBoards;
};
