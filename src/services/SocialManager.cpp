#include "services/SocialManager.h"

#include <algorithm>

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
	didStartForPlayer = startPlayerId;
	GSEventManager::FriendsListUpdated();
	GSEventManager::MessagesUpdated();
}

void SocialManager::SetFriendProfiles(std::vector<FriendProfile> profiles)
{
	_friendProfiles = std::move(profiles);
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
	for(const std::string &facebookId : facebookIds) {
		const auto it = std::ranges::find(_friendProfiles, facebookId, &FriendProfile::facebookId);
		if(it != _friendProfiles.end() && !it->playerId.empty())
			ids.push_back(it->playerId);
	}
	return ids;
}

const LevelLeaderboard *SocialManager::LevelLeaderBoardForKeyAndLevel(const std::string &key, int levelNumber) const
{
	const auto set = levelLeaderBoards.find(key);
	if(set == levelLeaderBoards.end())
		return nullptr;
	const auto level = set->second.find(levelNumber);
	return level != set->second.end() ? &level->second : nullptr;
}
