#pragma once

#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "data/UserSessionStatsData.h"
#include "engine/base/Event.h"
#include "online/GSManager.h"
#include "online/PlayClock.h"

class UserLevelData;
class UserSessionData;
struct UserLevelStatsData;

// Keeps note of the player's sittings with the game and of how each level is played. It follows the game by its events,
// and tells the back end how levels of the main set go until they are won; the answer is advice for the next attempt.
class SessionManager {
public:
	// Valid from the game's start to its end.
	static SessionManager *Instance();

	// Goes on with the last session, or begins a new one when that is long over.
	explicit SessionManager(DataManager &dataManager);
	~SessionManager();
	SessionManager(const SessionManager &) = delete;
	SessionManager &operator=(const SessionManager &) = delete;

	void OnApplicationPause(bool paused);
	void OnApplicationQuit();

	void InterstitialAdSeen();
	void RewardedVideoSeen();

	// The booster to remind the player of in this level, and after how many lost stages.
	const LevelStartParameters &GetLevelAdjustments() const { return adjustments; }

private:
	void StartSession();
	// A level that was never ended was quit. Whether there was one.
	bool CheckAbandonLevel(const UserSessionStatsData &session);

	void OnLevelWillStart(const std::string &levelSetName, LevelMode levelMode, int level, bool isRestart);
	void OnLevelCompleted();
	void OnLevelFailed();
	void OnLevelQuit(const std::string &reason);
	void OnStageFailed();
	void OnVGoodUsed(const std::string &name, int count);
	void OnVGoodPurchased(const std::string &name, int count, CoinType coinType);
	void AppMightQuit(bool onApplicationQuit);

	// Play is over: what was not counted yet goes into the sums of the level and the session.
	void StopLevelClock();
	void CountPlayTime();
	void Save(PlayedLevelStatus levelStatus);

	// The back end hears of levels of the main set that were never won.
	bool IsToReport() const;
	GSManager::Statistics LevelReport(const std::string &location, bool prepareForLevelFail = false) const;
	void ReportAndGetAdjustments(
		ReportLevelEventType type, const std::string &location, bool prepareForLevelFail = false);

	// Change the statistics of the running level, or the session, without writing them.
	template<class... Args>
	void Set(void (UserLevelData::*setter)(Args...), const auto &...values);
	template<class... Args>
	void Set(void (UserSessionData::*setter)(Args...), const auto &...values);

	std::string LevelId() const;
	UserLevelData &levels() const;
	UserSessionData &sessions() const;
	const UserLevelStatsData &levelStats() const;
	const UserSessionStatsData &session() const;

	DataManager &dataManager;
	PlayClock sessionClock;
	// Runs while stages are played.
	PlayClock levelClock;

	// The level that runs, from the moment in which its scene is asked for until the player leaves it.
	struct {
		bool isPlayingNow = false;
		// The first stage has begun, and the last one has not ended.
		bool hasClock = false;
		bool wasFinishedBefore = false;
		std::string levelSetName;
		LevelMode levelMode = LevelMode::Casual;
		int level = -1;
	} current;
	LevelStartParameters adjustments;
	std::vector<Subscription> subscriptions;
};
