#include "start/Probes.h"

#include <stdexcept>

#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "engine/platform/Probe.h"
#include "engine/scene/Template.h"
#include "level/Level.h"
#include "online/AchievementManager.h"
#include "stagecraft/SceneController.h"
#include "ui/Popup.h"
#include "ui/PopupController.h"

namespace {

// Each argument has the type that the scenes ask for.
SceneArgument ReadArgument(const std::string &key, const std::string &value)
{
	if(key == "level_set_name" || key == "show")
		return value;
	if(key == "open_new_level")
		return value == "1";
	if(key == "show_reason") {
		const auto reason = ParseEnum<ShowReason>(value);
		if(!reason)
			throw std::runtime_error("there is no such reason");
		return *reason;
	}
	return Utils::ParseInt(value);
}

void ChangeScene(const std::vector<std::string> &words)
{
	if(words.empty() || !Template::Exists("Scenes/" + words[0]))
		throw std::runtime_error("there is no such scene");
	SceneArguments arguments;
	for(size_t i = 1; i < words.size(); ++i) {
		const size_t equals = words[i].find('=');
		if(equals == std::string::npos)
			throw std::runtime_error("arguments are written KEY=VALUE");
		const std::string key = words[i].substr(0, equals);
		arguments[key] = ReadArgument(key, words[i].substr(equals + 1));
	}
	SceneController::LoadSceneWithLoader(words[0], arguments);
}

// Give the player so many of an item, or coins: "own hardCoins 20". Boosters are his to use from then on.
void Own(const std::vector<std::string> &words)
{
	if(words.size() != 2)
		throw std::runtime_error("it takes a name and a number");
	DataManager &data = *DataManager::Instance();
	const int count = Utils::ParseInt(words[1]);
	if(words[0] == "hardCoins")
		data.SetHardCoin(count, true);
	else if(words[0] == "softCoins")
		data.SetSoftCoin(count, true);
	else if(InGameItem *item = data.GetInGameItem(words[0]))
		data.ChangeInGameItemCount(*item, count, true);
	else
		throw std::runtime_error("there is no such item");
	if(const BoosterType type = InGameItemKeys::GetBoosterType(words[0]); type != BoosterType::None) {
		data.BoosterUnlocked(type, false);
		data.PreBoosterUnlocked(type, false);
	}
}

// Make the player one of those who make the game, with their aids on the screen or without: "debug On".
void SetDebugMode(const std::vector<std::string> &words)
{
	DataManager &data = *DataManager::Instance();
	data.userData().SetTestUser(true, true);
	data.SetDebugModeEnable(words.empty() || words[0] == "On");
}

// The names of the popups on the screen, the topmost last.
std::vector<std::string> TellPopups()
{
	std::vector<std::string> names;
	if(const PopupController *popups = PopupController::Instance())
		for(const Popup *popup : popups->activePopups())
			if(popup->IsOnScreen())
				names.push_back(popup->Owner().Name().substr(std::string("Popup - ").size()));
	return names;
}

// Whether it is the topmost one and has come to rest.
bool IsPopupOpen(const std::string &name)
{
	const std::vector<std::string> names = TellPopups();
	return !names.empty() && names.back() == name &&
		   PopupController::Instance()->TopPopup()->status() == PopupStatus::Visible;
}

bool HasAchieved(const std::string &name)
{
	const auto achievement = ParseEnum<Achievement>(name);
	return achievement && AchievementManager::IsAchieved(*achievement);
}

nlohmann::json TellPlayer()
{
	const DataManager &data = *DataManager::Instance();
	UserData &user = data.userData();
	return {{"stars", data.GetBigestLevelStarCountInSet(Level::mainLevelSetName)}, {"softCoins", user.softCoin()},
		{"hardCoins", user.hardCoin()}, {"energy", user.energyItem()->count()},
		{"lastLevel", user.LastFinishedLevel(user.currentLevelSetName(), user.currentLevelMode())}};
}

// As if the player had won all levels up to that number: finish LEVEL [STARS [MODE]].
void FinishLevels(const std::vector<std::string> &words)
{
	const auto number = [&words](size_t place, int usual) {
		return place < words.size() ? Utils::ParseInt(words[place]) : usual;
	};
	DataManager &data = *DataManager::Instance();
	const LevelMode mode = LevelMode(number(2, 0));
	for(int level = data.userData().LastFinishedLevel("Main", mode) + 1; level <= number(0, 1); ++level)
		data.LevelComplete("Main", mode, level, 10000, number(1, 2), 0);
}

}

void RegisterProbes()
{
	Probe::Tell("popups", TellPopups);
	Probe::Tell("player", TellPlayer);
	Probe::TellWhen("popup", IsPopupOpen);
	Probe::TellWhen("achieved", HasAchieved);
	Probe::Command("debug", SetDebugMode);
	Probe::Command("scene", ChangeScene);
	Probe::Command("finish", FinishLevels);
	Probe::Command("own", Own);
}
