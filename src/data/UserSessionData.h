#pragma once

#include <deque>
#include <map>

#include "data/UserDataFile.h"
#include "data/UserLevelDifficultyData.h"
#include "data/UserSessionStatsData.h"

// The player's sessions with the game, oldest first, and how hard the back end wants levels to be. The last session is
// the current one.
class UserSessionData : public UserDataFile {
public:
	explicit UserSessionData(const std::string &playerId);

	int GetTotalSessionCount() const { return int(sessions.size()); }
	// None when there is none.
	const UserSessionStatsData *GetLastSession() const { return sessions.empty() ? nullptr : &sessions.back(); }
	const UserSessionStatsData *GetSessionStats(std::string_view sessionId) const;
	const UserSessionStatsData &CreateNewSession(bool save);
	// Forget the sessions at these places, both included. False when there are none.
	bool RemoveSessions(int fromIndex, int toIndex);

	void SetLastPlayedLevelStatus(
		const std::string &sessionId, const std::string &levelId, UserSessionStatsData::LevelStatus status, bool save);
	// A level that is in the list already changes nothing.
	void AddToSessionCompletedLevels(const std::string &sessionId, const std::string &levelId, bool save);

	// Set one value, or one entry of a table. The session then counts as active now.
#define VALUE(Operation, value)                                                                                        \
	void Operation(const std::string &sessionId, int64_t newValue, bool save)                                          \
	{                                                                                                                  \
		Change(sessionId, save, &UserSessionStatsData::value, [newValue](auto &old) { old = newValue; });              \
	}
#define ENTRY(Operation, table)                                                                                        \
	void Operation(const std::string &sessionId, const std::string &name, int count, bool save)                        \
	{                                                                                                                  \
		Change(sessionId, save, &UserSessionStatsData::table, [&](NameCounts &counts) { counts[name] = count; });      \
	}
	VALUE(SetSessionTotalFailCount, totalFailCount)
	VALUE(SetSessionTotalPlayTime, totalPlayTime)
	VALUE(SetSessionLength, sessionLength)
	VALUE(SetInterstitialAdImpression, interstitialAdImpression)
	VALUE(SetRewardedVideoImpression, rewardedVideoImpression)
	ENTRY(SetUsedVGoodCount, usedVGoods)
	ENTRY(SetSoftPurchasedVGoodCount, softPurchasedVGoods)
	ENTRY(SetHardPurchasedVGoodCount, hardPurchasedVGoods)
	ENTRY(SetIAPCount, iaps)
#undef VALUE
#undef ENTRY

	// None when there is none.
	const UserLevelDifficultyData *GetLevelDifficulty(const std::string &levelSetName, LevelMode levelMode) const;
	const UserLevelDifficultyData &AddLevelDifficulty(
		const std::string &levelSetName, LevelMode levelMode, int level, bool save);

protected:
	void OnXmlCreated() override;
	void OnXmlLoaded() override;

private:
	template<class T, class Edit>
	void Change(const std::string &sessionId, bool save, T UserSessionStatsData::*member, Edit edit)
	{
		if(UserSessionStatsData *session = Find(sessionId)) {
			edit(session->*member);
			Write(*session, session->*member);
			Touch(*session);
			SaveIf(save);
		}
	}
	UserSessionStatsData *Find(std::string_view sessionId);
	// Bring the document up to the value, which is part of the session.
	template<class T>
	void Write(UserSessionStatsData &session, const T &value);
	static void Touch(UserSessionStatsData &session);
	void SaveIf(bool save);

	// References to sessions stay valid when others come and go at the ends.
	std::deque<UserSessionStatsData> sessions;
	// By level-set id.
	std::map<std::string, UserLevelDifficultyData> difficulties;
};
