/*
 * Keeps the name of the scene last asked for, the scene that the loading screen must fetch and its
 * arguments, all in variables that outlive the scenes. The level and map calls pack their
 * arguments with Hash and pass them to LoadSceneWithLoader, which stores them and switches to
 * "Loader". The loading screen reads the name back and calls LoadSceneAsync, so the current name
 * is "Loader" for a while before it becomes the target.
 */
#include "stagecraft/SceneController.h"

#include "core/EventManager.h"
#include "engine/base/Log.h"

namespace {

std::string currentName;
std::string sceneNameToLoad;
std::optional<SceneArguments> sceneArguments;

std::optional<SceneArguments> LevelArguments(const std::string &set, LevelMode mode, int level, int bossBooster)
{
	// The mode goes in as an int because SceneArgument can't hold a LevelMode; read it with
	// GetSceneArgument<int>.
	return SceneController::Hash(
		{"level_set_name", set, "level_mode", int(mode), "level", level, "boss_booster", bossBooster});
}

std::optional<SceneArguments> MapArguments(int levelToShow, bool openNewLevel, ShowReason reason)
{
	return SceneController::Hash(
		{"show", "map", "level_to_show", levelToShow, "open_new_level", openNewLevel, "show_reason", reason});
}

}

const std::string &SceneController::currentSceneName()
{
	return currentName;
}

void SceneController::LoadGame(const std::string &levelSetName, LevelMode levelMode, int level, int bossBooster)
{
	// Listeners hear of the level before the scene changes. LoadGameNP sends no such event.
	EventManager::LevelWillStart(levelSetName, levelMode, level);
	LoadSceneWithLoader("Game", LevelArguments(levelSetName, levelMode, level, bossBooster));
}

void SceneController::LoadGameNP(const std::string &levelSetName, LevelMode, int level, int bossBooster)
{
	// That game knows no other mode.
	LoadSceneWithLoader("GameNP", LevelArguments(levelSetName, LevelMode::Ninja, level, bossBooster));
}

void SceneController::LoadMap(int levelToShow, bool openNewLevel, ShowReason reason)
{
	LoadSceneWithLoader("Menu", MapArguments(levelToShow, openNewLevel, reason));
}

void SceneController::LoadMapNP(int levelToShow, bool openNewLevel, ShowReason reason)
{
	LoadSceneWithLoader("MapNP", MapArguments(levelToShow, openNewLevel, reason));
}

void SceneController::LoadScene(const std::string &name)
{
	ChangeCurrentSceneName(name);
	World::LoadScene(name);
}

std::shared_ptr<World::Loading> SceneController::LoadSceneAsync(const std::string &name)
{
	ChangeCurrentSceneName(name);
	return World::LoadSceneInBackground(name);
}

void SceneController::LoadSceneWithLoader(const std::string &name, std::optional<SceneArguments> arguments)
{
	// Stored before the switch, since the loading screen reads them. Passing no arguments clears
	// those of the scene before.
	sceneNameToLoad = name;
	sceneArguments = std::move(arguments);
	LoadScene("Loader");
}

const std::string &SceneController::GetSceneNameToLoad()
{
	return sceneNameToLoad;
}

const std::optional<SceneArguments> &SceneController::GetSceneArguments()
{
	return sceneArguments;
}

std::optional<SceneArguments> SceneController::Hash(std::initializer_list<SceneArgument> keysAndValues)
{
	// With an odd count, the loop below would read and step past the end.
	if(keysAndValues.size() % 2) {
		Log::Error("Scene Manager Error: Hash requires an even number of arguments!");
		return std::nullopt;
	}
	SceneArguments arguments;
	// {"show", "map", "level", 3} becomes show = map and level = 3. A key must be text, or
	// std::get throws; of two equal keys the first wins.
	for(auto at = keysAndValues.begin(); at != keysAndValues.end(); at += 2)
		arguments.emplace(std::get<std::string>(at[0]), at[1]);
	return arguments;
}

void SceneController::ChangeCurrentSceneName(const std::string &name)
{
	// The same name twice running sends no event, though the scene still loads again.
	if(name == currentName)
		return;
	currentName = name;
	EventManager::SceneChanged(name);
}
