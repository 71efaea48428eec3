/*
 * Starts a level and ties it to the game's events. FirstFrame chooses the level, then sets up
 * statistics, swords, scene and score keeper, each step using what earlier ones made, and hands
 * over to StartGame. From then on the listeners of Enabled turn popups into pauses and lessons
 * into a standstill of the objects. Clock and physics share one game speed, which is set back when
 * the controller goes. Leaving goes through GoBackToMap, where the status tells the reason.
 */
#include "play/GameController.h"

#include <algorithm>

#include "core/Config.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/Tutorial.h"
#include "data/rewards/DailyChallengeManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "level/Level.h"
#include "online/GSManager.h"
#include "stagecraft/AssetManager.h"
#include "stagecraft/SceneController.h"
#include "ui/EventPicture.h"
#include "ui/PopupController.h"

namespace {

// Seconds of a physics step at normal speed.
constexpr float FIXED_DELTA = .016f;
constexpr float BACKGROUND_WIDTH = 9.2f;

}

void GameController::Describe(Description<GameController> &d)
{
	d.Field("soundManager", &GameController::_soundManager);
	d.Field("cameraFade", &GameController::_cameraFade);
	d.Field("gameBoard", &GameController::_gameBoard);
	d.Field("powerUpController", &GameController::_powerUpCtrl);
	d.Field("boosterController", &GameController::_boosterCtrl);
	d.Field("bonusController", &GameController::_bonusCtrl);
	d.Field("combo", &GameController::combo);
	d.Field("tutorialManager", &GameController::_tutorialManager);
	d.Field("hud", &GameController::hud);
	d.Field("slashLineController", &GameController::_slashLineCtrl);
	d.Field("slashInput", &GameController::slashInput);
	d.Field("slashParticles", &GameController::slashParticles);
	d.Field("fxContainer", &GameController::fxContainer);

	// GameBoard sends this one by its name, so the string must match the one there.
	d.Method("OnPauseButtonPressed", &GameController::OnPauseButtonPressed);
	d.Method("OnLevelCompleteAnimationDidFinish", &GameController::OnLevelCompleteAnimationDidFinish);
}

void GameController::Created()
{
	SetGameSpeed(1.f);
}

void GameController::FirstFrame()
{
	_musicManager = MusicManager::Instance();
	const UserData &user = DataManager::Instance()->userData();
	// Arguments of the scene come first, then what the user played last. The level number alone
	// falls back to a fixed 20.
	_levelSetName =
		SceneController::GetSceneArgument<std::string>("level_set_name").value_or(user.currentLevelSetName());
	_levelMode = LevelMode(SceneController::GetSceneArgument<int>("level_mode").value_or(int(user.currentLevelMode())));
	_level = SceneController::GetSceneArgument<int>("level").value_or(20);
	// Leaving here means that statistics and score keeper are not made, so code that also runs on
	// the way out has to check for them.
	if(!SetLevelData()) {
		Log::Error("There is no level " + Level::GetLevelId(_levelSetName, _levelMode, _level) + " to play");
		return GoBackToMap(-1, false);
	}
	_levelStats = std::make_unique<LevelStats>(int(_levelData->stages.size()));
	combo->Init(*_powerUpCtrl, *_levelStats);
	// Init decides whether the sword button is shown at all; SetSwordCount then stores the number
	// and, in a daily challenge, saves it.
	_defaultSwordCount = SwordsForLevel();
	_gameBoard->Init(_defaultSwordCount);
	SetSwordCount(_defaultSwordCount, false);
	// Initialises the HUD, whose star bar InitScoreKeeper fills right after.
	SetScene();
	InitScoreKeeper();

	// Buttons and bonuses are off before the start is scheduled, so early touches do nothing to
	// them.
	SetInteractionEnabled(false);
	StartGame(.5f);
	_tutorialManager->Init(*this);
	GSManager::Instance()->DidStartLevel(_levelSetName, _levelMode, _level);
	EventManager::GameReady();
}

int GameController::SwordsForLevel() const
{
	// A daily challenge carries its count from part to part, while other levels begin with the
	// number from the basic settings.
	const DataManager &data = *DataManager::Instance();
	return isDailyChallengeLevel() ? data.dailyChallengeManager().GetCurrentSwordCount(_levelMode)
								   : data.basicSettings()->maxFailedCountInLevel;
}

bool GameController::SetLevelData()
{
	_levelData = DataManager::Instance()->GetLevelData(_levelSetName, _level);
	// A level without stages counts as missing, since play needs at least one.
	return _levelData && !_levelData->stages.empty();
}

void GameController::SetScene()
{
	// May be null; then the background name is empty and there is no ambiance.
	const auto settings = DataManager::Instance()->GetSetSettings(_levelData->setId);
	const std::string background = settings ? "Bg/" + settings->backgroundName : "";
	if(Object *bg = Template::Instantiate("Game Background")) {
		_bg = bg->Get<GameBackground>();
		const auto own = LoadEventPicture(_levelSetName, "level_bg", BACKGROUND_WIDTH);
		// An event's own picture wins over the one of the level set. With neither, an error is
		// logged and the level is still played.
		if(own || Sprite::Exists(background))
			_bg->SetPicture(own ? own : Sprite::Load(background));
		else
			Log::Error("Bg not found! Filename: " + background);
	}
	if(settings && !settings->ambianceParticleName.empty())
		Template::Instantiate("Particles/" + settings->ambianceParticleName, fxContainer.Get());
	hud->Init();
}

void GameController::InitScoreKeeper()
{
	// One entry per stage, in the order of play. The score keeper takes the list over and reports
	// each new score to the star bar through the callback.
	std::vector<NewScoreKeeper::ShapeScoreParameters> stages;
	for(const LevelStageData &stage : _levelData->stages)
		stages.push_back({.isNinjaMode = _levelMode == LevelMode::Ninja,
			.targetSlashCount = stage.slashCount,
			.targetPercentage = stage.GetTargetPercent(_levelMode)});
	_scoreKeeper = std::make_unique<NewScoreKeeper>(std::move(stages), _levelData->threeStarScore,
		_levelData->scoreDifficultyModifier, _levelData->minScoreStar.value_or(1),
		[this](const NewScoreKeeper::NewScore &score) { hud->starBar().SetBarScore(score.totalScore(), true); });
	// Has to follow the construction above, as the keeper supplies these scores.
	hud->starBar().InitWithStarScores(_scoreKeeper->starScores());
}

LevelResult GameController::Result() const
{
	// Taken once, so that all parts of the result come from the same moment.
	const NewScoreKeeper::NewScore score = _scoreKeeper->score();
	return {.sliceScore = score.sliceScore,
		.bonusCatchScore = score.bonusCatchScore,
		.comboScore = score.comboScore(),
		.maxCombo = _levelStats->GetMaxComboInLevel(),
		.lastSliceScore = score.lastSliceScore,
		.extraMoveScore = score.extraMoveScore,
		.stars = _scoreKeeper->numStars(),
		.softCoins = _levelStats->totalLevelCoinRewards()};
}

StageProgress GameController::Progress() const
{
	// The current stage counts among those left: of three stages, the first reports 3 and the last
	// 1.
	return {.isBoss = _gameMode == GameMode::Boss,
		.shapePercent = _shapePercentageAdjusted,
		.targetPercent = _targetPercentage,
		.leftPercent = leftPercent(),
		.stagesLeft = int(_levelData->stages.size()) - _stage,
		.hits = _levelStats->Stage(_stage).hits,
		.playTime = _levelStats->stagePlayTime(),
		.saveMeCount = _levelStats->saveMeAppearCountBeforeLevelFailOrComplete()};
}

AssetManager &GameController::assetManager() const
{
	return *AssetManager::Instance();
}

void GameController::SetSwordCount(int count, bool withAnimation)
{
	// Below zero becomes zero, and this held value is what the bar shows and the challenge saves.
	_swordCount = std::max(count, 0);
	_gameBoard->SetSwordCount(_swordCount, withAnimation);
	// All parts of a challenge are played with the same swords.
	if(isDailyChallengeLevel())
		DataManager::Instance()->dailyChallengeManager().SetCurrentSwordCount(_swordCount, _levelMode);
}

void GameController::SetInteractionEnabled(bool enabled)
{
	isInteractionEnabled = enabled;
	_gameBoard->SetInteractionEnabled(enabled);
	_bonusCtrl->SetInteractionEnabled(enabled);
}

void GameController::SetGameSpeed(float newSpeed)
{
	// The physics step shrinks with the clock: at speed .5 it is .008 game seconds, which still
	// last .016 real ones, so slow motion stays as smooth as normal play.
	_gameSpeed = newSpeed;
	World::SetFixedStep(newSpeed * FIXED_DELTA);
	Clock::SetScale(newSpeed);
}

void GameController::SetGameSpeed(float newSpeed, float time)
{
	// An earlier change must end first, or both would set the speed in turn. The new one begins
	// from the speed reached so far: halfway through the eased course from 1 to .3 it is .65.
	speedChange.Stop();
	speedChange = Sequence(this)
					  .Run(time, [this, from = _gameSpeed, newSpeed](
									 float share) { SetGameSpeed(glm::mix(from, newSpeed, share)); })
					  .Ease(Ease::OutQuad)
					  .Id(Config::tweenIdGame);
}

void GameController::Shake(
	float magnitude, float time, bool shakeBackground, float maxMagnitudeTime, bool useUnscaledTime)
{
	// Between two stages there is no board, and the background is missing if its template is.
	if(_boundaryShape)
		_boundaryShape->Shake(magnitude, time, maxMagnitudeTime, useUnscaledTime);
	if(shakeBackground && _bg)
		_bg->Shake(magnitude * .5f, time, maxMagnitudeTime, useUnscaledTime);
}

void GameController::Enabled()
{
	// Pauses are counted, so each one from here needs its Resume below. The refresh animation is
	// held separately.
	Listen(EventManager::OnPopupLayerVisible, [this] {
		refreshAnimation.SetPaused(true);
		Pause();
	});
	Listen(EventManager::OnPopupLayerInvisible, [this] {
		refreshAnimation.SetPaused(false);
		Resume();
	});
	Listen(EventManager::OnPhysicalBackButtonPressed, &GameController::OnPhysicalBackButtonPressed);
	// Just marks the counts as out of date, so that many changes can share one recount.
	Listen(EventManager::OnObjectActionVisibilityChanged, [this](auto &&...) { willUpdateObjectCounts = true; });
	Listen(EventManager::OnPowerComboStart, [this] { SetSlashType(SlashType::PowerSlash); });
	Listen(EventManager::OnPowerComboEnd, &GameController::OnPowerComboEnd);
	Listen(EventManager::OnBonusUsed, [this](auto &&...) { _scoreKeeper->AddBonusCaughtScore(); });
	// What is on the board waits until all is explained.
	Listen(EventManager::OnTutorialStart, [this](const std::string &name) {
		_isTutorialEnabled = true;
		if(name == Tutorial::TUTORIAL_SMOKE_BOMB) {
			_bonusCtrl->EndBonuses(); // one of them might be a Buddha
			StopTimeForLesson(.3f);
		}
		ChangeAllObjectsSpeedFactor(0.f, .5f);
	});
	// Undoes what the start of the lesson did. Only the smoke bomb lesson stopped the game's time,
	// so only it brings the speed back.
	Listen(EventManager::OnTutorialComplete, [this](const std::string &name) {
		_isTutorialEnabled = false;
		if(name == Tutorial::TUTORIAL_SMOKE_BOMB)
			SetGameSpeed(1.f, .3f);
		ChangeAllObjectsSpeedFactor(1.f, .5f);
	});
	Listen(EventManager::OnUserLevelDifficultyChanged,
		[this](const UserLevelDifficultyData *data) { OnUserLevelDifficultyChanged(*data); });
	Listen(EventManager::OnTutorialActionReady, &GameController::OnTutorialActionReady);
}

void GameController::Destroyed()
{
	// The next scene runs at normal speed.
	SetGameSpeed(1.f);
	// Not yet set if the controller goes before its first frame.
	if(_musicManager)
		_musicManager->SetPitch(1.f);
	DoStatisticsJobs();
}

void GameController::ApplicationPaused(bool paused)
{
	// Coming back needs nothing, and an open advert is no reason to show the pause popup or send
	// statistics.
	if(!paused || isAdOpen)
		return;
	// Before the start, after the end or under another popup, no pause popup is added, but the
	// statistics are still sent.
	const bool isOver = _status == GameStatus::LevelCompleted || _status == GameStatus::LevelFailed;
	if(_status != GameStatus::Initializing && !isOver && !IsCovered())
		ShowPausePopup(false);
	DoStatisticsJobs();
}

void GameController::DoStatisticsJobs()
{
	// Null when there was no level to play.
	if(_levelStats)
		_levelStats->SendStatistics();
	if(DataManager *data = DataManager::Instance())
		data->userData().SetStatisticsData(true);
}

bool GameController::IsCovered()
{
	const PopupController *popups = PopupController::Instance();
	return popups && popups->visiblePopupCount() > 0;
}

void GameController::OnPhysicalBackButtonPressed()
{
	// The back key obeys the same rule as other play: it is ignored during a pause, under a popup
	// or while help is pending.
	if(MayPlayerAct())
		ShowPausePopup(true);
}

ShowReason GameController::LeaveReason() const
{
	// Every other status counts as quitting, also when the level could not even be loaded.
	return _status == GameStatus::LevelFailed      ? ShowReason::PlayerFailedLevel
		   : _status == GameStatus::LevelCompleted ? ShowReason::PlayerCompleteLevel
												   : ShowReason::PlayerQuitLevel;
}

void GameController::OnTutorialActionReady(TutorialAction *action)
{
	const std::string &name = action->name();
	// The cast is unchecked, so steps with these two names must be TutorialPointActions. If the
	// HUD lacks the part in question, the step keeps its own target.
	if(name == "SlashPointRibbon" && hud->bambooBar())
		static_cast<TutorialPointAction *>(action)->SetProperties(hud->bambooBar()->ribbonPosition(), 1.5f);
	else if(name == "NinjaPointSlashCounter" && hud->slashCounter())
		static_cast<TutorialPointAction *>(action)->SetProperties(hud->slashCounter()->center(), 1.5f);
}

void GameController::GoBackToMap(int levelToShow, bool openNewLevel)
{
	const ShowReason reason = LeaveReason();
	// Winning or losing a part is not leaving it, so the challenge hears only of quitting.
	if(reason == ShowReason::PlayerQuitLevel && isDailyChallengeLevel())
		DataManager::Instance()->dailyChallengeManager().UserLeftFromCurrentPart(_levelMode);
	SceneController::LoadMap(levelToShow, openNewLevel, reason);
	// Sent after a win or a loss too; the name of the reason tells them apart.
	EventManager::LevelQuit(_levelSetName, _levelMode, _level, std::string(NameOf(reason)));
}
