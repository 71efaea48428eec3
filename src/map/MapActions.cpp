// What happens on the map: what it shows whenever the player comes, and what the player touches.

#include "core/Config.h"
#include "core/EventManager.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"
#include "map/Map.h"
#include "online/AdManager.h"
#include "ui/PopupController.h"
#include "ui/popups/PopupManager.h"

namespace {

// Plays what is new on the map step by step, and answers the player's touches. Start makes a plan
// from the saved game, and PlayPlan runs its steps in turn; a step may move the view with GoTo,
// write its news to the saved game and then animate the item, if that exists at the moment.
// Rewards from the plan and from touches both go through GiveReward, which waits until the popup
// is gone and then puts away what was collected. The steps share the plan, and several clear their
// part of it as they take it up.
constexpr const char *PLAN = "plan";
// Places that the player is to look at lie a little below the middle.
constexpr float BELOW_MIDDLE = .6f;
// Seconds. At 10 units a second, 2 units would take .2 s and are stretched to .5, while 60 units
// would take 6 s and are cut to 2.
constexpr float SHORTEST_MOVE = .5f, LONGEST_MOVE = 2.f;

}

void Map::Start(int levelToShow, bool allowPopupAtStart, bool withAnimation, float delay)
{
	DataManager &data = *DataManager::Instance();
	// An earlier run must end before the plan is replaced, or its steps would go on with the new
	// one. The scrolling is a sequence of its own and is stopped separately.
	StopRoutines();
	moving.Stop();
	_isMapReady = isOutdated = false;
	jumps = !withAnimation;
	moveDelay = delay;
	lastFinishedLevel = data.userData().LastFinishedLevel(_levelSetName, _levelMode);
	// The number of sites goes into the plan, so the land of this level set has to be laid out
	// before.
	plan = MapPlan::Make(data, _levelSetName, _levelMode, levelToShow, allowPopupAtStart, int(points.size()));
	// A gate noted by OnRoadblockUnlocked takes the place of the one in the plan. Taking it out of
	// newRoadblock makes it show once.
	if(const std::string opened = std::exchange(newRoadblock, ""); !opened.empty())
		plan.shownRoadblock = plan.openedRoadblock = opened;
	UpdateMap();
	UpdateInput();
	Run(PlayPlan(), PLAN);
}

Routine Map::PlayPlan()
{
	using Step = Routine (Map::*)();
	// The order matters: OpenGift and OpenLevel don't move the view themselves, but rely on
	// GoToLevel having brought it to the level.
	static constexpr Step STEPS[] = {&Map::OpenChest, &Map::AddGift, &Map::OpenRoadblock, &Map::GoToLevel,
		&Map::OpenGift, &Map::OpenLevel, &Map::OpenPopup};
	for(const Step step : STEPS) {
		const RunningRoutine running = Run((this->*step)(), PLAN);
		co_await Wait::For(running);
	}
	_isMapReady = true;
}

Routine Map::GoTo(vec2 place, float speed)
{
	const float reach = scroller->maskSize().y / 2.f;
	const float start = scroller->scrollPos();
	// Places count upwards and the scroll downwards. With a height of 100, a place at 30 gives
	// 69.4; with a mask of 10 the result stays at least 5, so that the view doesn't leave the
	// content. The inner max keeps the upper limit from falling below the lower one when the
	// content is shorter than the mask, which std::clamp doesn't allow.
	const float target =
		std::clamp(height - place.y - BELOW_MIDDLE, reach, std::max(scroller->contentSize() - reach, reach));
	if(std::exchange(jumps, false)) {
		scroller->SetScroll(target);
		// The callers look for the item at the target as soon as this returns, so the pieces there
		// are brought up to date first, here as after a slow move.
		ShowPiecesInView();
		// Nothing happens unseen behind an advert.
		const std::function<bool()> isSeen = [] { return !AdManager::IsOpen(); };
		if(!isSeen())
			co_await Wait::Until(isSeen);
		co_return;
	}
	const float time = std::clamp(std::abs(target - start) / speed, SHORTEST_MOVE, LONGEST_MOVE);
	moving =
		Sequence(this).Run(time, [this, start, target](float t) { scroller->SetScroll(glm::mix(start, target, t)); });
	// The delay holds for one move; the next one starts at once.
	moving.Ease(Ease::InOutSine).Delay(std::exchange(moveDelay, 0.f));
	const std::function<bool()> isThere = [this] { return !moving.IsRunning(); };
	co_await Wait::Until(isThere);
	ShowPiecesInView();
}

Routine Map::OpenChest()
{
	const auto chest = std::ranges::find(chests, plan.openedChest, &Site<MapChest>::level);
	if(chest == chests.end())
		co_return;
	const RunningRoutine way = Run(GoTo(chest->place), PLAN);
	co_await Wait::For(way);
	co_await Wait::Seconds(.2f);
	DataManager &data = *DataManager::Instance();
	// Saved before the animation, so that it doesn't depend on the player staying to the end. The
	// chest's level is what gets saved, while the plan's copy becomes 0.
	data.userData().SetLastUnlockedChest(_levelSetName, _levelMode, std::exchange(plan.openedChest, 0), true);
	const std::string id = ChestId(_levelMode, chest->level);
	// A reward that the player already has leads straight to the collected chest, without a popup.
	const bool isCollected = data.rewardManager().IsRewardCollected(id);
	if(chest->item)
		chest->item->SetStatus(isCollected ? ChestStatus::Collected : ChestStatus::OpenFull, true);
	if(isCollected)
		co_return;
	const RunningRoutine reward = Run(GiveReward(data.rewardManager().GetLevelReward(id), 1.f, false), PLAN);
	co_await Wait::For(reward);
}

Routine Map::AddGift()
{
	DataManager &data = *DataManager::Instance();
	const std::string id = std::exchange(plan.newGift, "");
	const TimedRewardData *reward = data.rewardManager().FindRawTimedLevelRewardData(_levelSetName, id);
	// An unknown gift, or one on a level beyond the land, is left out before its place is asked
	// for.
	if(!reward || reward->level > int(points.size()))
		co_return;
	const vec2 place = route.LevelPlace(reward->level);
	// It starts from where the player is.
	const RunningRoutine start = Run(GoTo(route.LevelPlace(plan.shownLevel)), PLAN);
	co_await Wait::For(start);
	co_await Wait::Seconds(.2f);
	// Slower than usual, so that the player can follow: 4.5 units take 1.5 s instead of .5.
	const RunningRoutine way = Run(GoTo(place, 3.f), PLAN);
	co_await Wait::For(way);
	// The gift's time starts only now that its place is in view. The site is searched for after
	// FindGifts, because that brings the list up to date.
	data.rewardManager().ChangeTimedRewardStatus(id, TimedRewardStatus::Running, Utils::GetGMTInSeconds(), true);
	FindGifts();
	if(const auto gift = std::ranges::find(gifts, id, &Site<MapGift>::id); gift != gifts.end() && gift->item)
		gift->item->PlayAppearAnimation();
	co_await Wait::Seconds(1.3f);
}

Routine Map::OpenRoadblock()
{
	const auto gate = std::ranges::find(roadblocks, plan.shownRoadblock, &Site<MapRoadblock>::id);
	if(gate == roadblocks.end())
		co_return;
	const RunningRoutine way = Run(GoTo(gate->place), PLAN);
	co_await Wait::For(way);
	// A gate can be shown without being opened; then the view just stays at it.
	if(plan.openedRoadblock.empty())
		co_return;
	co_await Wait::Seconds(.25f);
	DataManager::Instance()->userData().SetLastUnlockedRoadblock(_levelSetName, _levelMode, "", true);
	plan.openedRoadblock.clear();
	if(gate->item)
		gate->item->Unlock();
	co_await Wait::Seconds(MapRoadblock::UNLOCK_TIME);
}

Routine Map::GoToLevel()
{
	// A closed gate before it was shown in its place.
	if(plan.isLevelBlocked)
		co_return;
	const RunningRoutine way = Run(GoTo(route.LevelPlace(plan.shownLevel)), PLAN);
	co_await Wait::For(way);
}

Routine Map::OpenGift()
{
	const std::string id = std::exchange(plan.openedGift, "");
	if(id.empty())
		co_return;
	if(const auto gift = std::ranges::find(gifts, id, &Site<MapGift>::id); gift != gifts.end() && gift->item) {
		gift->item->SetStatus(GiftStatus::OpenFull, true);
		co_await Wait::Seconds(MapGift::ANIMATION_TIME);
	}
	// The reward is given even if the gift itself isn't there to be animated.
	const RunningRoutine reward =
		Run(GiveReward(DataManager::Instance()->rewardManager().GetTimedLevelReward(id), 0.f, false), PLAN);
	co_await Wait::For(reward);
}

Routine Map::OpenLevel()
{
	if(!std::exchange(plan.isLevelNew, false))
		co_return;
	co_await Wait::Seconds(.25f);
	DataManager::Instance()->ClearCurrentLevelJustUnlockFlag(_levelSetName, _levelMode);
	EventManager::NewLevelUnlocked(_levelSetName, _levelMode, plan.shownLevel);
	// The point may be missing, but the flag is cleared and the event sent all the same.
	if(MapPoint *point = FindMapPoint(plan.shownLevel))
		point->Unlock();
	co_await Wait::Seconds(MapPoint::UNLOCK_TIME);
}

Routine Map::OpenPopup()
{
	if(!plan.endsWithPopup)
		co_return;
	co_await Wait::Seconds(.25f);
	// Nothing waits for this popup, so the map counts as ready while it is still open.
	Popup *popup =
		plan.isLevelBlocked
			? PopupManager::CreateRoadblock(MapPlan::BlockingRoadblockId(plan.shownLevel), _levelSetName, _levelMode)
			: PopupManager::CreateLevelStartPopup(_levelSetName, _levelMode, plan.shownLevel, false);
	popup->Show(true, true);
}

Routine Map::GiveReward(std::optional<RewardData> reward, float delay, bool canBePutOff)
{
	if(!reward)
		co_return;
	co_await Wait::Seconds(delay);
	Popup *popup = PopupManager::CreateCollectReward(*reward);
	popup->ShowCloseButton(canBePutOff);
	popup->Show(true, true);
	// The reference turns empty when the popup is destroyed, which a plain pointer wouldn't show.
	const Ref<Popup> shown = popup;
	const std::function<bool()> isGone = [shown] { return !shown; };
	co_await Wait::Until(isGone);
	PutAwayCollected();
	co_await Wait::Seconds(.5f);
}

void Map::PutAwayCollected()
{
	const RewardManager &rewards = DataManager::Instance()->rewardManager();
	for(const Site<MapChest> &site : chests)
		if(site.item && site.item->status() == ChestStatus::OpenFull &&
			rewards.IsRewardCollected(ChestId(_levelMode, site.level)))
			site.item->SetStatus(ChestStatus::Collected, true);
	for(const Site<MapGift> &site : gifts)
		if(site.item && rewards.IsRewardCollected(site.id))
			site.item->SetStatus(GiftStatus::Collected, true);
	// The list is renewed only after the gifts have had their 1.5 s to play the change.
	Sequence(this).Wait(MapGift::ANIMATION_TIME).Then([this] { FindGifts(); });
}

void Map::On_ButtonUp(Button *button)
{
	const RewardManager &rewards = DataManager::Instance()->rewardManager();
	// The type of the button decides. A chest or gift that isn't open and full matches no branch,
	// so touching it does nothing.
	if(const auto *point = dynamic_cast<MapPoint *>(button))
		PopupManager::CreateLevelStartPopup(_levelSetName, _levelMode, point->level(), true)->Show(true, true);
	else if(const auto *gate = dynamic_cast<MapRoadblock *>(button))
		PopupManager::CreateRoadblock(gate->roadblockId(), _levelSetName, _levelMode)->Show(true, true);
	else if(const auto *chest = dynamic_cast<MapChest *>(button); chest && chest->status() == ChestStatus::OpenFull)
		Run(GiveReward(rewards.GetLevelReward(ChestId(_levelMode, chest->level())), 0.f, true));
	else if(const auto *gift = dynamic_cast<MapGift *>(button); gift && gift->status() == GiftStatus::OpenFull)
		Run(GiveReward(rewards.GetTimedLevelReward(gift->id()), 0.f, true));
}

void Map::OnGiftExpired(MapGift &gift)
{
	DataManager::Instance()->rewardManager().ChangeTimedRewardStatus(gift.id(), TimedRewardStatus::Expired, true);
	gift.SetStatus(GiftStatus::Expired, true);
	Sequence(this).Wait(MapGift::ANIMATION_TIME).Then([this] { FindGifts(); });
}

void Map::OnRoadblockUnlocked(LevelMode levelMode, const std::string &roadblockId)
{
	if(levelMode != _levelMode)
		return;
	// Only noted here, and taken up by the next Start. A later gate replaces one that hasn't been
	// shown yet.
	newRoadblock = roadblockId;
	isOutdated = true;
}
