// How a stage is built, moves and is taken down.

#include <algorithm>

#include "board/MoveableObject.h"
#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/UserLevelData.h"
#include "engine/base/Clock.h"
#include "engine/platform/Input.h"
#include "level/Level.h"
#include "play/GameController.h"
#include "play/HitShapeLines.h"
#include "stagecraft/QualityManager.h"

namespace {

// How much of a new tilt the board follows in a frame, and the tilt that counts as full.
constexpr float TILT_SHARE = .3f, TILT_LIMIT = .5f;

// How a stage is made easier or harder, for those who try levels out.
std::string Tell(const UserLevelDifficultyData &difficulty, int stage)
{
	if(difficulty.level < 0)
		return "No difficulty data";
	const auto [hitArea, speed] = difficulty.GetPhysicsModifiers(stage);
	std::string text = "Difficulty Level: " + std::to_string(difficulty.difficulty) +
					   "\nPercentage Delta: " + Utils::ConvertToString(difficulty.GetShapePercentageDelta(stage)) +
					   "\nHit Area Mult: " + Utils::ConvertToString(hitArea) +
					   " - Speed Mult: " + Utils::ConvertToString(speed);
	// The missing modifiers of a stage only shorten the text. The separator is swapped as it is
	// used, so the first entry begins a new line and the later ones follow after a dash.
	if(const auto *modifiers = difficulty.GetBonusModifiers(stage))
		for(const char *before = "\n"; const auto &[type, modifier] : *modifiers) {
			text += std::exchange(before, " - ") + std::string(NameOf(type)) +
					" %: " + Utils::ConvertToString(modifier.thresholdMultiplier) +
					", w: " + Utils::ConvertToString(modifier.weightMultiplier) +
					", c: " + std::to_string(modifier.cap);
		}
	return text;
}

}

// The order matters: the board must stand before the objects are placed on it, and the display
// must be built before the boss and the slash counter use it. The event comes last, so that its
// listeners find a complete stage.
void GameController::SetStage(int stageIdx, bool withAnimation)
{
	const GameMode lastMode = _gameMode;
	// An index past the end leads to the last stage: with three stages, 5 becomes 2.
	_stage = std::min(stageIdx, int(_levelData->stages.size()) - 1);
	_stageData = &_levelData->stages[_stage];
	// Only the levels of the main set bring new boosters.
	const bool isMainSet = _levelSetName == Level::mainLevelSetName;
	const Booster::OnBar boosters = Booster::GetBoosters(isMainSet ? _level : 0, *_stageData);
	_newUnlockedBooster = boosters.nowUnlocked;
	_gameBoard->SetBoosterButtons(boosters);
	_bonusCtrl->SetBonuses(_level, _stageData->bonuses, isMainSet);

	CreateBoard();
	// Where the game looks its best, there is time to wait for nothing.
	if(withAnimation)
		_boundaryShape->SwipeInAnimation(
			.4f, QualityManager::qualitySettings().gameQuality == QualityLevel::High ? 0.f : .25f);

	_gameMode = ModeOf(*_stageData);
	targetSlashCount = SlashBudget();
	_targetPercentage = _stageData->GetTargetPercent(_levelMode);
	_shapePercentage = _shapePercentageAdjusted = 1.f;
	ApplyDifficulty();
	SetBossBooster(0);
	hud->Build(targetSlashCount > 0);
	if(_gameMode == GameMode::Boss)
		AddBoss();
	hud->LayOut(withAnimation);
	// Counterpart of ClearStageForNextStage, which slides the display out when the mode is about
	// to change. The first stage has nothing to slide back in.
	if(_stage > 0 && _gameMode != lastMode)
		hud->SlideIn();
	if(targetSlashCount > 0)
		SetRemainingSlashCount(SlashesAtStart(), false, withAnimation, false);
	AddStageObjects();
	// Everything stands still, dragons included, until SetObjectsInMotion lets it go.
	ChangeAllObjectsSpeedFactor(0.f, 0.f);
	EventManager::StageReady(_levelSetName, _levelMode, _level, _stage);
}

// A boss stage needs the mode, a boss type and data for that boss. If one of them is missing, the
// stage is played as a standard one, so AddBoss is not called without boss data.
GameMode GameController::ModeOf(const LevelStageData &stage)
{
	const bool hasBoss = stage.gameMode == GameMode::Boss && stage.boss.type != BossType::None &&
						 DataManager::Instance()->GetBoss(stage.boss.type);
	return hasBoss ? GameMode::Boss : GameMode::Standard;
}

void GameController::OnUserLevelDifficultyChanged(const UserLevelDifficultyData &newDifficulty)
{
	// A new difficulty is taken only until the first stage is under way, so that the rules do not
	// change in the middle of a level.
	if(isNinjaPlusMode() || _status > GameStatus::Starting || _stage > 0)
		return;
	difficulty = newDifficulty;
	DataManager::Instance()->userData().levelData().SetLastDifficulty(
		_levelSetName, _levelMode, _level, difficulty.difficulty, false);
	// Without a stage there is nothing to adjust yet; the stored difficulty is applied when
	// SetStage runs.
	if(_stage < 0)
		return;
	ApplyDifficulty();
	for(const Ref<Star> &star : objects.stars)
		ApplyDifficulty(*star);
}

void GameController::ApplyDifficulty()
{
	const float target = _stageData->GetTargetPercent(_levelMode);
	// Maps the cut that is really needed onto the one the target names. With a target of .4 and a
	// delta of 1.2, the factor is .6 / (1 - .48), about 1.154, so a real cut of .52 counts as .6.
	// A delta of 1 gives exactly 1.
	_slicePercentageModifier = (1.f - target) / (1.f - target * difficulty.GetShapePercentageDelta(_stage));
	_bonusCtrl->SetBonusModifiers(difficulty.GetBonusModifiers(_stage));
	// All stages are gone through, not just the current one, so the score keeper's parameters need
	// an entry for each stage of the level.
	for(int i = 0; i < int(_levelData->stages.size()); ++i)
		_scoreKeeper->shapeParameters()[i].targetPercentage =
			_levelData->stages[i].GetTargetPercent(_levelMode) * difficulty.GetShapePercentageDelta(i);
	if(Label *label = hud->debugLabel())
		label->SetText(Tell(difficulty, _stage));
}

void GameController::ApplyDifficulty(Star &star) const
{
	const auto [hitArea, speed] = difficulty.GetPhysicsModifiers(_stage);
	// Values of 0 or less count as not set and leave the star at its normal size and speed.
	star.SetHitRadiusMultiplier(hitArea > 0.f ? hitArea : 1.f);
	star.SetMovementSpeedMultiplier(speed > 0.f ? speed : 1.f);
}

void GameController::CreateBoard()
{
	const DataManager &data = *DataManager::Instance();
	const std::shared_ptr<const GameSettings> settings = data.gameSettings();
	const auto preset = data.GetShapeSettings(_stageData->shape.presetId);
	// An unknown preset is replaced by default settings, so the board can be built without one.
	const BoardStyle style{preset ? *preset : ShapeSettingsData(), settings->references.shapeDecals,
		settings->references.shapeBorders, QualityManager::qualitySettings(), _levelMode};
	_slashParticleColor1 = style.preset.slashParticleColor1;
	_slashParticleColor2 = style.preset.slashParticleColor2;
	const std::string splinter = "Particles/" + style.preset.textureName;
	slashParticles->SetSprite(Sprite::Exists(splinter) ? splinter : "Particles/Shard");

	// A board still here is removed at once. After ClearStageForNextStage the pointer is already
	// null, and the old board can finish its way out beside the new one.
	if(_boundaryShape)
		_boundaryShape->Destroy();
	Object &object = Object::Create("Shape");
	object.SetLayer(Owner().Layer());
	_boundaryShape = object.Add<BoundaryShape>();
	_boundaryShape->Init(*_stageData, style);
	// The event belongs to the board, so each new board needs its own listener.
	Listen(_boundaryShape->OnPieceReturned, [this] {
		Shake(.075f, .15f, false);
		HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
	});
	// The slash lines hang on the board's container and depth, so they must be set up again for
	// every board.
	_slashLineCtrl->Init(_boundaryShape->FxContainer(), _boundaryShape->FrontZ() - .01f);
	if(data.isDebugModeEnable())
		Object::Create("Hit Shape Lines", &_boundaryShape->FxContainer()).Add<HitShapeLines>().Init(*this);
}

void GameController::SetRemainingSlashCount(
	int slashCount, bool withShake, bool withCountAnimation, bool withWarningFadeAnimation)
{
	_remainingSlashCount = slashCount;
	// The count is stored even if the display has no counter, as the rules read
	// _remainingSlashCount and not the display.
	if(SlashCounter *counter = hud->slashCounter())
		counter->SetSlash(slashCount, withShake, withCountAnimation, withWarningFadeAnimation);
}

void GameController::ChangeAllObjectsSpeedFactor(float speed, float time)
{
	for(const Ref<MoveableObject> &object : objects.All())
		object->SetCoreSpeedFactor(speed, time);
}

void GameController::SetObjectsInMotion()
{
	// What a tutorial is about to show stays where it is.
	if(!_tutorialManager->hasActiveTutorial())
		ChangeAllObjectsSpeedFactor(1.f, 1.f);
}

void GameController::UnlinkAllShapeObjects()
{
	for(const Ref<MoveableObject> &object : objects.All())
		if(object)
			object->Detach();
}

// May be called only while another stage follows, because the mode of stage _stage + 1 is read
// below.
void GameController::ClearStageForNextStage()
{
	if(_boundaryShape) {
		// The objects are detached before the board swipes out. The pointer is then dropped, so
		// that CreateBoard does not destroy the board in the middle of its animation.
		UnlinkAllShapeObjects();
		_boundaryShape->SwipeOutAnimation(.5f, true);
		_boundaryShape = nullptr;
	}
	if(ModeOf(_levelData->stages[_stage + 1]) == _gameMode)
		return;
	hud->SlideOut();
	_boss = nullptr;
}

void GameController::Update()
{
	if(isPaused() || !_levelStats)
		return;
	if(_status == GameStatus::Playing) {
		const float tilt = glm::clamp(Input::Tilt().x, -TILT_LIMIT, TILT_LIMIT);
		// Smooths the tilt: from rest, a full tilt of .5 gives .15 in the first frame and .255 in
		// the second. Divided by the limit, the board and the background receive .3 and .51, and
		// never more than 1 either way.
		_ax = glm::mix(_ax, tilt, TILT_SHARE);
		_boundaryShape->Rotate(_ax / TILT_LIMIT);
		_bg->Pan(_ax / TILT_LIMIT);
	}
	// The statistics go on in every status as long as the game is not paused, while the tilt above
	// works only during play.
	_levelStats->Update(Clock::Delta());
}

void GameController::LateUpdate()
{
	// Compares and switches only on a difference, so the change is carried out once and not in
	// every frame.
	if(isInteractionEnabled != MayPlayerAct())
		SetInteractionEnabled(!isInteractionEnabled);
	// Waiting until the end of the frame spares a count for each object: a whole stage set up in
	// one frame is counted once.
	if(willUpdateObjectCounts)
		UpdateObjectCounts();
	willUpdateObjectCounts = false;
}
