/*
 * Follows scene changes through SceneController and checks what AssetManager finds. The
 * subscriptions write each change and each level start into the story, which TakeStory hands over
 * for comparison. A change is told while the old scene is still the world's, which is why the
 * lines read "Loader over Menu".
 */
#include "core/EventManager.h"
#include "engine/scene/SceneTest.h"
#include "stagecraft/AssetManager.h"
#include "stagecraft/SceneController.h"

class ScenesTest : public SceneTest {
protected:
	ScenesTest()
	{
		RegisterComponent<AssetManager>("AssetManager");
		UseTemplates(R"(<template name="Scenes/Menu"/><template name="Scenes/Loader"/><template name="Scenes/Game"/>
			<template name="Scenes/GameNP"/><template name="Scenes/MapNP"/>
			<template name="Star Fast"/><template name="Star Explosion" component="Storyteller"/>
			<template name="Store" component="AssetManager" cachedGameObjects="Star Explosion" cachedStars="Fast"/>)");
		// The subscriptions already listen when the constructor's body runs, so the story of this
		// first scene has to be cleared.
		SceneController::LoadScene("Menu");
		Frames(1);
		story.clear();
	}

	const Subscription changes = EventManager::OnSceneChanged.Subscribe(
		[](const std::string &name) { story.push_back(name + " over " + World::SceneName()); });
	const Subscription levels =
		EventManager::OnLevelWillStart.Subscribe([](const std::string &set, LevelMode mode, int level) {
			story.push_back(set + " " + std::string(NameOf(mode)) + " " + std::to_string(level));
		});
};

TEST_F(ScenesTest, ALevelAndTheMapAreToldWhatToShow)
{
	SceneController::LoadGame("Main", LevelMode::Casual, 12, -1);
	Frames(1);
	EXPECT_EQ(World::SceneName(), "Loader");
	EXPECT_EQ(SceneController::GetSceneNameToLoad(), "Game");
	SceneController::LoadSceneAsync("Game");
	// The controller names the new scene at once; the world follows with the next frame.
	EXPECT_EQ(SceneController::currentSceneName(), "Game");
	Frames(1);
	EXPECT_THAT(TakeStory(), ElementsAre("Main Casual 12", "Loader over Menu", "Game over Loader"));
	EXPECT_EQ(SceneController::GetSceneArguments(),
		(SceneArguments{{"level_set_name", "Main"}, {"level_mode", 0}, {"level", 12}, {"boss_booster", -1}}));

	SceneController::LoadGameNP("Main", LevelMode::Casual, 3);
	// The mode becomes 1 although Casual, which is 0, was passed.
	EXPECT_EQ(SceneController::GetSceneArgument<int>("level_mode"), 1);
	EXPECT_THAT(TakeStory(), ElementsAre("Loader over Game"));

	SceneController::LoadMap(13, true, ShowReason::PlayerCompleteLevel);
	// The loader has already been asked for, so no further change is told. Only its target and the
	// arguments are new, and nothing of the level's arguments stays behind.
	EXPECT_THAT(TakeStory(), IsEmpty());
	EXPECT_EQ(SceneController::GetSceneNameToLoad(), "Menu");
	EXPECT_EQ(SceneController::GetSceneArguments(),
		(SceneArguments{{"show", "map"}, {"level_to_show", 13}, {"open_new_level", true},
			{"show_reason", ShowReason::PlayerCompleteLevel}}));
	EXPECT_EQ(SceneController::GetSceneArgument<int>("level"), std::nullopt);
}

TEST_F(ScenesTest, AValueWithoutItsKeyIsAnError)
{
	EXPECT_EQ(SceneController::Hash({"level", 1, "show"}), std::nullopt);
	EXPECT_THAT(Log::TakeErrors(), ElementsAre(HasSubstr("even number")));
}

// The first store still exists, but the instance is the one made last. Cached objects are created
// along with their store. A star without a template gives an empty name, and caching it logs an
// error.
TEST_F(ScenesTest, TheNewestStoreGivesWhatTheResourcesHave)
{
	const Ref<Object> first = Template::Instantiate("Store");
	EXPECT_THAT(TakeStory(), ElementsAre("Star Explosion created", "Star Explosion enabled"));
	Template::Instantiate("Store");
	AssetManager &assets = *AssetManager::Instance();
	EXPECT_NE(&assets, first->Get<AssetManager>());
	EXPECT_EQ(assets.GetStarPrefab(StarType::Fast), "Star Fast");
	EXPECT_EQ(assets.GetStarPrefab(StarType::Big), "");
	EXPECT_EQ(assets.GetGameObject("star explosion"), "");
	assets.CacheStar(StarType::Big);
	EXPECT_THAT(Log::TakeErrors(), ElementsAre("Cache: Object not found - Big"));
}
