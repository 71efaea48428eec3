/*
 * Shows the daily challenge and drives it through one button, whose meaning is held in action.
 * Init shows the stored state; OnEnterScreen then plays the win or loss of the part just played
 * and sets the button for what comes next. LoadPart starts a level, Retry begins again at the
 * first part, and Collect plays the rewards. A lost level leaves a debt in owesLife, which Settle
 * pays once, whichever of its callers comes first.
 */
#include "ui/popups/DailyChallengeContent.h"

#include "core/EventManager.h"
#include "core/Localization.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "services/AnalyticsManager.h"
#include "stagecraft/SceneController.h"
#include "stagecraft/SoundManager.h"
#include "ui/popups/BrokenHeartAnimation.h"
#include "ui/popups/PopupManager.h"

using DailyChallenge::generalSetName;

namespace {

constexpr int64_t HALF_A_DAY = 43200;
constexpr float REWARD_ROOM = 4.2f, REWARD_GAP = .35f;

// By action.
constexpr const char *CAPTIONS[] = {"BUTTON/PLAY", "BUTTON/RETRY", "BUTTON/OK", "BUTTON/COLLECT"};

void LogChallenge(const std::string &event)
{
	AnalyticsManager::LogEvent("DailyChallenge:" + event);
}

}

void DailyChallengeContent::Describe(Description<DailyChallengeContent> &d)
{
	d.Base<PopupContent>();
	d.Field("parts", &DailyChallengeContent::parts);
	d.Field("labelDesc", &DailyChallengeContent::labelDesc);
	d.Field("rewardIconContainer", &DailyChallengeContent::rewardIconContainer);
	d.Field("rewardFailCross", &DailyChallengeContent::rewardFailCross);
	d.Field("button", &DailyChallengeContent::button);
	d.Method("On_ButtonUp", &DailyChallengeContent::On_ButtonUp);
}

void DailyChallengeContent::Enabled()
{
	// At midnight a new challenge takes the place of the one that the player looks at, but not of his reward or loss.
	Listen(EventManager::OnDailyChallengeChanged, [this] {
		if(!dcManager || action != Action::Play ||
			dcManager->GetCurrentPartStatus(levelMode) != DCPartStatus::NotSetted)
			return;
		// A routine that is still running would go on with the old challenge and its part, so it
		// is stopped before the new one is shown.
		StopRoutines();
		ShowChallenge();
		dcManager->SetCurrentPart(0, levelMode);
	});
}

void DailyChallengeContent::Init(LevelMode aLevelMode)
{
	dcManager = &DataManager::Instance()->dailyChallengeManager();
	levelMode = aLevelMode;
	ShowChallenge();
	LogChallenge("Open");
}

void DailyChallengeContent::ShowChallenge()
{
	challenge = dcManager->GetShownChallenge(levelMode);
	// The challenge ends at midnight.
	const std::tm day = Utils::GetDateTime(challenge.expireTime - HALF_A_DAY);
	// Half a day before the end is noon of the challenge's own day, well clear of the change of
	// date. tm_wday counts from Sunday as 0, so Sunday uses the key ending in 1.
	popup().SetTitleText(Localization::Get("LEVEL_MODE/DAILY_CHALLENGE/WEEKDAYS_TITLE",
		Localization::Translate("GENERAL/DAY_OF_WEEK_" + std::to_string(day.tm_wday + 1))));
	ShowParts();
	ShowRewards();
}

void DailyChallengeContent::ShowParts()
{
	const DCPartStatus status = dcManager->GetCurrentPartStatus(levelMode);
	// A challenge not begun shows its first part, and a negative stored part is raised to 0, as
	// part serves as an index.
	part = status == DCPartStatus::NotSetted ? 0 : std::max(dcManager->GetCurrentPart(levelMode), 0);
	parts->Init(part);
	const bool isLost = status == DCPartStatus::Failed || status == DCPartStatus::UserLeft;
	labelDesc->SetText(!isLost        ? "LEVEL_MODE/DAILY_CHALLENGE/REWARDS_DESC"
					   : IsLastPart() ? "LEVEL_MODE/DAILY_CHALLENGE/REWARDS_FAILED_AT_LAST"
									  : "LEVEL_MODE/DAILY_CHALLENGE/REWARDS_FAILED");
	rewardFailCross->SetActive(false);
	// After a win or a loss the button stays off here; the routine run by OnEnterScreen turns it
	// on when its animation is over.
	SetButton(Action::Play, status == DCPartStatus::NotSetted || status == DCPartStatus::Ready);
}

void DailyChallengeContent::ShowRewards()
{
	for(const Ref<DailyChallengeRewardIcon> &icon : std::exchange(rewardIcons, {}))
		icon->Owner().Destroy();
	const DailyChallengeReward &reward = challenge.reward;
	const auto add = [this](const std::string &sprite, int count) {
		if(count <= 0)
			return;
		rewardIcons.push_back(Template::Instantiate("Daily Challenge Reward", rewardIconContainer.Get())
								  ->Get<DailyChallengeRewardIcon>());
		rewardIcons.back()->Init(sprite, count);
	};
	for(const auto &[key, count] : reward.vGoods)
		add(key + " Item Icon", count);
	add("Hard Coin Item Icon", reward.hardCoinCount);
	add("Soft Coin Item Icon", reward.softCoinCount);

	// Starting at minus one gap leaves gaps only between icons. Icons 1 and 2 wide give -.35 +
	// 1.35 + 2.35 = 3.35, so x starts at -1.675 and the centres lie at -1.175 and .675.
	float width = -REWARD_GAP;
	for(const Ref<DailyChallengeRewardIcon> &icon : rewardIcons)
		width += icon->width() + REWARD_GAP;
	float x = width / -2.f;
	for(const Ref<DailyChallengeRewardIcon> &icon : rewardIcons) {
		icon->Owner().SetPosition({x + icon->width() / 2.f, 0.f, 0.f});
		x += icon->width() + REWARD_GAP;
	}
	// A row wider than the room shrinks to fit: a width of 6 gives a scale of .7. Narrower rows
	// keep their size.
	rewardIconContainer->SetScale(std::min(REWARD_ROOM / width, 1.f));
}

void DailyChallengeContent::SetButton(Action newAction, bool enabled)
{
	action = newAction;
	button->isDisabled = !enabled;
	// Play reads NEXT beyond the first part and also while it is off. After a win of part 0 the
	// caption is thus the same before and after part goes up. It depends on part, which must be
	// set first.
	button->SetText(action == Action::Play && (part > 0 || !enabled) ? "BUTTON/NEXT" : CAPTIONS[int(action)]);
	button->SetButtonType(enabled ? ButtonType::Green : ButtonType::Off);
	button->SetAttractionAnimation(enabled && action != Action::Close);
}

void DailyChallengeContent::OnEnterScreen()
{
	PopupContent::OnEnterScreen();
	// Ready needs nothing here, as ShowParts has already enabled the button.
	const DCPartStatus status = dcManager->GetCurrentPartStatus(levelMode);
	if(status == DCPartStatus::NotSetted)
		dcManager->SetCurrentPart(0, levelMode);
	else if(status == DCPartStatus::Completed)
		Run(ShowPartCompleted());
	else if(status == DCPartStatus::Failed || status == DCPartStatus::UserLeft)
		Run(ShowPartFailed());
}

Routine DailyChallengeContent::ShowPartCompleted()
{
	LogChallenge("Completed:Id_" + LevelIdOf(part));
	const bool isLast = IsLastPart();
	// The player has the reward already; here he only sees it, whatever the day.
	if(isLast) {
		dcManager->ClearCurrentPartData(levelMode);
		// Once action is no longer Play, the handler in Enabled leaves this popup alone, so a new
		// challenge cannot replace the reward during the animation.
		action = Action::Collect;
	}
	const RunningRoutine animation = parts->Complete(part);
	co_await Wait::For(animation);
	if(isLast)
		co_return SetButton(Action::Collect);
	// The part goes up only after its animation. The raised number is stored at the same time, so
	// that the next level loaded is the following one.
	dcManager->SetCurrentPart(++part, levelMode);
	SetButton(Action::Play);
}

Routine DailyChallengeContent::ShowPartFailed()
{
	LogChallenge("Failed:Id_" + LevelIdOf(part));
	const RunningRoutine animation = parts->Fail(part);
	co_await Wait::For(animation);
	dcManager->ClearCurrentPartData(levelMode);
	// From here on the life is owed. The heart's callback normally takes it, but Retry, a pause or
	// the end of the popup may do so earlier.
	owesLife = true;
	const bool isTimeLeft = Utils::GetGMTInSeconds() < dcManager->currentDCExpireTimeWithGapInSeconds();
	SetButton(isTimeLeft ? Action::Retry : Action::Close);
	rewardFailCross->SetActive(true);
	for(const Ref<DailyChallengeRewardIcon> &icon : rewardIcons)
		icon->SetLost();
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Reward Fail");
	co_await Wait::RealSeconds(.2f);
	popup().Shake(.075f, .35f, 0.f);
	co_await Wait::RealSeconds(.8f);
	// The debt may have been settled during the waits above, and then no heart is shown. Nor is
	// one shown when the player has no energy to lose.
	if(!owesLife || DataManager::Instance()->EnergyCountForStartLevel(generalSetName, part + 1) <= 0)
		co_return;
	Object *heart = Template::Instantiate("Broken Heart", &Owner());
	heart->SetPosition({Random::Range(-1.75f, 1.5f), 0.f, -.5f});
	heart->Get<BrokenHeartAnimation>()->Play([this] { Settle(); });
}

void DailyChallengeContent::Settle()
{
	// The flag is cleared as it is read, so the life is taken once however many callers arrive.
	if(std::exchange(owesLife, false))
		DataManager::Instance()->GetLevelFailEnergyFromUser(generalSetName, part + 1);
}

void DailyChallengeContent::ApplicationPaused(bool paused)
{
	// A paused app may be ended by the system without further notice, so the debt is not left
	// until the return.
	if(paused)
		Settle();
}

void DailyChallengeContent::Destroyed()
{
	Settle();
	// The popup can go without a press on Collect, so the reward is collected here too. dcManager
	// is null if Init was never called.
	if(dcManager)
		dcManager->CollectReward();
}

void DailyChallengeContent::On_ButtonUp(Button *)
{
	switch(action) {
	case Action::Play:
		return LoadPart();
	case Action::Retry:
		return Retry();
	case Action::Close:
		return popup().Close(true, true);
	case Action::Collect:
		Run(Collect());
	}
}

void DailyChallengeContent::LoadPart()
{
	// Past midnight, the new challenge is on its way and will show itself.
	if(dcManager->GetStatus(levelMode) != DCStatus::Active)
		return;
	const std::vector<int> &levels = challenge.levels;
	// A part beyond the list gives -1 and starts nothing.
	const int level = part < int(levels.size()) ? dcManager->GetLevelNumber(levels[part]) : -1;
	if(level < 1 || !PopupManager::HasEnergyFor(generalSetName, level, "DailyChallenge"))
		return;
	// Blocked before loading begins, so a second press cannot start the level twice.
	button->isDisabled = true;
	dcManager->CurrentPartStarted(levelMode);
	SceneController::LoadGame(generalSetName, levelMode, level);
	LogChallenge("Play:Id_" + LevelIdOf(part));
}

void DailyChallengeContent::Retry()
{
	// Must come before ShowChallenge, which sets part anew: a loss at part 2 is charged with the
	// number 3, and after a reset to the first part it would be 1.
	Settle();
	dcManager->ClearCurrentPartData(levelMode);
	ShowChallenge();
	dcManager->SetCurrentPart(0, levelMode);
}

Routine DailyChallengeContent::Collect()
{
	LogChallenge("RewardCollected");
	// The button is off while the icons play, so Collect cannot be started twice. It comes back as
	// Close.
	SetButton(Action::Collect, false);
	labelDesc->SetText("LEVEL_MODE/DAILY_CHALLENGE/REWARDS_COMPLETED");
	float pitch = 1.f;
	for(size_t i = 0; i < rewardIcons.size(); ++i) {
		// Each icon sounds higher than the one before: 1, 1.2, 1.4. The wait lets one finish
		// before the popup shakes and the next starts.
		rewardIcons[i]->PlayCollectAnim(pitch);
		pitch += .2f;
		co_await Wait::RealSeconds(DailyChallengeRewardIcon::COLLECT_TIME);
		popup().Shake(.035f, .2f, 0.f);
	}
	dcManager->CollectReward();
	SetButton(Action::Close);
}

std::string DailyChallengeContent::LevelIdOf(int ofPart) const
{
	return ofPart < int(challenge.levels.size()) ? std::to_string(challenge.levels[ofPart]) : "";
}
