#pragma once

#include <initializer_list>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "core/GameTypes.h"
#include "engine/scene/World.h"

// What a scene is told by whoever asked for it.
using SceneArgument = std::variant<std::string, int, bool, ShowReason>;
using SceneArguments = std::map<std::string, SceneArgument, std::less<>>;

// Takes the player from one scene to the next: "Menu", "Game", "GameNP" and "MapNP", mostly through the loading screen,
// "Loader".
//
// A level is told "level_set_name" (text), "level_mode" (int), "level" (int) and "boss_booster" (int). The map is told
// "show" (always "map"), "level_to_show" (int), "open_new_level" (bool) and "show_reason" (ShowReason).
class SceneController {
public:
	// The scene last asked for; empty before the first.
	static const std::string &currentSceneName();

	// Play a level. bossBooster is -1 without one.
	static void LoadGame(const std::string &levelSetName, LevelMode levelMode, int level, int bossBooster = -1);
	static void LoadGameNP(const std::string &levelSetName, LevelMode levelMode, int level, int bossBooster = -1);
	// Show the map at a level. openNewLevel lets it open a popup by itself.
	static void LoadMap(int levelToShow, bool openNewLevel, ShowReason reason);
	static void LoadMapNP(int levelToShow, bool openNewLevel, ShowReason reason);

	// Change the scene at the end of this frame.
	static void LoadScene(const std::string &name);
	// The same as soon as everything that the scene shows is ready.
	static std::shared_ptr<World::Loading> LoadSceneAsync(const std::string &name);
	// The same by way of the loading screen. The arguments stay readable until the next such change.
	static void LoadSceneWithLoader(const std::string &name, std::optional<SceneArguments> arguments);

	static const std::string &GetSceneNameToLoad();
	static const std::optional<SceneArguments> &GetSceneArguments();
	// One argument, or none when it is missing or of another type: GetSceneArgument<int>("level").
	template<class T>
	static std::optional<T> GetSceneArgument(std::string_view key);

	// Arguments from keys and values by turns; none, and an error in the log, when a value is missing.
	static std::optional<SceneArguments> Hash(std::initializer_list<SceneArgument> keysAndValues);

private:
	static void ChangeCurrentSceneName(const std::string &name);
};

template<class T>
std::optional<T> SceneController::GetSceneArgument(std::string_view key)
{
	const std::optional<SceneArguments> &arguments = GetSceneArguments();
	if(!arguments)
		return std::nullopt;
	const auto found = arguments->find(key);
	const T *value = found == arguments->end() ? nullptr : std::get_if<T>(&found->second);
	return value ? std::optional<T>(*value) : std::nullopt;
}
