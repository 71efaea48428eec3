/*
 * Keeps each session twice, as a record in memory and as an element of an XML document, and keeps
 * the two in step. Loading builds the records from the document; after that a setter finds a
 * session by its id, changes the record and rewrites just the field concerned. The setters save
 * the file only when asked, so that a caller can group several changes. Level difficulties are
 * kept in the same two forms, under the id of their level set, but are replaced whole.
 */
#include "data/UserSessionData.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/UserStatsTools.h"
#include "data/XmlFields.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "level/Level.h"

namespace {

using Session = UserSessionStatsData;

// A value is written by looking up its address here, so a member without a row is neither loaded
// nor stored. The short names stand in saved files; renaming one would lose what is stored under
// it.
const XmlFields<Session> PLACES = {
	{"id", &Session::id},
	{"st", &Session::startTime},
	{"lat", &Session::lastActiveTime},
	{"sl", &Session::sessionLength},
	{"tpt", &Session::totalPlayTime},
	{"cls", &Session::completedLevels},
	{"tfc", &Session::totalFailCount},
	{"lpli", &Session::lastPlayedLevelId},
	{"lpls", &Session::lastPlayedLevelStatus},
	{"iai", &Session::interstitialAdImpression},
	{"rvi", &Session::rewardedVideoImpression},
	{"iap", &Session::iaps},
	{"pvgs", &Session::softPurchasedVGoods},
	{"pvgh", &Session::hardPurchasedVGoods},
	{"uvg", &Session::usedVGoods},
};

constexpr const char *SESSIONS = "SessionStats";
constexpr const char *DIFFICULTIES = "LevelDiffs";

// The number of this device in the ids of sessions.
std::string CustomDeviceId()
{
	// Drawn once and saved straight away, so that sessions after a restart carry the same suffix.
	const std::string key = "Session_CustomDeviceId";
	std::string id = Preferences::GetText(key);
	if(id.empty()) {
		id = std::to_string(Random::Range(0, std::numeric_limits<int>::max()));
		Preferences::Set(key, id);
		Preferences::Save();
	}
	return id;
}

int64_t NextNumber(const Session *last)
{
	// Goes on from the last session: after "7_123" comes 8. Without a session, or with an id that
	// does not begin with a number, it starts at 0. The cast comes before the addition, so that
	// the largest int does not overflow.
	try {
		return last ? int64_t(Utils::ParseInt(Utils::Split(last->id, '_')[0])) + 1 : 0;
	} catch(const FormatError &) {
		return 0;
	}
}

}

UserSessionData::UserSessionData(const std::string &playerId) : UserDataFile("UserSessionData", "User Stats")
{
	Init(playerId, "SessionData");
}

void UserSessionData::OnXmlCreated()
{
	for(const char *section : {SESSIONS, DIFFICULTIES})
		XmlNodes::Open(Root(), section);
}

void UserSessionData::OnXmlLoaded()
{
	for(pugi::xml_node node : Root().child(SESSIONS).children()) {
		Session session;
		// A value that cannot be parsed keeps its default. A session without an id is dropped
		// below, as the id is what ties it to its element.
		PLACES.ReadWhatFits(session, node);
		session.iaps = UserStatsTools::ReduceToPackageNames(session.iaps);
		if(!session.id.empty())
			sessions.push_back(std::move(session));
	}
	for(pugi::xml_node node : Root().child(DIFFICULTIES).children()) {
		try {
			// Throws for a bad number, and then just this entry is lost. The key comes from the
			// contents, not from the name of the element.
			const UserLevelDifficultyData difficulty(node);
			difficulties[Level::GetLevelSetId(difficulty.levelSetName, difficulty.levelMode)] = difficulty;
		} catch(const FormatError &error) {
			Log::Warning("Passed over a level difficulty: " + std::string(error.what()));
		}
	}
}

void UserSessionData::SaveIf(bool save)
{
	if(save)
		Save();
}

Session *UserSessionData::Find(std::string_view sessionId)
{
	const auto it = std::ranges::find(sessions, sessionId, &Session::id);
	return it != sessions.end() ? &*it : nullptr;
}

const Session *UserSessionData::GetSessionStats(std::string_view sessionId) const
{
	return const_cast<UserSessionData *>(this)->Find(sessionId);
}

// Finds the element by the session's id and the field by the address of the value. The value must
// therefore be a reference to the member itself; a copy matches no field.
template<class T>
void UserSessionData::Write(Session &session, const T &value)
{
	for(pugi::xml_node node : Root().child(SESSIONS).children())
		if(session.id == node.child_value("id"))
			return PLACES.Write(session, value, node);
}

// The setters in the header use Write in other source files, where its body cannot be seen. A
// setter for a new type needs a line here.
template void UserSessionData::Write(Session &, const int &);
template void UserSessionData::Write(Session &, const int64_t &);
template void UserSessionData::Write(Session &, const NameCounts &);

void UserSessionData::Touch(Session &session)
{
	// Changes memory only; the stored time stays the one written when the session was created.
	session.lastActiveTime = Utils::GetGMTInSeconds();
}

const Session &UserSessionData::CreateNewSession(bool save)
{
	// Taken before emplace_back, since afterwards the new session, still without an id, would be
	// the last one.
	const std::string id = std::to_string(NextNumber(GetLastSession())) + '_' + CustomDeviceId();
	Session &session = sessions.emplace_back();
	session.id = id;
	session.startTime = session.lastActiveTime = Utils::GetGMTInSeconds();
	const pugi::xml_node node = XmlNodes::Append(XmlNodes::Open(Root(), SESSIONS), "s");
	PLACES.Write(session, session.id, node);
	PLACES.Write(session, session.startTime, node);
	PLACES.Write(session, session.lastActiveTime, node);
	SaveIf(save);
	return session;
}

bool UserSessionData::RemoveSessions(int fromIndex, int toIndex)
{
	const int count = GetTotalSessionCount();
	if(fromIndex < 0 || fromIndex >= count || fromIndex >= toIndex)
		return false;
	// Both ends count: with 5 sessions, 3 to 9 becomes 3 to 4 and removes two.
	toIndex = std::min(toIndex, count - 1);
	Log::Info(" - Remove Sessions [" + std::to_string(fromIndex) + " - " + std::to_string(toIndex) + "]");
	pugi::xml_node nodes = Root().child(SESSIONS);
	const auto from = sessions.begin() + fromIndex, to = sessions.begin() + toIndex + 1;
	// The elements go first, because their ids are read from the sessions that erase destroys.
	for(auto session = from; session != to; ++session)
		nodes.remove_child(
			nodes.find_child([&](pugi::xml_node node) { return session->id == node.child_value("id"); }));
	sessions.erase(from, to);
	return true;
}

void UserSessionData::SetLastPlayedLevelStatus(
	const std::string &sessionId, const std::string &levelId, Session::LevelStatus status, bool save)
{
	if(Session *session = Find(sessionId)) {
		// An assignment yields the member itself, so Write gets the address it looks for.
		Write(*session, session->lastPlayedLevelId = levelId);
		Write(*session, session->lastPlayedLevelStatus = status);
		SaveIf(save);
	}
}

void UserSessionData::AddToSessionCompletedLevels(const std::string &sessionId, const std::string &levelId, bool save)
{
	const Session *session = Find(sessionId);
	if(session && !Utils::Contains(session->completedLevels, levelId))
		Change(sessionId, save, &Session::completedLevels, [&](auto &levels) { levels.push_back(levelId); });
}

const UserLevelDifficultyData *UserSessionData::GetLevelDifficulty(
	const std::string &levelSetName, LevelMode levelMode) const
{
	const auto it = difficulties.find(Level::GetLevelSetId(levelSetName, levelMode));
	return it != difficulties.end() ? &it->second : nullptr;
}

const UserLevelDifficultyData &UserSessionData::AddLevelDifficulty(
	const std::string &levelSetName, LevelMode levelMode, int level, bool save)
{
	const std::string id = Level::GetLevelSetId(levelSetName, levelMode);
	pugi::xml_node nodes = XmlNodes::Open(Root(), DIFFICULTIES);
	nodes.remove_child(id.c_str());
	UserLevelDifficultyData &difficulty = difficulties[id] = {levelSetName, levelMode, level};
	difficulty.WriteTo(XmlNodes::Append(nodes, id));
	SaveIf(save);
	return difficulty;
}

nlohmann::ordered_json Session::GetAllDataAsDictionary() const
{
	// The energy is the player's at the time of the report, not a value of the session.
	return {
		{"startTime", startTime},
		{"lastActiveTime", lastActiveTime},
		{"sessionLength", sessionLength},
		{"totalPlayTime", totalPlayTime},
		{"completedLevels", completedLevels},
		{"totalFail", totalFailCount},
		{"interstitialAdImpression", interstitialAdImpression},
		{"rewardedVideoImpression", rewardedVideoImpression},
		{"iaps", UserStatsTools::ToJson(iaps)},
		{"softPurchasedVGoods", UserStatsTools::ToJson(softPurchasedVGoods)},
		{"hardPurchasedVGoods", UserStatsTools::ToJson(hardPurchasedVGoods)},
		{"usedVGoods", UserStatsTools::ToJson(usedVGoods)},
		{"energyCount", DataManager::Instance()->userData().energyItem()->count()},
	};
}
