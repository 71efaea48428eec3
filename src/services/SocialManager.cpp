/*
 * Holds one player's social data in memory. The Set methods store what they are given and then
 * raise an event through GSEventManager, so that listeners who read back find the new state.
 * StartForPlayer empties everything for a new player; the leaderboard lookups hand out pointers
 * into the stored maps.
 */
#include "services/SocialManager.h"

#include "core/Utils.h"
#include "engine/base/Log.h"
#include "services/GSEventManager.h"

SocialManager &SocialManager::Instance()
{
	static SocialManager instance;
	return instance;
}

void SocialManager::StartForPlayer(const std::string &startPlayerId)
{
	if(startPlayerId.empty())
		return Log::Error("SocialManager attempting to start for null or empty startPlayerId");
	if(startPlayerId == didStartForPlayer)
		return Log::Error("SocialManager starting again for same playerId");
	*this = {};
	// The reset above clears this id too, so it is set afterwards, and before the events, so that
	// listeners find the new player.
	didStartForPlayer = startPlayerId;
	GSEventManager::FriendsListUpdated();
	GSEventManager::MessagesUpdated();
}

void SocialManager::SetFriendProfiles(std::vector<FriendProfile> profiles)
{
	_friendProfiles = std::move(profiles);
	_profilesByFacebookId.clear();
	_profilesByGSId.clear();
	// Both maps hold copies. When two profiles share an id, the later one wins.
	for(const FriendProfile &profile : _friendProfiles) {
		_profilesByFacebookId[profile.facebookId] = profile;
		_profilesByGSId[profile.playerId] = profile;
	}
	GSEventManager::FriendsListUpdated();
}

void SocialManager::SetMessages(std::vector<VWMessages::Message> messages)
{
	_messages = std::move(messages);
	_messagesLastUpdateTime = Utils::GetGMTInSeconds();
	GSEventManager::MessagesUpdated();
}

void SocialManager::SetBasicFBData(BasicFBData data)
{
	_basicFBData = std::move(data);
	GSEventManager::BasicFBInfoUpdated(_basicFBData);
}

void SocialManager::SetLeaderboard(const std::string &key, LevelLeaderboard leaderboard)
{
	const int level = leaderboard.level;
	levelLeaderBoards[key][level] = std::move(leaderboard);
	GSEventManager::LeaderboardUpdated(key, level);
}

std::vector<std::string> SocialManager::ConvertFacebookIdsToGSIds(const std::vector<std::string> &facebookIds) const
{
	std::vector<std::string> ids;
	// Unknown friends and those without a back-end id are left out, so the result can be shorter
	// than the input and their places need not match.
	for(const std::string &facebookId : facebookIds) {
		const auto it = _profilesByFacebookId.find(facebookId);
		if(it != _profilesByFacebookId.end() && !it->second.playerId.empty())
			ids.push_back(it->second.playerId);
	}
	return ids;
}

const std::map<int, LevelLeaderboard> *SocialManager::LevelLeaderBoardsForKey(const std::string &key) const
{
	// Unlike the brackets, find adds no empty set for an unknown key.
	const auto set = levelLeaderBoards.find(key);
	return set != levelLeaderBoards.end() ? &set->second : nullptr;
}

const LevelLeaderboard *SocialManager::LevelLeaderBoardForKeyAndLevel(const std::string &key, int levelNumber) const
{
	const std::map<int, LevelLeaderboard> *levels = LevelLeaderBoardsForKey(key);
	if(!levels)
		return nullptr;
	const auto level = levels->find(levelNumber);
	return level != levels->end() ? &level->second : nullptr;
}
