/*
 * Makes, places and removes the parts of the play screen. For each stage, Build makes the bar and
 * the counter, AddBoss adds the panel if there is a boss, LayOut gives everything its place, and
 * SlideIn starts from those places. SlideOut lets go of the parts at once while they are still
 * leaving. Whether bossBar is set tells the other methods which kind of stage is shown, and bar()
 * needs one of the two bars to exist.
 */
#include "play/StageHud.h"

#include <algorithm>

#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/scene/Template.h"
#include "play/GameController.h"
#include "ui/Dashboard.h"

namespace {

// Bars, counters and panels of one mode leave for, and come from, above the screen.
constexpr float SLIDE_HEIGHT = 2.f, SLIDE_TIME = .3f;
// Between the ribbon on the slice bar and the marks of the stages.
constexpr float RIBBON_GAP = .05f;
// With the gap to the marks.
constexpr float STAR_BAR_WIDTH = 1.75f;

void MoveTo(Component &part, vec3 place, bool withAnimation)
{
	if(withAnimation)
		Sequence(&part).To(PositionOf(part.Owner()), place, SLIDE_TIME).Ease(Ease::InOutSine);
	else
		part.Owner().SetPosition(place);
}

}

void StageHud::Describe(Description<StageHud> &d)
{
	d.Field("gameController", &StageHud::gameController);
	d.Field("gameBoard", &StageHud::gameBoard);
	d.Field("stageBar", &StageHud::stageBar);
	d.Field("starBar", &StageHud::_starBar);
	d.Field("combo", &StageHud::combo);
	d.Field("icons", &StageHud::icons);
}

void StageHud::Enabled()
{
	Listen(EventManager::OnScreenChanged, &StageHud::OnScreenChanged);
}

void StageHud::Update()
{
	// The whole HUD rises by the part of the dashboard that is shown, up to 2 units. The boss has
	// to be placed anew whenever it moves.
	const float height = SLIDE_HEIGHT * Dashboard::Instance()->ShownPart();
	if(Owner().Position().y == height)
		return;
	YOf(Owner()).set(height);
	if(boss)
		boss->StandInPlace();
}

void StageHud::Init()
{
	stageBar->Init(gameController->levelData().stages);
	if(DataManager::Instance()->isDebugModeEnable())
		_debugLabel = Template::Instantiate("Debug Label", &Owner())->Get<Label>();
}

void StageHud::Build(bool hasSlashCounter)
{
	stageBar->SetCurrentStage(gameController->stage());
	const bool isBossStage = gameController->gameMode() == GameMode::Boss;
	// The bar for this kind of stage is absent, so the mode has changed or nothing is built yet.
	// Whatever is left of the other mode goes; within one mode the bar is kept.
	if(isBossStage ? !bossBar : !_bambooBar)
		for(Component *part : StageParts())
			part->Destroy();
	if(bossPanel)
		bossPanel->Destroy();
	if(_slashCounter && !hasSlashCounter)
		_slashCounter->Destroy();

	if(isBossStage && !bossBar)
		bossBar = Template::Instantiate("Boss Bar", &Owner())->Get<SliceBar>();
	else if(!isBossStage && !_bambooBar)
		_bambooBar = Template::Instantiate("Bamboo Bar", &Owner())->Get<BambooBar>();
	ResetBar();
	// The bar must exist by now, because SlashCounterName looks at bossBar to choose the template.
	if(!_slashCounter && hasSlashCounter)
		_slashCounter = Template::Instantiate(SlashCounterName(), &Owner())->Get<SlashCounter>();
}

Boss &StageHud::AddBoss(const std::string &prefab)
{
	Object *panel = Template::Instantiate("Boss Panel", &Owner());
	bossPanel = panel->Get<SpriteRenderer>();
	Object *object = Template::Instantiate(prefab, panel);
	object->SetPosition(vec3(.014f, -.325f, -.1f));
	boss = object->Get<Boss>();
	return *boss;
}

void StageHud::LayOut(bool withAnimation)
{
	const float top = -Device::screenMargin().top, scale = Device::contentScaleMax();
	const bool isBossStage = bool(bossBar);
	gameBoard->LayOut();
	// The order matters: the board's layout gives the width for the bar's Init, and Init sets the
	// size that the places below are measured from.
	bar().Owner().SetPosition(vec3(0.f, (isBossStage ? 5.16f : 5.2604f) + top, 0.f));
	bar().Init(gameBoard->size().x);
	const float width = bar().size().x, left = -width * .5f;
	if(_debugLabel)
		_debugLabel->Owner().SetPosition(
			vec3(Device::orthoScreenWidth() / 2.f - .1f, _debugLabel->Owner().Position().y, 0.f));

	float ribbon = 0.f; // the one that hangs farthest to the right on any stage, with extra bamboo
	bool hasBoss = false;
	for(const LevelStageData &stage : gameController->levelData().stages)
		if(GameController::ModeOf(stage) == GameMode::Boss)
			hasBoss = true;
		else
			ribbon = std::max(
				ribbon, stage.GetTargetPercent(gameController->levelMode()) + Booster::Settings().extraBambooPercent);
	// The frame of a boss's bar is thicker, and a level keeps its bars where they are on all its stages.
	const float lowered = (hasBoss ? .05f : 0.f) + (isBossStage ? .12f : 0.f);
	_starBar->Owner().SetScale(scale);
	MoveTo(*_starBar, vec3(-left - .9f * scale, 4.83f + top - lowered, 0.f), withAnimation);
	// In the middle, or beside the ribbon, and smaller where the stars leave too little room.
	const float besideRibbon = left + width * ribbon + RIBBON_GAP, stars = -left - STAR_BAR_WIDTH * scale;
	// The marks get the room between ribbon and stars at most. With a bar of 6, a ribbon at .5 and
	// scale 1, that room runs from .05 to 1.25. Marks 2 wide shrink to 1.2, a scale of .6, and
	// their middle lies at .65.
	const float marks = std::min(stageBar->width() * scale, stars - besideRibbon);
	// A level of one stage has marks of width 0, which must not be divided by.
	stageBar->Owner().SetScale(marks > 0.f ? marks / stageBar->width() : scale);
	MoveTo(*stageBar, vec3(std::max(besideRibbon + marks * .5f, 0.f), 4.84f + top - lowered, 0.f), withAnimation);

	icons->Owner().SetPosition(vec3(-left, (isBossStage ? 4.23f : 4.34f) + top, 0.f));
	icons->Owner().SetScale(vec3(scale, scale, 1.f));
	combo->Owner().SetPosition(vec3(left + .05f, (isBossStage ? 3.96f : _slashCounter ? 3.93f : 4.56f) + top, 0.f));
	if(bossPanel) {
		const float panelWidth = bossPanel->ShownSize().x * scale;
		// A smaller panel is raised by what it lacks in scale: at .9 it stands .1 higher.
		bossPanel->Owner().SetPosition(vec3(left + panelWidth * .5f, 4.931f + top + 1.f - scale, 0.f));
		bossPanel->Owner().SetScale(vec3(scale, scale, 1.f));
		// This reads the bar's size and scale, so it has to follow the bar's Init. The boss is
		// placed last, when his panel has its final place and scale.
		bossBar->CoverLeftEnd(panelWidth);
		boss->StandInPlace();
	}
	if(_slashCounter) {
		_slashCounter->Owner().SetPosition(isBossStage ? vec3(left + 1.074f - 1.5f * (1.f - scale), 4.739f + top, .1f)
													   : vec3(left + .62f * scale, 5.04f - .48f * scale + top, .1f));
		_slashCounter->Owner().SetScale(vec3(scale, scale, 1.f));
	}
}

void StageHud::OnScreenChanged()
{
	// Between two stages, the next one will lay it out.
	const auto layOut = [this] {
		// SlideOut has cleared both bars between stages, and LayOut would have none to work with.
		if(_bambooBar || bossBar)
			LayOut(false);
	};
	layOut();
	// What was sliding to its place comes to the old one.
	Sequence(this).Wait(SLIDE_TIME).Then(layOut);
}

std::vector<Component *> StageHud::StageParts() const
{
	// Parts that the stage does not have are left out, so callers can use each pointer without a
	// check.
	std::vector<Component *> parts{_bambooBar.Get(), bossBar.Get(), bossPanel.Get(), _slashCounter.Get()};
	std::erase(parts, nullptr);
	return parts;
}

void StageHud::SlideIn()
{
	for(Component *part : StageParts()) {
		// The present place is the goal of the slide, so LayOut must have run without animation
		// before this.
		const vec3 place = part->Owner().Position();
		part->Owner().SetPosition(place + vec3(0.f, SLIDE_HEIGHT, 0.f));
		Sequence(part).To(PositionOf(part->Owner()), place, SLIDE_TIME).Ease(Ease::OutCubic);
	}
}

void StageHud::SlideOut()
{
	for(Component *part : StageParts()) {
		const vec3 place = part->Owner().Position() + vec3(0.f, SLIDE_HEIGHT, 0.f);
		Sequence(part).To(PositionOf(part->Owner()), place, SLIDE_TIME).Ease(Ease::InCubic).Then([part] {
			part->Destroy();
		});
	}
	// The parts still slide and destroy themselves at the end, through their own pointers. With
	// the references cleared now, Build can make the next stage's parts in the meantime.
	_bambooBar = nullptr;
	bossBar = nullptr;
	bossPanel = nullptr;
	boss = nullptr;
	_slashCounter = nullptr;
}

void StageHud::ResetBar()
{
	if(bossBar)
		bossBar->Reset();
	else
		_bambooBar->Reset(gameController->targetPercent());
}
