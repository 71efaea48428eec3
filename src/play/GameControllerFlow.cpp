// From stage to stage, and to the level's end.

#include <algorithm>
#include <cmath>
#include <ranges>

#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "data/Tutorial.h"
#include "data/rewards/DailyChallengeManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "online/AchievementManager.h"
#include "online/AdManager.h"
#include "play/GameController.h"
#include "play/LevelCompleteAnimation.h"
#include "play/StageCompleteAnimation.h"
#include "services/AnalyticsManager.h"
#include "ui/Popup.h"
#include "ui/popups/PopupManager.h"

namespace {

// Larger than any screen's diagonal.
constexpr float REFRESH_PANEL_SIZE = 16.f;

}

// Counts real time, so game speed does not matter, and stands still while the game is covered. A
// delay of .5 that is covered after .2 needs another .3 once uncovered. Even a delay of 0 waits
// for the cover to go.
Routine::Condition GameController::Delay(float seconds)
{
	return {Routine::Condition::Moment::Frame, [this, seconds]() mutable {
				if(!IsCovered())
					seconds -= Clock::RealDelta();
				return seconds <= 0.f && !IsCovered();
			}};
}

void GameController::After(float seconds, std::function<void()> call)
{
	// This lambda is itself a coroutine, and its captures live in the closure, not in the
	// coroutine's frame. Run must therefore keep the closure until the call is done.
	Run([this, seconds, call = std::move(call)]() -> Routine {
		co_await Delay(seconds);
		call();
	});
}

void GameController::StartGame(float delay)
{
	_status = GameStatus::Starting;
	SetStage(0, false);
	After(delay, [this] { StartStageWithUnlockedBoosterCheck(); });
	PlayGameMusic();
	ReportStage([](const std::string &set, LevelMode mode, int level, int) {
		AnalyticsManager::LevelStarted(set, mode, level);
	});
}

// A chain in which closing a popup leads to the next step. A new booster comes first, and its
// popup leads through StartStageWithUnlockedBooster; the offer of pre-boosters leads straight to
// their use. With neither, the chain goes on at once.
void GameController::StartStageWithUnlockedBoosterCheck()
{
	const auto showFirst = [this](Popup *popup, void (GameController::*next)()) {
		popup->SetCloseCallBack(*this, next);
		ShowPopup(popup);
	};
	if(_newUnlockedBooster != BoosterType::None)
		showFirst(PopupManager::CreateBoosterUnlockPopup(_newUnlockedBooster),
			&GameController::StartStageWithUnlockedBooster);
	else if(ShouldOfferPrebooster())
		showFirst(PopupManager::CreatePreboosterPopup(*this), &GameController::StartStageWithPreBoosterCheck);
	else
		StartStageWithUnlockedBooster();
}

bool GameController::ShouldOfferPrebooster() const
{
	// Before the first run, the map has offered them.
	if(_stage != 0 || !(isDailyChallengeLevel() || isPlayedAgain))
		return false;
	// A retry need not stop for what the player has: it helps him without being asked for.
	const auto isOffered = [this](BoosterType type) {
		// On a replay, one booster with a count of 0 is enough for the offer, while a count of 3
		// for each means no popup. A daily challenge offers them whatever the counts are. An empty
		// list gives no offer in either case.
		const InGameItem *item = DataManager::Instance()->GetInGameItem(InGameItemKeys::GetBoosterKey(type));
		return isDailyChallengeLevel() || (item && item->count() <= 0);
	};
	return std::ranges::any_of(Booster::GetPreBoosters(_levelMode, *_levelData), isOffered);
}

void GameController::StartStageWithUnlockedBooster()
{
	// The exchange clears the field, so the button is added once and the next stage does not
	// announce the same booster again.
	if(const BoosterType type = std::exchange(_newUnlockedBooster, BoosterType::None); type != BoosterType::None)
		_gameBoard->AddBoosterButton(type, true);
	// Must come before the pre-boosters, because UsePreBoosters holds them back while a lesson is
	// active.
	TeachBooster();
	StartStageWithPreBoosterCheck();
}

void GameController::TeachBooster()
{
	// The newest one stands last.
	for(const Ref<BoosterButton> &button : std::views::reverse(_gameBoard->boosterButtons())) {
		const BoosterType type = button->boosterType();
		const std::string lesson = Tutorial::GetBoosterTutorialName(type);
		// The lesson is just chosen here; StartStageAfterAllChecks starts it when play begins.
		if(_tutorialManager->CanTeach(lesson) && _boosterCtrl->IsOfUse(type))
			_tutorialManager->SetTutorial(lesson);
	}
}

void GameController::StartStageWithPreBoosterCheck()
{
	SetObjectsInMotion();
	UsePreBoosters();
	// Otherwise it starts when they have landed.
	if(!_isGameWaitPreBoostersForStart)
		StartStageAfterAllChecks(.5f);
}

// A booster is paid for once in a run. With two owned, the first stage that can use it passes true
// for dropItemCount and puts it into the active set; later stages find it there and pass false.
// ResetLevel empties the set.
void GameController::UsePreBoosters()
{
	// A lesson is easy enough, and needs the board as it is.
	if(_tutorialManager->hasActiveTutorial())
		return;
	const std::vector<BoosterType> offered = Booster::GetPreBoosters(_levelMode, *_levelData);
	for(const BoosterType type : {BoosterType::ExtraBamboo, BoosterType::ExtraSlash}) {
		const InGameItem *item = DataManager::Instance()->GetInGameItem(InGameItemKeys::GetBoosterKey(type));
		const bool isActive = activePreBoosters.contains(type);
		const bool isOwned = std::ranges::find(offered, type) != offered.end() && item && item->count() > 0;
		// Remembered only if it was really used. One that does not fit this stage stays out of the
		// set, and is paid for in a later stage where it fits.
		if((isActive || isOwned) && UsePreBooster(type, !isActive))
			activePreBoosters.insert(type);
	}
}

bool GameController::UsePreBooster(BoosterType type, bool dropItemCount)
{
	const bool addsBamboo = type == BoosterType::ExtraBamboo;
	// Extra bamboo needs the standard mode, and an extra slash needs a stage with a slash target.
	// False tells UsePreBoosters that nothing was spent.
	if(addsBamboo ? _gameMode != GameMode::Standard : targetSlashCount <= 0)
		return false;
	const vec3 target = addsBamboo ? hud->bambooBar()->ribbonPosition() : hud->slashCounter()->center();
	_boosterCtrl->UsePreBooster(type, target, dropItemCount);
	// Keeps StartStageWithPreBoosterCheck from starting the stage itself. Reset clears it.
	_isGameWaitPreBoostersForStart = true;
	return true;
}

void GameController::StartStageAfterAllChecks(float delay)
{
	// A later part of a challenge brings a sword back, once.
	if(!_hasLevelStarted && isDailyChallengeLevel() && !hasSwordComeBack) {
		// Only before the level has started, from the second part on (parts count from 0), and
		// while the default sword count is below the allowed number of failures.
		const DataManager &data = *DataManager::Instance();
		if(data.dailyChallengeManager().GetCurrentPart(_levelMode) > 0 &&
			_defaultSwordCount < data.basicSettings()->maxFailedCountInLevel)
			_powerUpCtrl->ShowPowerUp(
				BoosterType::ExtraSword, _gameBoard->swordPosition(), [this] { OnExtraSwordPowerUpUsed(); });
	}
	// Until the delay is over the status stays as it was. The level's start is announced once in a
	// run, as ResetLevel alone clears the flag here, but the stage's start is announced on each
	// try.
	After(delay, [this] {
		_status = GameStatus::Playing;
		if(!_hasLevelStarted)
			EventManager::LevelStart(_levelSetName, _levelMode, _level);
		_hasLevelStarted = true;
		EventManager::StageStart(_levelSetName, _levelMode, _level, _stage);
		_tutorialManager->StartTutorial();
	});
}

void GameController::ReStartStage()
{
	_status = GameStatus::Starting;
	SetGameSpeed(1.f);
	// A retry in a level that has started skips the popups and the pre-boosters. If the level
	// never got that far, the whole chain of checks runs again.
	if(_hasLevelStarted) {
		SetObjectsInMotion();
		StartStageAfterAllChecks(0.f);
	} else {
		StartStageWithUnlockedBoosterCheck();
	}
	PlayGameMusic();
	ReportStage(AnalyticsManager::LevelStageStarted);
}

void GameController::PlayGameMusic(GameMode mode)
{
	_musicManager->Play(mode == GameMode::Boss ? "Gameplay Boss" : "Gameplay");
}

void GameController::Pause()
{
	// Pauses nest, and only the first one may save the speed. A second would save 0, and Resume
	// would then leave the game standing still.
	if(++_pauseRetainCount > 1)
		return;
	Sequence::SetAllPaused(Config::tweenIdGame, true);
	_oldGameSpeed = _gameSpeed;
	SetGameSpeed(0.f);
	EventManager::GamePaused();
}

void GameController::Resume()
{
	// Only the last of the nested calls resumes. One without a matching pause does nothing, which
	// can happen after Reset has set the count to 0.
	if(_pauseRetainCount == 0 || --_pauseRetainCount > 0)
		return;
	Sequence::SetAllPaused(Config::tweenIdGame, false);
	SetGameSpeed(_oldGameSpeed);
	EventManager::GameResumed();
}

void GameController::Stop(float slowDownTime)
{
	ChangeAllObjectsSpeedFactor(0.f, slowDownTime);
	_bonusCtrl->EndBonuses();
}

void GameController::ResumeStoppedGame(float speedUpTime)
{
	// A failed stage cannot go on from where it stopped, so it is built anew.
	if(_status == GameStatus::StageFailed)
		return RefreshStage();
	ChangeAllObjectsSpeedFactor(1.f, speedUpTime);
	// Help is forgotten and the win is checked only when the objects are back at full speed.
	After(speedUpTime, [this] {
		help.Forget();
		// The slash that needed help may have cut off enough before.
		if(IsStageWon())
			StageCompleted();
	});
}

// Takes the function to call, so that failure and completion hand over the same set of facts.
// Ninja plus mode reports nothing.
void GameController::ReportFeat(void (*report)(const StageFeat &)) const
{
	if(isNinjaPlusMode())
		return;
	const StageStats &stats = _levelStats->Stage(_stage);
	// Entries in the list of iron edges may be empty; only the filled ones count as left.
	report({.stage = *_stageData,
		.levelMode = _levelMode,
		.remainingShape = _shapePercentageAdjusted,
		.remainingSlashes = _remainingSlashCount,
		.slashes = stats.slashes,
		.playTime = _levelStats->stagePlayTime(),
		.ironEdgesLeft = int(std::ranges::count_if(objects.ironEdges, [](const auto &edge) { return bool(edge); })),
		.bonusesThrown = stats.bonusesThrown.Total(),
		.bonusesUsed = stats.bonusesUsed.Total(),
		.boostersUsed = stats.boostersUsed.Total(),
		.bossAttacks = _levelStats->GetBossAttackCount(_stageData->boss.type),
		.activeBonus = stats.completion.activeBonus});
}

void GameController::StageFailed()
{
	// Several causes may end a stage at nearly the same time; only the first is recorded.
	// LevelFailed relies on this too when the stage has failed before it.
	if(_status == GameStatus::StageFailed || _status == GameStatus::LevelFailed)
		return;
	_status = GameStatus::StageFailed;
	Stop(1.5f);
	_soundManager->Play("Stars Laugh", .5f);
	SetBossBooster(0);
	_powerUpCtrl->StopImpermanentTimers();
	_scoreKeeper->CurrentShapeFailed();
	ReportFeat(AchievementManager::LevelStageFailed);
	EventManager::StageFailed(_levelSetName, _levelMode, _level, _stage);
	ReportStage(AnalyticsManager::LevelStageFailed);
}

void GameController::StageCompleted()
{
	// Must come before ReportFeat, which reads the active bonus from the completion stored for
	// this stage.
	_levelStats->StageComplete(_stage, {.remainingSlashCount = _remainingSlashCount,
										   .remainingShapePercentage = _shapePercentageAdjusted,
										   .activeBonus = _powerUpCtrl->activeBonus(),
										   .activeBooster = _powerUpCtrl->activeBooster()});
	ReportFeat(AchievementManager::LevelStageCompleted);
	EventManager::StageCompleted(_levelSetName, _levelMode, _level, _stage);
	ReportStage(AnalyticsManager::LevelStageCompleted);
	_scoreKeeper->GuaranteeScore();
	// Added before the banner reads the stage's total, so that the extra moves are in the score it
	// gets.
	if(_levelMode == LevelMode::Ninja)
		_scoreKeeper->AddNinjaScoreFromExtraMoves(targetSlashCount, _remainingSlashCount);
	if(Object *banner = Template::Instantiate("Stage Complete Anim"))
		banner->Get<StageCompleteAnimation>()->Init(
			Jingle(), _scoreKeeper->GetShapeScore(_stage).totalScore(), _levelMode, IsLastStage());
	_scoreKeeper->CurrentShapeFinished();
	SetBossBooster(0);
	if(IsLastStage())
		LevelCompleted();
	else
		Run(NextStage());
}

void GameController::SlowDownForNextStage()
{
	_status = GameStatus::Starting;
	Stop(1.5f);
	SetGameSpeed(.5f, .1f);
	_musicManager->Stop(.1f);
}

Routine GameController::NextStage()
{
	SlowDownForNextStage();
	co_await Delay(1.25f);
	// Brings the speed back to normal and clears counters and help. False leaves the shape and the
	// objects alone, since this stage is not to be rebuilt.
	Reset(false);
	ClearStageForNextStage();
	co_await Delay(.75f);
	// From here on _stage is the new stage, which is why the start is reported after this.
	SetStage(_stage + 1, true);
	After(.75f, [this] { StartStageWithUnlockedBoosterCheck(); });
	PlayGameMusic();
	ReportStage(AnalyticsManager::LevelStageStarted);
}

void GameController::LevelCompleted()
{
	if(_status == GameStatus::LevelCompleted)
		return;
	_status = GameStatus::LevelCompleted;
	Stop(1.5f);
	// The slow motion lasts until OnLevelCompleteAnimationDidFinish sets the speed back to 1.
	SetGameSpeed(.3f, .1f);
	if(Object *banner = Template::Instantiate("Level Complete Anim"))
		banner->Get<LevelCompleteAnimation>()->Play(3.f, Owner());
	_musicManager->Stop(1.f);

	RecordLevelComplete();
}

void GameController::RecordLevelComplete()
{
	// Only stars that the player did not have yet earn coins.
	DataManager &data = *DataManager::Instance();
	const int stars = _scoreKeeper->numStars();
	// Read before data.LevelComplete gets the new result, or there would be nothing to compare
	// with.
	const int oldStars = data.userData().LevelProgress(_levelSetName, _levelMode, _level).stars;
	// Three stars after one earlier make two new ones; at a reward of 10 that is 20 coins. Two
	// after three clamp the old count to 2 and earn 0, so a worse run never costs coins.
	const int newStars = stars - std::clamp(oldStars, 0, stars);
	const int coins = newStars * data.basicSettings()->levelCompleteReward;
	_levelStats->LevelComplete(coins);
	data.LevelComplete(_levelSetName, _levelMode, _level, _scoreKeeper->score().totalScore(), stars, coins);
	if(isDailyChallengeLevel())
		data.dailyChallengeManager().CurrentPartCompleted(_levelMode);
	else
		AchievementManager::LevelCompleted({.level = *_levelData,
			.slashes = _levelStats->GetTotalSlashCountInLevel(),
			.collidedObjects = _levelStats->collidedObjectsInLevel()});
	AnalyticsManager::LevelCompleted(_levelSetName, _levelMode, _level, _scoreKeeper->score().totalScore());
	AnalyticsManager::LogEvent("Gameplay:LevelCompleted:" + std::to_string(_level), _levelStats->levelCompleteTime());
	data.userData().SetStatisticsData(false);
	EventManager::LevelComplete(_levelSetName, _levelMode, _level);
}

void GameController::OnLevelCompleteAnimationDidFinish()
{
	// The delay runs in real time, so the change of speed below does not shorten it.
	After(1.5f, [this] {
		if(isDailyChallengeLevel())
			GoBackToMap();
		else
			ShowPopup(PopupManager::CreateLevelCompletePopup(*this));
	});
	SetGameSpeed(1.f, .25f);
}

void GameController::LevelFailed(float actionDelay)
{
	if(_status == GameStatus::LevelFailed)
		return;
	// Must run before the status changes, because StageFailed returns at once when it finds
	// LevelFailed.
	StageFailed();
	_status = GameStatus::LevelFailed;
	RecordLevelFail();
	After(actionDelay, [this] {
		if(isDailyChallengeLevel())
			GoBackToMap();
		else
			ShowPopup(PopupManager::CreateLevelFailedPopup(*this));
	});
	EventManager::LevelFailed(_levelSetName, _levelMode, _level);
}

void GameController::RecordLevelFail()
{
	DataManager &data = *DataManager::Instance();
	data.LevelFail(_levelSetName, _levelMode, _level);
	AnalyticsManager::LevelFailed(_levelSetName, _levelMode, _level);
	if(isDailyChallengeLevel())
		data.dailyChallengeManager().CurrentPartFailed(_levelMode);
}

void GameController::ShowPausePopup(bool withAnimation)
{
	ShowPopup(PopupManager::CreatePausePopup(*this), withAnimation);
}

void GameController::ShowPopup(Popup *popup, bool withAnimation)
{
	if(popup)
		popup->Show(withAnimation, withAnimation);
}

void GameController::RefreshStage()
{
	const DataManager &data = *DataManager::Instance();
	// Who has hardly lost a level yet is left in peace.
	const bool isPatient =
		AdManager::interstitialImpressions() > 0 ||
		data.levelFailCountInThisSession() >= data.basicSettings()->minLevelFailCountBeforeShowInterstitialAd;
	if(!isPatient || !AdManager::ShouldShowAdInLocation(AdManager::AdLocation::LevelFail))
		return PlayStageRefreshAnimation();
	// Stays set until the callback clears it, and the stage is refreshed only then.
	isAdOpen = true;
	// The controller may be gone when the ad closes, so the callback holds a reference it can test
	// instead of a bare pointer.
	AdManager::ShowAdInLocation(AdManager::AdLocation::LevelFail, [self = Ref(this)] {
		if(!self)
			return;
		self->isAdOpen = false;
		self->PlayStageRefreshAnimation();
	});
}

void GameController::PlayStageRefreshAnimation()
{
	refreshPanel = Template::Instantiate("Stage Refresh Anim");
	// From the upper right corner of the screen to the lower left one.
	const vec2 diagonal(Device::orthoScreenWidth(), Device::orthoScreenHeight());
	// Half the screen's diagonal plus half the panel, so that the panel starts just beyond the
	// corner. On a screen of 6 by 8 that is 5 + 8 = 13 from the centre, at (7.8, 10.4).
	const vec2 outside = diagonal * .5f + glm::normalize(diagonal) * REFRESH_PANEL_SIZE * .5f;
	constexpr float Z = -5.f, TIME = .35f;
	// Turns the panel along its path; for 6 by 8 that is about 53 degrees.
	refreshPanel->SetAngle(glm::degrees(std::atan2(diagonal.y, diagonal.x)));
	refreshPanel->SetPosition(vec3(outside, Z));
	_soundManager->Play("Level Refresh");
	// The stage is reset while the panel is at the centre and hides the change. Reset stops all
	// sequences with the game's tween id, so this one must not carry it: it would end there, and
	// ReStartStage would not be called.
	refreshAnimation = Sequence(this)
						   .To(PositionOf(*refreshPanel), vec3(0.f, 0.f, Z), TIME)
						   .Then([this] { Reset(true); })
						   .To(PositionOf(*refreshPanel), vec3(-outside, Z), TIME)
						   .Then([this] {
							   refreshPanel->Destroy();
							   ReStartStage();
						   });
}

// Clears what belongs to one try. With true it also rebuilds the same stage for a retry; with
// false the caller changes the stage itself, as NextStage and ResetLevel do.
void GameController::Reset(bool resetGameObjects)
{
	Sequence::StopAll(Config::tweenIdGame);
	EventManager::GameReset();
	slashInput->SliceCanceled();
	// Drops pauses that are still held, and with them the saved speed; the speed is set to 1
	// below.
	_pauseRetainCount = 0;
	_isTutorialEnabled = _isGameWaitPreBoostersForStart = false;
	help.Forget();
	SetGameSpeed(1.f);
	_shapePercentage = _shapePercentageAdjusted = 1.f;
	_explodableStarCount = _sliceableIronObjectCount = _removeableIronObjectCount = 0;
	willUpdateObjectCounts = false;
	if(resetGameObjects) {
		_boundaryShape->Reset();
		if(_boss)
			_boss->Reset();
		hud->ResetBar();
		// A stage without a slash target has no count to refill.
		if(targetSlashCount > 0)
			SetRemainingSlashCount(SlashesAtStart(), false, false, false);
		AddStageObjects();
		combo->Clear();
		// The rebuilt objects stand still until ReStartStage sets them in motion.
		ChangeAllObjectsSpeedFactor(0.f, 0.f);
	}
	// Sent when the rebuilding is done, while GameReset goes out before any state is cleared.
	EventManager::GameLateReset();
}

// Puts the level back to its first stage for a new run. Unlike StartGame, it schedules no start of
// the stage.
void GameController::ResetLevel()
{
	// Whatever the last run still waited for must not happen in the new one.
	StopRoutines();
	// A refresh under way would otherwise still reset and restart the stage in the new run. The
	// panel is destroyed here because the step that would have done it no longer comes.
	refreshAnimation.Stop();
	if(refreshPanel)
		refreshPanel->Destroy();

	_powerUpCtrl->Clear();
	// The new run has to pay for its pre-boosters again.
	activePreBoosters.clear();
	_hasLevelPlayed = _hasLevelStarted = false;
	// Lets ShouldOfferPrebooster make its offer before the first stage, which outside daily
	// challenges it does only on a replay.
	isPlayedAgain = true;
	_status = GameStatus::Starting;
	_scoreKeeper->Reset();
	hud->starBar().Reset();
	SetSwordCount(_defaultSwordCount, false);
	UnlinkAllShapeObjects();
	Reset(false);
	SetStage(0, false);
	EventManager::LevelRestarted(_levelSetName, _levelMode, _level);
}
