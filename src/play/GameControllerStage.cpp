// How a stage is built, moves and is taken down.

#include <algorithm>

#include "board/MoveableObject.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/UserLevelData.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "level/Level.h"
#include "play/GameController.h"
#include "play/HitShapeLines.h"
#include "stagecraft/QualityManager.h"

namespace {

// How much of a new tilt the board follows in a frame, and the tilt that counts as full.
constexpr float TILT_SHARE = .3f, TILT_LIMIT = .5f;

// Bars, counters and panels of one mode leave for, and come from, above the screen.
constexpr float SLIDE_HEIGHT = 2.f, SLIDE_TIME = .3f;
// Between the ribbon on the slice bar and the marks of the stages.
constexpr float RIBBON_GAP = .05f;

void SlideIn(Component &part)
{
	const vec3 place = part.Owner().Position();
	part.Owner().SetPosition(place + vec3(0.f, SLIDE_HEIGHT, 0.f));
	Sequence(&part).To(PositionOf(part.Owner()), place, SLIDE_TIME).Ease(Ease::OutCubic);
}

void SlideOut(Component &part)
{
	const vec3 place = part.Owner().Position() + vec3(0.f, SLIDE_HEIGHT, 0.f);
	Sequence(&part).To(PositionOf(part.Owner()), place, SLIDE_TIME).Ease(Ease::InCubic).Then([&part] {
		part.Destroy();
	});
}

void MoveTo(Component &part, vec3 place, bool withAnimation)
{
	if(withAnimation)
		Sequence(&part).To(PositionOf(part.Owner()), place, SLIDE_TIME).Ease(Ease::InOutSine);
	else
		part.Owner().SetPosition(place);
}

bool HasBoss(const LevelStageData &stage)
{
	return stage.gameMode == GameMode::Boss && stage.boss.type != BossType::None &&
		   DataManager::Instance()->GetBoss(stage.boss.type);
}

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

void GameController::SetStage(int stageIdx, bool withAnimation)
{
	const GameMode lastMode = _gameMode;
	_stage = std::min(stageIdx, int(_levelData->stages.size()) - 1);
	_stageData = &_levelData->stages[_stage];
	_stageBar->SetCurrentStage(_stage);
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

	// Where nobody comes to fight, the board alone decides.
	_gameMode = HasBoss(*_stageData) ? GameMode::Boss : GameMode::Standard;
	targetSlashCount = SlashBudget();
	_targetPercentage = _stageData->GetTargetPercent(_levelMode);
	_shapePercentage = _shapePercentageAdjusted = 1.f;
	ApplyDifficulty();
	SetBossBooster(0);
	BuildHud(_gameMode != lastMode);
	LayOutHud(withAnimation);
	if(_stage > 0 && _gameMode != lastMode)
		for(Component *part : StageHud())
			SlideIn(*part);
	if(targetSlashCount > 0)
		SetRemainingSlashCount(SlashesAtStart(), false, withAnimation, false);
	AddStageObjects();
	ChangeAllObjectsSpeedFactor(0.f, 0.f);
	EventManager::StageReady(_levelSetName, _levelMode, _level, _stage);
}

void GameController::OnUserLevelDifficultyChanged(const UserLevelDifficultyData &newDifficulty)
{
	if(isNinjaPlusMode() || _status > GameStatus::Starting || _stage > 0)
		return;
	difficulty = newDifficulty;
	DataManager::Instance()->userData().levelData().SetLastDifficulty(
		_levelSetName, _levelMode, _level, difficulty.difficulty, false);
	if(_stage < 0)
		return;
	ApplyDifficulty();
	for(const Ref<Star> &star : objects.stars)
		ApplyDifficulty(*star);
}

void GameController::ApplyDifficulty()
{
	const float target = _stageData->GetTargetPercent(_levelMode);
	_slicePercentageModifier = (1.f - target) / (1.f - target * difficulty.GetShapePercentageDelta(_stage));
	_bonusCtrl->SetBonusModifiers(difficulty.GetBonusModifiers(_stage));
	for(int i = 0; i < int(_levelData->stages.size()); ++i)
		_scoreKeeper->shapeParameters()[i].targetPercentage =
			_levelData->stages[i].GetTargetPercent(_levelMode) * difficulty.GetShapePercentageDelta(i);
	if(debugLabel)
		debugLabel->SetText(Tell(difficulty, _stage));
}

void GameController::ApplyDifficulty(Star &star) const
{
	const auto [hitArea, speed] = difficulty.GetPhysicsModifiers(_stage);
	star.SetHitRadiusMultiplier(hitArea > 0.f ? hitArea : 1.f);
	star.SetMovementSpeedMultiplier(speed > 0.f ? speed : 1.f);
}

void GameController::CreateBoard()
{
	const DataManager &data = *DataManager::Instance();
	const std::shared_ptr<const GameSettings> settings = data.gameSettings();
	const auto preset = data.GetShapeSettings(_stageData->shape.presetId);
	const BoardStyle style{preset ? *preset : ShapeSettingsData(), settings->references.shapeDecals,
		settings->references.shapeBorders, QualityManager::qualitySettings(), _levelMode};
	_slashParticleColor1 = style.preset.slashParticleColor1;
	_slashParticleColor2 = style.preset.slashParticleColor2;
	const std::string splinter = "Particles/" + style.preset.textureName;
	slashParticles->SetSprite(Sprite::Exists(splinter) ? splinter : "Particles/Shard");

	if(_boundaryShape)
		_boundaryShape->Destroy();
	Object &object = Object::Create("Shape");
	object.SetLayer(Owner().Layer());
	_boundaryShape = object.Add<BoundaryShape>();
	_boundaryShape->Init(*_stageData, style);
	Listen(_boundaryShape->OnPieceReturned, [this] {
		Shake(.075f, .15f, false);
		HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
	});
	_slashLineCtrl->Init(_boundaryShape->FxContainer(), _boundaryShape->FrontZ() - .01f);
	if(data.isDebugModeEnable())
		Object::Create("Hit Shape Lines", &_boundaryShape->FxContainer()).Add<HitShapeLines>().Init(*this);
}

void GameController::BuildHud(bool isNewMode)
{
	const bool isBossStage = _gameMode == GameMode::Boss;
	if(isBossStage) {
		if(bambooBar)
			bambooBar->Destroy();
		if(bossBar)
			bossBar->Reset();
		else
			bossBar = Template::Instantiate("Boss Bar", hudContainer.Get())->Get<SliceBar>();
	} else {
		if(bossBar)
			bossBar->Destroy();
		if(!bambooBar)
			bambooBar = Template::Instantiate("Bamboo Bar", hudContainer.Get())->Get<BambooBar>();
		bambooBar->Reset(_targetPercentage);
	}
	if(bossPanel)
		bossPanel->Destroy();
	if(isBossStage)
		AddBoss();
	if(slashCounter && (isNewMode || targetSlashCount <= 0))
		slashCounter->Destroy();
	if(!slashCounter && targetSlashCount > 0)
		slashCounter = Template::Instantiate(SlashCounterName(), hudContainer.Get())->Get<SlashCounter>();
}

void GameController::LayOutHud(bool withAnimation)
{
	const float top = -Device::screenMargin().top, scale = Device::contentScaleMax();
	const bool isBossStage = _gameMode == GameMode::Boss;
	_gameBoard->LayOut();
	SliceBar &bar = isBossStage ? *bossBar : *bambooBar;
	bar.Owner().SetPosition(vec3(0.f, (isBossStage ? 5.16f : 5.2604f) + top, 0.f));
	bar.Init(_gameBoard->size().x);
	const float left = -bar.size().x * .5f;
	if(debugLabel)
		debugLabel->Owner().SetPosition(
			vec3(Device::orthoScreenWidth() / 2.f - .1f, debugLabel->Owner().Position().y, 0.f));
	// The frame of a boss's bar is thicker, and a level keeps its bars where they are on all its stages.
	const float lowered = (std::ranges::any_of(_levelData->stages, HasBoss) ? .05f : 0.f) + (isBossStage ? .12f : 0.f);
	_stageBar->Owner().SetScale(scale);
	_starBar->Owner().SetScale(scale);
	// In the middle, or beside the ribbon of the stage on which that hangs farthest to the right.
	float ribbon = 0.f;
	for(const LevelStageData &stage : _levelData->stages)
		if(!HasBoss(stage))
			ribbon = std::max(ribbon, stage.GetTargetPercent(_levelMode));
	const float besideRibbon = left + bar.size().x * ribbon + RIBBON_GAP + _stageBar->width() * scale * .5f;
	MoveTo(*_stageBar, vec3(std::max(besideRibbon, 0.f), 4.84f + top - lowered, 0.f), withAnimation);
	MoveTo(*_starBar, vec3(-left - .9f * scale, 4.83f + top - lowered, 0.f), withAnimation);
	_powerUpCtrl->SetIconStartPosition(vec2(-left, (isBossStage ? 4.23f : 4.34f) + top), scale);
	combo->Owner().SetPosition(vec3(left + .05f,
		(isBossStage               ? 3.96f
			: targetSlashCount > 0 ? 3.93f
								   : 4.56f) +
			top,
		0.f));
	if(bossPanel) {
		const float panelWidth = bossPanel->ShownSize().x * scale;
		bossPanel->Owner().SetPosition(vec3(left + panelWidth * .5f, 4.931f + top + 1.f - scale, 0.f));
		bossPanel->Owner().SetScale(vec3(scale, scale, 1.f));
		bossBar->CoverLeftEnd(panelWidth);
		_boss->StandInPlace();
	}
	if(slashCounter) {
		slashCounter->Owner().SetPosition(isBossStage ? vec3(left + 1.074f - 1.5f * (1.f - scale), 4.739f + top, .1f)
													  : vec3(left + .62f * scale, 5.04f - .48f * scale + top, .1f));
		slashCounter->Owner().SetScale(vec3(scale, scale, 1.f));
	}
}

void GameController::OnScreenChanged()
{
	// Between two stages, the next one will lay it out.
	const auto layOut = [this] {
		if(bambooBar || bossBar)
			LayOutHud(false);
	};
	layOut();
	// What was sliding to its place comes to the old one.
	After(SLIDE_TIME, layOut);
}

std::vector<Component *> GameController::StageHud() const
{
	std::vector<Component *> parts{bambooBar.Get(), bossBar.Get(), bossPanel.Get(), slashCounter.Get()};
	std::erase(parts, nullptr);
	return parts;
}

void GameController::SetRemainingSlashCount(
	int slashCount, bool withShake, bool withCountAnimation, bool withWarningFadeAnimation)
{
	_remainingSlashCount = slashCount;
	if(slashCounter)
		slashCounter->SetSlash(slashCount, withShake, withCountAnimation, withWarningFadeAnimation);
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

void GameController::ClearStageForNextStage()
{
	if(_boundaryShape) {
		UnlinkAllShapeObjects();
		_boundaryShape->SwipeOutAnimation(.5f, true);
		_boundaryShape = nullptr;
	}
	const int next = _stage + 1;
	if(next >= int(_levelData->stages.size()) || _levelData->stages[next].gameMode == _gameMode)
		return;
	for(Component *part : StageHud())
		SlideOut(*part);
	bambooBar = nullptr;
	bossBar = nullptr;
	bossPanel = nullptr;
	_boss = nullptr;
	slashCounter = nullptr;
}

void GameController::Update()
{
	if(isPaused() || !_levelStats)
		return;
	if(_status == GameStatus::Playing) {
		const float tilt = glm::clamp(Input::Tilt().x, -TILT_LIMIT, TILT_LIMIT);
		_ax = glm::mix(_ax, tilt, TILT_SHARE);
		_boundaryShape->Rotate(_ax / TILT_LIMIT);
		_bg->Pan(_ax / TILT_LIMIT);
	}
	_levelStats->Update(Clock::Delta());
}

void GameController::LateUpdate()
{
	if(isInteractionEnabled != MayPlayerAct())
		SetInteractionEnabled(!isInteractionEnabled);
	if(willUpdateObjectCounts)
		UpdateObjectCounts();
	willUpdateObjectCounts = false;
}
