// How a stage is built, moves and is taken down.

#include <algorithm>

#include "app/QualityManager.h"
#include "board/MoveableObject.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "play/GameController.h"

namespace {

// How much of a new tilt the board follows in a frame, and the tilt that counts as full.
constexpr float TILT_SHARE = .3f, TILT_LIMIT = .5f;

// Bars, counters and panels of one mode leave for, and come from, above the screen.
constexpr float SLIDE_HEIGHT = 2.f, SLIDE_TIME = .3f;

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

}

void GameController::SetStage(int stageIdx, bool withAnimation)
{
	const GameMode lastMode = _gameMode;
	_stage = std::min(stageIdx, int(_levelData->stages.size()) - 1);
	_stageData = &_levelData->stages[_stage];
	_stageBar->SetCurrentStage(_stage);
	if(slashCounter)
		slashCounter->Destroy();

	CreateBoard();
	// Where the game looks its best, there is time to wait for nothing.
	if(withAnimation)
		_boundaryShape->SwipeInAnimation(
			.4f, QualityManager::qualitySettings().gameQuality == QualityLevel::High ? 0.f : .25f);

	_gameMode = _stageData->gameMode;
	targetSlashCount = _levelMode == LevelMode::Ninja ? _stageData->slashCount : 0;
	_targetPercentage = _gameMode == GameMode::Boss ? 0.f : _stageData->GetTargetPercent(_levelMode);
	_shapePercentage = _shapePercentageAdjusted = 1.f;
	LayOutHud(withAnimation, _stage > 0 && _gameMode != lastMode);
	if(targetSlashCount > 0)
		SetRemainingSlashCount(targetSlashCount, false, withAnimation, false);
	AddStageObjects();
	ChangeAllObjectsSpeedFactor(0.f, 0.f);
	EventManager::StageReady(_levelSetName, _levelMode, _level, _stage);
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
	_slashLineCtrl->Init(_boundaryShape->FxContainer(), _boundaryShape->FrontZ() - .01f);
}

void GameController::LayOutHud(bool withAnimation, bool isNewMode)
{
	const float top = -Device::screenMargin().top, scale = Device::contentScaleMax();
	if(!bambooBar) {
		bambooBar = Template::Instantiate("Bamboo Bar", hudContainer.Get())->Get<BambooBar>();
		bambooBar->Owner().SetPosition(vec3(0.f, 5.2604f + top, 0.f));
		bambooBar->Init(_gameBoard->size().x);
		bambooBar->SetTargetPercentage(_targetPercentage, .5f);
	} else {
		bambooBar->Reset(_targetPercentage);
	}
	const float left = -bambooBar->size().x * .5f;
	MoveTo(*_stageBar, vec3(0.f, 4.84f + top, 0.f), withAnimation);
	MoveTo(*_starBar, vec3(-left - .9f * scale, 4.83f + top, 0.f), withAnimation);

	if(targetSlashCount > 0) {
		slashCounter = Template::Instantiate("Slash Counter", hudContainer.Get())->Get<SlashCounter>();
		slashCounter->Owner().SetPosition(vec3(left + .52f, 4.828f + top, .1f));
		slashCounter->Owner().SetScale(vec3(scale, scale, 1.f));
	}
	if(!isNewMode)
		return;
	SlideIn(*bambooBar);
	if(slashCounter)
		SlideIn(*slashCounter);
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
	for(Component *part : std::initializer_list<Component *>{bambooBar.Get(), slashCounter.Get()})
		if(part)
			SlideOut(*part);
	bambooBar = nullptr;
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
		CheckOpenSlash();
	}
	_levelStats->Update(Clock::Delta());
}

void GameController::LateUpdate()
{
	if(willUpdateObjectCounts)
		UpdateObjectCounts();
	willUpdateObjectCounts = false;
}
