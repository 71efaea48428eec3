/*
 * Passes game events on to the current player's AchievementData and carries the results to the
 * game services and to disk. The event functions go through Tell, which lets the data judge, sends
 * what is new and saves it. Signing in picks the current player, and all of his records are found
 * by that id in one shared file. Answers from the services may come late, so they hold the id and
 * a weak pointer to the file instead of relying on the current state. Init must run first, since
 * it sets the services that the other calls use.
 */
#include "online/AchievementManager.h"

#include <map>
#include <memory>

#include "core/Crypto.h"
#include "core/EventManager.h"
#include "data/UserDataFile.h"
#include "data/XmlNodes.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"

namespace AchievementManager {

namespace {

// 1 for a player who signed in the last time that he tried.
const std::string UserWantsGooglePlay = "UWGP";

// Sign-ins after which what was not confirmed is sent again, in one run of the game.
constexpr int MAX_RETRIES = 2;

// The achievements of everybody who played on this device, by the ids that the game services have for them.
class AchievementFile : public UserDataFile {
public:
	// The retry count is kept in memory only and starts at 0 again in each run.
	struct Player {
		AchievementData data;
		int retryCount = 0;
	};
	std::map<std::string, Player> players;
	bool isChanged = false;

	AchievementFile() : UserDataFile("Achievements", "Achievements") { Init("", "AchievementDatas"); }

	void SaveIfChanged()
	{
		// The flag is cleared before writing. With nothing new to write, only an earlier save that
		// failed is tried again.
		if(!std::exchange(isChanged, false))
			return SaveAgainIfFailed();
		for(const auto &[id, player] : players) {
			// An XML name must not begin with a digit, as an id may. The letter in front prevents
			// that, and OnXmlLoaded cuts it off again.
			const std::string name = 'P' + id;
			const pugi::xml_node known = Root().child(name.c_str());
			// A node that is there is used again, so whatever else it holds is kept.
			if(const pugi::xml_node node = known ? known : XmlNodes::Append(Root(), name))
				player.data.SaveIntoNode(node);
		}
		Save();
	}

protected:
	void OnXmlLoaded() override
	{
		// A name of one character would leave an empty id, and nodes without a name are no players
		// at all.
		for(pugi::xml_node node : Root().children())
			if(const std::string_view name = node.name(); name.size() > 1)
				players[std::string(name.substr(1))].data = AchievementData(node);
	}
};

GameServices services;
std::shared_ptr<AchievementFile> file;
std::string currentId;
bool isAuthenticating = false;
Subscription stageStart, levelFailed;

// None before anybody has signed in.
AchievementFile::Player *Current()
{
	// The lookup creates a record for a player who is new on this device. Pointers into a std::map
	// stay valid when others are added.
	return file && !currentId.empty() ? &file->players[currentId] : nullptr;
}

void Send(Achievement achievement)
{
	// By the time the answer comes, another player may be current or Init may have replaced the
	// file. The copied id credits the one who earned it, and the weak pointer drops answers meant
	// for an old file.
	services.report(achievement, [achievement, id = currentId, from = std::weak_ptr(file)](bool isConfirmed) {
		const std::shared_ptr<AchievementFile> now = from.lock();
		if(!now || !isConfirmed)
			return;
		now->players[id].data.AchievementReported(achievement);
		now->isChanged = true;
	});
}

void RetrySendingAchievements()
{
	AchievementFile::Player *player = Current();
	// Sending is for the player who is signed in now; what another one earned must not go to his
	// account.
	if(!player || services.playerId() != currentId || player->retryCount >= MAX_RETRIES)
		return;
	++player->retryCount;
	for(const Achievement achievement : player->data.Unsent())
		Send(achievement);
}

void UpdateCurrentPlayer()
{
	const std::string id = services.playerId();
	// An empty id changes nothing, so after a sign-out the last player stays current and his deeds
	// go on counting.
	if(id.empty() || id == currentId || !file)
		return;
	// What the previous player did is written before the switch.
	file->SaveIfChanged();
	currentId = id;
	RetrySendingAchievements();
}

// Let the player's data judge what happened. New achievements are told and written at once.
template<class... Args>
void Tell(void (AchievementData::*happened)(Args...), const auto &...args)
{
	AchievementFile::Player *player = Current();
	if(!player)
		return;
	(player->data.*happened)(args...);
	file->isChanged = true;
	const std::vector<Achievement> earned = player->data.TakeNew();
	if(earned.empty())
		return;
	// When somebody else or nobody is signed in, the new achievements just stay unsent in the
	// data, where RetrySendingAchievements finds them later.
	if(services.playerId() == currentId)
		for(const Achievement achievement : earned)
			Send(achievement);
	file->SaveIfChanged();
}

}

void Init(GameServices newServices)
{
	services = std::move(newServices);
	currentId.clear();
	isAuthenticating = false;
	// The old file goes first. If reading the new one throws, the pointer stays null, Current
	// finds no player, and nothing is counted or written in this run.
	file = nullptr;
	try {
		file = std::make_shared<AchievementFile>();
	} catch(const FileError &error) {
		// What cannot be read must not be replaced.
		Log::Error("No achievements in this run: " + std::string(error.what()));
	}
	stageStart = EventManager::OnStageStart.Subscribe([](auto &&...) { Tell(&AchievementData::StageStarted); });
	// Tell writes at once only when something was earned, so plain counts reach the disk here or
	// at another save.
	levelFailed = EventManager::OnLevelFailed.Subscribe([](auto &&...) { SaveIfChanged(); });
	UpdateCurrentPlayer();
}

void GameInittedToHomeScreen()
{
	if(Preferences::GetInt(UserWantsGooglePlay) != 0)
		GooglePlayLogin();
}

void GooglePlayLogin()
{
	const bool isAuthenticated = !services.playerId().empty();
	const auto text = [](bool value) { return value ? "True" : "False"; };
	Log::Info(std::string(">>>>>> GooglePlayLogin: ") + text(isAuthenticated) + ", " + text(isAuthenticating));
	if(isAuthenticated || isAuthenticating)
		return;
	isAuthenticating = true;
	// Only a successful sign-in sets this to 1 again. After a refused one, the home screen does
	// not start another by itself.
	Preferences::Set(UserWantsGooglePlay, 0);
	services.signIn([](bool isSignedIn) {
		// The order matters to listeners: when the event is raised, the flag is down and the new
		// player is already current.
		isAuthenticating = false;
		Preferences::Set(UserWantsGooglePlay, int(isSignedIn));
		Preferences::Save();
		UpdateCurrentPlayer();
		if(isSignedIn)
			OnGameServiceLoggedIn.Raise();
	});
}

void ShowAchievements()
{
	RetrySendingAchievements();
	if(services.playerId().empty())
		GooglePlayLogin();
	else
		services.showAchievements();
}

void SaveIfChanged()
{
	if(file)
		file->SaveIfChanged();
}

bool IsAchieved(Achievement achievement)
{
	const AchievementFile::Player *player = Current();
	return player && player->data.Has(achievement);
}

void ReportAchievement(Achievement achievement)
{
	Tell(&AchievementData::ReportAchievement, achievement);
}

void LevelStageCompleted(const StageFeat &feat)
{
	Tell(&AchievementData::LevelStageCompleted, feat);
}

void LevelStageFailed(const StageFeat &feat)
{
	Tell(&AchievementData::LevelStageFailed, feat);
}

void LevelCompleted(const LevelFeat &feat)
{
	Tell(&AchievementData::LevelCompleted, feat);
	// The slashes of the level are worth writing even if they earned nothing yet.
	SaveIfChanged();
}

void StarDestroyedByBonus(StarType type)
{
	Tell(&AchievementData::StarDestroyedByBonus, type);
}

void ShieldBonusUsed()
{
	Tell(&AchievementData::ShieldBonusUsed);
}

void DragonBreathUsed()
{
	Tell(&AchievementData::DragonBreathUsed);
}

}
