/*
 * Runs the loading screen. FirstFrame dresses it for the scene that SceneController has stored: a
 * tip for "Game", a picture for the rest. LoadScene then loads that scene in the background and
 * holds it back until the screen has stood for its least time. Which tips were seen is kept in
 * Preferences, and decides both the next tip and how long it stays.
 */
#include "start/Loader.h"

#include <algorithm>

#include "core/Device.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/base/Random.h"
#include "engine/base/WeightedDraw.h"
#include "engine/scene/World.h"
#include "services/SocialManager.h"
#include "stagecraft/SceneController.h"

namespace {

constexpr const char *LAST_SEEN_TIP_KEY = "LAST_SEEN_TIP";
constexpr int64_t SECONDS_BETWEEN_MESSAGES = 300;
// A screen that only flashes up disturbs, and a tip wants to be read once.
constexpr float SECONDS_FOR_NEW_TIP = 1.6f, SECONDS_FOR_TIP = .7f, SECONDS_FOR_PICTURE = .5f;
// With the tip's name behind it.
constexpr const char *SEEN_TIP_KEY = "SEEN_TIP_";

}

void Loader::Describe(Description<Loader> &d)
{
	d.Field("room", &Loader::room);
	d.Field("tipLabel", &Loader::tipLabel);
	d.Field("tipContainer", &Loader::tipContainer);
	d.Field("tipRenderer", &Loader::tipRenderer);
	d.Field("imageRenderer", &Loader::imageRenderer);
	d.Field("tips", &Loader::tips);
	d.Field("spriteMaster", &Loader::spriteMaster);
	d.Field("spriteNinja", &Loader::spriteNinja);
}

std::string Loader::GetRandomTip(const std::vector<LoadingTip> &tips, const TipWeights &weights)
{
	const std::string last = Preferences::GetText(LAST_SEEN_TIP_KEY);
	std::vector<std::string> candidates;
	// The last tip is left out, so that none comes twice running, unless it is the only one.
	for(const LoadingTip &tip : tips)
		if(tip.name != last || tips.size() == 1)
			candidates.push_back(tip.name);
	if(candidates.empty())
		return {};
	// Tips that aren't candidates weigh 0. With weights a 3, b 1 and c 2 and a seen last, b comes
	// up one time in three. When the draw finds nothing, each candidate has the same chance.
	const auto drawn =
		Random::Draw(weights, [&](const auto &tip) { return Utils::Contains(candidates, tip.name) ? tip.weight : 0; });
	const std::string choice =
		drawn != weights.end() ? drawn->name : candidates[Random::Range(0, int(candidates.size()))];
	Preferences::Set(LAST_SEEN_TIP_KEY, choice);
	Preferences::Save();
	return choice;
}

void Loader::FirstFrame()
{
	room->SetScale(Device::contentScale());
	const bool isForLevel = SceneController::GetSceneNameToLoad() == "Game";
	tipContainer->SetActive(isForLevel);
	imageRenderer->Owner().SetActive(!isForLevel);
	float seconds = SECONDS_FOR_PICTURE;
	// ShowTip also marks the tip as seen, so it must be called just once per screen.
	if(isForLevel)
		seconds = ShowTip() ? SECONDS_FOR_NEW_TIP : SECONDS_FOR_TIP;
	else
		imageRenderer->SetSprite(
			DataManager::Instance()->userData().currentLevelMode() == LevelMode::Casual ? spriteMaster : spriteNinja);
	Run(LoadScene(seconds));
}

bool Loader::ShowTip()
{
	const std::string name = GetRandomTip(tips, DataManager::Instance()->basicSettings()->loaderTipsWeights);
	const auto tip = std::ranges::find(tips, name, &LoadingTip::name);
	if(tip == tips.end())
		return false;
	tipLabel->SetText("LOADING_TIP/" + tip->name);
	tipRenderer->SetSprite(tip->picture);
	const std::string key = SEEN_TIP_KEY + tip->name;
	// Read before the mark is set, or no tip would ever count as new.
	const bool isNew = Preferences::GetText(key).empty();
	Preferences::Set(key, "1");
	return isNew;
}

Routine Loader::LoadScene(float leastSeconds)
{
	co_await Wait::NextFrame();
	const std::string target = SceneController::GetSceneNameToLoad();
	// Without a target the routine ends here, and no scene is loaded.
	if(target.empty()) {
		Log::Error("Scene name is wrong!");
		co_return;
	}
	// On the way to "Menu" alone, game and user data are checked before the scene loads, and
	// messages are fetched if the last update is more than 300 seconds old.
	if(target == "Menu") {
		DataManager::Instance()->CheckAndUpdateGameData();
		DataManager::Instance()->CheckAndUpdateUserData();
		SocialManager &social = SocialManager::Instance();
		if(Utils::GetGMTInSeconds() - social.messagesLastUpdateTime() > SECONDS_BETWEEN_MESSAGES)
			social.LoadMessages();
	}
	const std::shared_ptr<World::Loading> loading = SceneController::LoadSceneAsync(target);
	// Set before the wait, so that a quick load can't cut the screen short. With a least time of
	// 1.6 seconds, a scene ready after 0.9 appears at 1.6, and one that needs 2.5 appears at 2.5.
	loading->holdBack = true;
	co_await Wait::RealSeconds(leastSeconds);
	loading->holdBack = false;
}
