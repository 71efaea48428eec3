/*
 * Follows the game's events and turns them into statistics of the running level and the last
 * session, reports for the back end and lines in the log. OnLevelWillStart fills current, from
 * which Set, Save and the reports take their level, and OnLevelQuit empties it. In between, the
 * handlers for a win, a loss and a quit stop the clock, change the counts, save, and report last,
 * so that the report holds the new numbers. The status that Save leaves behind tells StartSession
 * in a later run whether a level was broken off.
 */
#include "online/SessionManager.h"

#include <nlohmann/json.hpp>

#include "core/EventManager.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/UserLevelData.h"
#include "data/UserSessionData.h"
#include "engine/base/Log.h"
#include "level/Level.h"

namespace {

using Status = PlayedLevelStatus;

SessionManager *sessionManager = nullptr;

// The total over all names, by which the first use or purchase in a level is recognised.
int Sum(const NameCounts &counts)
{
	int sum = 0;
	for(const auto &[name, count] : counts)
		sum += count;
	return sum;
}

// A name that was not counted yet gives 0, so callers can add to the result without asking first.
int CountOf(const NameCounts &counts, const std::string &name)
{
	const int *count = counts.Find(name);
	return count ? *count : 0;
}

// "Fails: ", 3, " - Time: ", 12
template<class... Parts>
void Note(const Parts &...parts)
{
	Log::Info((Localization::ToValue(parts) + ...));
}

}

SessionManager *SessionManager::Instance()
{
	return sessionManager;
}

// Subscribes to the events first and starts the session last. OnLevelWillStart is heard without a
// check, as it is what sets isPlayingNow; the other level events go through listenInLevel.
SessionManager::SessionManager(DataManager &dataManager) : dataManager(dataManager)
{
	sessionManager = this;
	const auto listen = [this](auto &event, auto handler) {
		subscriptions.push_back(event.Subscribe(std::move(handler)));
	};
	using Name = const std::string &;
	listen(EventManager::OnLevelWillStart,
		[this](Name set, LevelMode mode, int level) { OnLevelWillStart(set, mode, level, false); });
	// Levels that did not say that they will start keep books of their own.
	const auto listenInLevel = [&](auto &event, auto handler) {
		// The check is made when the event comes, not when it is subscribed to. The handler is
		// copied, because this helper has long returned by then.
		listen(event, [this, handler](const auto &...args) {
			if(current.isPlayingNow)
				handler(args...);
		});
	};
	listenInLevel(EventManager::OnLevelRestarted,
		[this](Name set, LevelMode mode, int level) { OnLevelWillStart(set, mode, level, true); });
	listenInLevel(EventManager::OnLevelStart, [this](auto &&...) {
		current.hasClock = true;
		levelClock.Reset(true);
	});
	listenInLevel(EventManager::OnLevelCompleted, [this](auto &&...) { OnLevelCompleted(); });
	listenInLevel(EventManager::OnLevelFailed, [this](auto &&...) { OnLevelFailed(); });
	listenInLevel(EventManager::OnLevelQuit, [this](Name, LevelMode, int, Name reason) { OnLevelQuit(reason); });
	listenInLevel(EventManager::OnStageFailed, [this](auto &&...) { OnStageFailed(); });
	// This needs no check for a level: stopping a clock that stands still leaves its seconds as
	// they are.
	listen(EventManager::OnGamePause, [this] { levelClock.Stop(); });
	listen(EventManager::OnGameResume, [this] {
		// Without this, a resume before the first stage or after the end of the level would set
		// the clock going, and time without play would be counted.
		if(current.hasClock)
			levelClock.Continue();
	});
	listen(EventManager::OnVGoodUsed, [this](Name name, int count) { OnVGoodUsed(name, count); });
	listen(EventManager::OnVGoodPurchased,
		[this](Name name, int count, CoinType coinType) { OnVGoodPurchased(name, count, coinType); });
	listen(EventManager::OnUserChanged, [this](Name, UserData *) { StartSession(); });
	StartSession();
}

SessionManager::~SessionManager()
{
	sessionManager = nullptr;
}

// Asked of the data manager at each call and not kept, so that after OnUserChanged the books are
// those of the new user.
UserLevelData &SessionManager::levels() const
{
	return dataManager.userData().levelData();
}

UserSessionData &SessionManager::sessions() const
{
	return dataManager.userData().sessionData();
}

const UserLevelStatsData &SessionManager::levelStats() const
{
	return levels().GetLevelStats(current.levelSetName, current.levelMode, current.level);
}

const UserSessionStatsData &SessionManager::session() const
{
	// Not checked for null: StartSession, which the constructor calls, sees to it that there is a
	// session.
	return *sessions().GetLastSession();
}

// Puts the running level's set, mode and number before the values and false after them. So current
// must be filled before the first call, and a Save has to follow at some point.
template<class... Args>
void SessionManager::Set(void (UserLevelData::*setter)(Args...), const auto &...values)
{
	(levels().*setter)(current.levelSetName, current.levelMode, current.level, values..., false);
}

// The same for the last session, which is named by its id.
template<class... Args>
void SessionManager::Set(void (UserSessionData::*setter)(Args...), const auto &...values)
{
	(sessions().*setter)(session().id, values..., false);
}

// Runs at the start of the game and when the user changes. A level that was broken off is settled
// first, while its session is still the last one, so that the quit is part of what is reported for
// that session.
void SessionManager::StartSession()
{
	sessionClock.Reset(true);
	const UserSessionStatsData *last = sessions().GetLastSession();
	if(!last) {
		Note("[SessionData] - New Session | Id: ", sessions().CreateNewSession(true).id);
		return;
	}
	const bool wasLevelAbandoned = CheckAbandonLevel(*last);
	const BasicGameSettings &settings = *dataManager.basicSettings();
	// The limit itself still belongs to the old session: with a timeout of 300 and a last activity
	// at 1000, the session goes on at 1300 and a new one begins at 1301.
	if(last->lastActiveTime + settings.sessionTimeOutTimeInSeconds >= Utils::GetGMTInSeconds()) {
		Note("[SessionData] - Continue Session | Id: ", last->id);
		// CheckAbandonLevel wrote the level's quit count but only changed the session in memory.
		if(wasLevelAbandoned)
			sessions().Save();
		return;
	}
	// It may have to make room for the new one.
	const UserSessionStatsData old = *last;
	const int limit = settings.maxSessionCountToKeep, count = sessions().GetTotalSessionCount();
	// Removes from the front, so that the new session just fits: with a limit of 10 and 12
	// sessions kept, 3 go, 9 stay and the new one is the tenth. A limit of 0 or less keeps them
	// all.
	if(limit > 0 && count + 1 > limit)
		sessions().RemoveSessions(0, count - limit + 1);
	sessions().CreateNewSession(true);
	GSManager::ReportCompletedSessionData(old.id, old.GetAllDataAsDictionary());
	Note("[SessionData] - New Session | Id: ", session().id);
}

// Save leaves the status Started when a level starts, and a win, a loss or a quit replaces it.
// Finding it here means that the game ended in the middle of a level.
bool SessionManager::CheckAbandonLevel(const UserSessionStatsData &session)
{
	if(session.lastPlayedLevelStatus != Status::Started)
		return false;
	Level::Id id;
	try {
		id = Level::GetLevel(session.lastPlayedLevelId);
	} catch(const FormatError &error) {
		// An id that cannot be read costs the quit count of that level, but does not keep the game
		// from starting.
		Log::Warning("The last session has no sound level: " + std::string(error.what()));
	}
	// Books are kept for each level up to this one, so it must be there.
	if(!id.isValid || !dataManager.GetLevelData(id.levelSetName, id.level))
		return false;
	const int quitCount = levels().GetLevelStats(id.levelSetName, id.levelMode, id.level).quitCount + 1;
	levels().SetLevelQuitCount(id.levelSetName, id.levelMode, id.level, quitCount, true);
	// With the status changed, the next start does not count the same quit again.
	sessions().SetLastPlayedLevelStatus(session.id, session.lastPlayedLevelId, Status::Quited, false);
	Note("[SessionData] - Level Quit Dedected | LevelSetName: ", id.levelSetName,
		" - LevelMode: ", std::string(NameOf(id.levelMode)), " - Level: ", id.level, " - Quit Count: ", quitCount);
	return true;
}

void SessionManager::OnLevelWillStart(const std::string &levelSetName, LevelMode levelMode, int level, bool isRestart)
{
	// All later steps take the level from here, so this comes before the first Set.
	// wasFinishedBefore is held for the whole attempt, so that a first win can still be told from
	// a repeated one after the books have changed.
	current = {.isPlayingNow = true,
		.wasFinishedBefore = dataManager.IsLevelFinished(levelSetName, levelMode, level),
		.levelSetName = levelSetName,
		.levelMode = levelMode,
		.level = level};
	// Back to 0 but not running: OnLevelStart sets it going, so loading the level is not counted
	// as play.
	levelClock.Reset(false);
	Set(&UserLevelData::SetLevelPlayCount, levelStats().playCount + 1);
	Save(Status::Started);
	if(IsToReport())
		GSManager::ReportLevelStart(
			std::string(NameOf(levelMode)), level, LevelReport(isRestart ? "LevelRestart" : "LevelStart"));
	// A restart is reported above but asks for no new advice; what the last answer said stays in
	// force.
	if(!isRestart)
		ReportAndGetAdjustments(ReportLevelEventType::Start, "LevelStart");
	Note("[UserLevelData] - Level Started | Start Count: ", levelStats().playCount);
}

void SessionManager::OnLevelCompleted()
{
	// Has to come first: it adds the last stretch to totalPlayTime, which is copied below, and
	// stops the clock before the time is read.
	StopLevelClock();
	const int64_t completeTime = levelClock.Seconds();
	// A reference, so it shows each change the setters make; the log below relies on this.
	const UserLevelStatsData &stats = levelStats();
	// Less than 1 means that there is no time yet. A first win in 95 seconds sets both times to
	// 95; a second in 80 lowers the minimum to 80 and leaves the first at 95.
	if(stats.minCompleteTime < 1 || completeTime < stats.minCompleteTime)
		Set(&UserLevelData::SetLevelMinCompleteTime, completeTime);
	if(stats.firstCompleteTime < 1)
		Set(&UserLevelData::SetFirstCompleteTime, completeTime);
	Set(&UserLevelData::SetLevelCompleteCount, stats.completeCount + 1);
	// These hold what the first win cost, so later wins must not overwrite them.
	if(!current.wasFinishedBefore) {
		Set(&UserLevelData::SetLevelFailCountBeforeFinishLevel, stats.totalFailCount);
		Set(&UserLevelData::SetLevelDamageCountBeforeFinishLevel, stats.totalDamageCount);
		Set(&UserLevelData::SetLevelTotalPlayTimeBeforeFinish, stats.totalPlayTime);
	}
	sessions().AddToSessionCompletedLevels(session().id, LevelId(), false);
	Save(Status::Completed);

	if(IsToReport())
		GSManager::Instance()->ReportLevelComplete(std::string(NameOf(current.levelMode)), current.level,
			LevelReport("LevelComplete"), [this](const LevelStartParameters &answer) { adjustments = answer; });
	// Not before the report, as IsToReport would then hold back the very win it is about. From
	// here on, nothing more is reported for this attempt.
	current.wasFinishedBefore = true;
	Note("[UserLevelData] - Level Completed | Complete Count: ", stats.completeCount,
		" - Complete Time(Now): ", completeTime, " - Complete Time(Min): ", stats.minCompleteTime,
		" - Complete Time (First): ", stats.firstCompleteTime, " - Total Play Time: ", stats.totalPlayTime,
		" - Fail B.Finish: ", stats.failCountBeforeFinishLevel.value_or(0),
		" - Damage B.Finish: ", stats.damageCountBeforeFinishLevel.value_or(0),
		" - Play Time B.Finish: ", stats.totalPlayTimeBeforeFinishLevel.value_or(0));
	Note("[SessionData] - Level Completed | Complete Count: ", session().completedLevels.size(),
		" - Total Play time: ", session().totalPlayTime, " - Session Length: ", session().sessionLength);
}

// The level stays current after a loss, so a restart or a quit can still follow. Both fail counts
// go up before the report is put together.
void SessionManager::OnLevelFailed()
{
	StopLevelClock();
	Set(&UserLevelData::SetTotalTotalFailCount, levelStats().totalFailCount + 1);
	Set(&UserSessionData::SetSessionTotalFailCount, session().totalFailCount + 1);
	Save(Status::Failed);
	ReportAndGetAdjustments(ReportLevelEventType::Fail, "LevelFail", true);
	Note("[UserLevelData] - Level Failed | Total Fail: ", levelStats().totalFailCount,
		" - Total Play Time: ", levelStats().totalPlayTime);
	Note("[SessionData] - Level Failed | Total Fail: ", session().totalFailCount,
		" - Total Play Time: ", session().totalPlayTime, " - Session Length: ", session().sessionLength);
}

void SessionManager::OnLevelQuit(const std::string &reason)
{
	// After a win, OnLevelCompleted has already closed the books, and leaving the level must not
	// count as a quit.
	if(reason != NameOf(ShowReason::PlayerCompleteLevel)) {
		// After a loss the clock has already stopped and its seconds were taken, so this adds 0
		// and nothing is counted twice.
		StopLevelClock();
		Set(&UserLevelData::SetLevelQuitCount, levelStats().quitCount + 1);
		Save(Status::Quited);
		ReportAndGetAdjustments(ReportLevelEventType::Quit, "LevelQuit");
		Note("[UserLevelData] - Level Quit | Quit Count: ", levelStats().quitCount,
			" - Total Play Time: ", levelStats().totalPlayTime);
		Note("[SessionData] - Level Quit | Total Play Time: ", session().totalPlayTime,
			" - Session Length: ", session().sessionLength);
	}
	// From now on the handlers behind listenInLevel ignore events, until the next
	// OnLevelWillStart.
	current = {};
}

// A lost stage counts as damage and not as a loss of the level; the clock runs on.
void SessionManager::OnStageFailed()
{
	// Written with the level's next change.
	Set(&UserLevelData::SetLevelTotalDamageCount, levelStats().totalDamageCount + 1);
	Note("[UserLevelData] - Stage Fail | Total Damage: ", levelStats().totalDamageCount);
}

// Counts the use for the session wherever it happens, and for the level too if one is running.
void SessionManager::OnVGoodUsed(const std::string &name, int count)
{
	if(count <= 0)
		return;
	Set(&UserSessionData::SetUsedVGoodCount, name, CountOf(session().usedVGoods, name) + count);
	sessions().Save();
	Note("[SessionData] - VGood Used | Name: ", name, " - Total Count: ", CountOf(session().usedVGoods, name));
	if(!current.isPlayingNow)
		return;

	const UserLevelStatsData &stats = levelStats();
	Set(&UserLevelData::SetUsedVGoodCount, name, CountOf(stats.usedVGoods, name) + count);
	// The new use is already in the sum. If 2 are used at first, the sum is 2 and this holds; if 2
	// more follow, the sum is 4 and it does not.
	if(count == Sum(stats.usedVGoods)) { // the first one ever in this level
		// The clock is still running, so its seconds must be added before totalPlayTime is copied.
		CountPlayTime();
		Set(&UserLevelData::SetLevelFailCountBeforeVGoodUse, stats.totalFailCount);
		Set(&UserLevelData::SetLevelDamageCountBeforeVGoodUse, stats.totalDamageCount);
		Set(&UserLevelData::SetLevelTotalPlayTimeBeforeVGoodUse, stats.totalPlayTime);
	}
	levels().Save();
	Note("[UserLevelData] - VGood Used | Name: ", name, " - Total Count: ", CountOf(stats.usedVGoods, name),
		" - Fail B.VGoodUse: ", stats.failCountBeforeVGoodUse.value_or(0),
		" - Damage B.VGoodUse: ", stats.damageCountBeforeVGoodUse.value_or(0),
		" - Play Time B.VGoodUse: ", stats.totalPlayTimeBeforeVGoodUse.value_or(0));
}

// Hard and soft purchases have separate counts. The state before the first purchase is kept for
// hard coins alone, and they alone cause a report.
void SessionManager::OnVGoodPurchased(const std::string &name, int count, CoinType coinType)
{
	if(count <= 0)
		return;
	const bool isHard = coinType == CoinType::Hard;
	const NameCounts &bought = isHard ? session().hardPurchasedVGoods : session().softPurchasedVGoods;
	Set(isHard ? &UserSessionData::SetHardPurchasedVGoodCount : &UserSessionData::SetSoftPurchasedVGoodCount, name,
		CountOf(bought, name) + count);
	sessions().Save();
	Note("[SessionData] - VGood Purchased | Name: ", name, " - Total Count: ", CountOf(bought, name));
	if(!current.isPlayingNow)
		return;

	const UserLevelStatsData &stats = levelStats();
	const NameCounts &boughtInLevel = isHard ? stats.hardPurchasedVGoods : stats.softPurchasedVGoods;
	Set(isHard ? &UserLevelData::SetHardPurchasedVGoodCount : &UserLevelData::SetSoftPurchasedVGoodCount, name,
		CountOf(boughtInLevel, name) + count);
	// The sum covers hard purchases of all names, so earlier soft ones do not matter here.
	if(isHard && count == Sum(boughtInLevel)) { // the first one ever in this level
		CountPlayTime();
		Set(&UserLevelData::SetLevelFailCountBeforeHardCoinPurchase, stats.totalFailCount);
		Set(&UserLevelData::SetLevelDamageCountBeforeHardCoinPurchase, stats.totalDamageCount);
		Set(&UserLevelData::SetLevelTotalPlayTimeBeforeHardCoinPurchase, stats.totalPlayTime);
	}
	if(isHard)
		ReportAndGetAdjustments(ReportLevelEventType::VGoodPurchased, "VGoodPurchase");
	levels().Save();
	Note("[UserLevelData] - VGood Purchased | Name: ", name, " - Total Count: ", CountOf(boughtInLevel, name),
		" - Fail B.Purhcase: ", stats.failCountBeforeHardCoinPurchase.value_or(0),
		" - Damage B.Purhcase: ", stats.damageCountBeforeHardCoinPurchase.value_or(0),
		" - Play Time B.Purhcase: ", stats.totalPlayTimeBeforeHardCoinPurchase.value_or(0));
}

// May be called while the clock runs. The seconds are taken once and given to both sums, as a
// second TakeSeconds would yield next to nothing. If it is called at 40 and at 100 seconds, it
// adds 40 and then 60.
void SessionManager::CountPlayTime()
{
	const int64_t seconds = levelClock.TakeSeconds();
	Set(&UserLevelData::SetLevelTotalPlayTime, levelStats().totalPlayTime + seconds);
	Set(&UserSessionData::SetSessionTotalPlayTime, session().totalPlayTime + seconds);
}

void SessionManager::StopLevelClock()
{
	levelClock.Stop();
	// Keeps OnGameResume from starting the clock again once the level has ended.
	current.hasClock = false;
	CountPlayTime();
}

// Writes the level's books and then the session's, together with whatever Set has changed since
// the last time. The session length leaves out the time in which the application was paused.
void SessionManager::Save(Status levelStatus)
{
	levels().Save();
	sessions().SetLastPlayedLevelStatus(session().id, LevelId(), levelStatus, false);
	Set(&UserSessionData::SetSessionLength, sessionClock.Seconds());
	sessions().Save();
}

// Kept with the session as its last played level; CheckAbandonLevel turns it back into set, mode
// and number.
std::string SessionManager::LevelId() const
{
	return Level::GetLevelId(current.levelSetName, current.levelMode, current.level);
}

bool SessionManager::IsToReport() const
{
	return current.isPlayingNow && current.levelSetName == Level::mainLevelSetName && !current.wasFinishedBefore;
}

GSManager::Statistics SessionManager::LevelReport(const std::string &location, bool prepareForLevelFail) const
{
	return levelStats().GetAllDataAsDictionary(location, prepareForLevelFail);
}

// The answer comes through a callback and replaces the advice as a whole. Until then, or if
// nothing is to be reported, GetLevelAdjustments gives the earlier advice.
void SessionManager::ReportAndGetAdjustments(
	ReportLevelEventType type, const std::string &location, bool prepareForLevelFail)
{
	if(IsToReport())
		GSManager::Instance()->ReportCurrentStateAndGetAdjustments(type, std::string(NameOf(current.levelMode)),
			current.level, LevelReport(location, prepareForLevelFail),
			[this](const LevelStartParameters &answer) { adjustments = answer; });
}

void SessionManager::InterstitialAdSeen()
{
	Set(&UserSessionData::SetInterstitialAdImpression, session().interstitialAdImpression + 1);
	sessions().Save();
	Note("[SessionData] - Interstitial Ad Impression: ", session().interstitialAdImpression);
}

void SessionManager::RewardedVideoSeen()
{
	Set(&UserSessionData::SetRewardedVideoImpression, session().rewardedVideoImpression + 1);
	sessions().Save();
	Note("[SessionData] - Rewarded Video Impression: ", session().rewardedVideoImpression);
}

// The session clock stops before the length is saved, so time in the background does not count.
// Coming back continues the same session, however long the player was away.
void SessionManager::OnApplicationPause(bool paused)
{
	if(!paused)
		return sessionClock.Continue();
	sessionClock.Stop();
	AppMightQuit(false);
}

void SessionManager::OnApplicationQuit()
{
	AppMightQuit(true);
}

// Pausing does all that quitting does, since a paused application may be ended without another
// call. The level's status is left as it is: if it is still Started at the next start,
// CheckAbandonLevel counts the quit.
void SessionManager::AppMightQuit(bool onApplicationQuit)
{
	Set(&UserSessionData::SetSessionLength, sessionClock.Seconds());
	sessions().Save();
	// Without a level to report, the mode is empty, the number is -1 and the statistics are empty,
	// but the session is still sent. This is also so for a level that was won before.
	const bool hasLevel = IsToReport();
	GSManager::ReportAppMightQuit(hasLevel ? std::string(NameOf(current.levelMode)) : "", hasLevel ? current.level : -1,
		hasLevel ? LevelReport(onApplicationQuit ? "AppQuit" : "AppPause") : GSManager::Statistics(), session().id,
		session().GetAllDataAsDictionary(), {}, onApplicationQuit);
}
