/*
 * Leads the player through a tutorial, a list of actions of which at most one is current. Init
 * picks one for the level, SetTutorial loads it and StartTutorial runs it. Each action then passes
 * through SetReady, StartCurrentAction and EndAction, until Complete records the tutorial as done.
 * Cuts, touches, used bonuses and timed waits move it on. Delayed steps share the routine name
 * NEXT, so stopping that name cancels what is pending. AllowsSlashes, AllowsSlice and OnTouchStart
 * tell the caller which input the current action lets through.
 */
#include "play/tutorial/TutorialManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/Config.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/scene/Template.h"
#include "play/GameController.h"
#include "play/powerups/PowerUpThrow.h"
#include "services/AnalyticsManager.h"

namespace {

// Seconds between a cut and the next step: the piece falls, the bar shrinks.
constexpr float TIME_TO_WATCH = .9f;
// Who cuts elsewhere so often wants to cut there.
constexpr int MOST_REFUSALS = 2;
// Real seconds until a thrown bonus hangs still, and the look of the mask around it.
constexpr float TIME_TO_HANG = 1.25f, BONUS_HOLE = 1.75f, BONUS_DARKNESS = .25f;
// In front of popups, which otherwise cover hand and mask.
constexpr float OVER_POPUPS = -4.f;
// How far from the middle of a hole the finger's tip is, as a share of the hole's size.
constexpr float TIP = .4f;

// The name of the routine that leads to the next step.
constexpr const char *NEXT = "next";

// The tolerance spans a square, not a circle: with 1, a point that is off by .9 on both axes is
// still near.
bool IsNear(vec2 a, vec2 b, float tolerance)
{
	const vec2 way = glm::abs(a - b);
	return std::max(way.x, way.y) <= tolerance;
}

TutorialAsset *ShowAsset(const std::string &name)
{
	Object *object = name.empty() ? nullptr : Template::Instantiate("Tutorial/" + name);
	return object ? object->Get<TutorialAsset>() : nullptr;
}

void HideAsset(Ref<TutorialAsset> &asset)
{
	if(asset)
		asset->Hide();
	asset = nullptr;
}

}

void TutorialManager::Enabled()
{
	Listen(EventManager::OnGameReset, [this] {
		if(isRunning)
			Log("Reset");
		Clear();
	});
	Listen(EventManager::OnShapeSliced, [this](float) {
		// Which cut it was is not checked here. A cut at another kind of step, or in the pause
		// that GoOn leaves between two steps, completes the whole tutorial.
		if(IsAt(TutorialActionType::Slash))
			GoOn();
		else if(isRunning)
			Complete();
	});
	Listen(EventManager::OnScreenChanged, &TutorialManager::OnScreenChanged);
	// What it would show next is about a board that is gone.
	Listen(EventManager::OnStageCompleted, [this](auto &&...) {
		if(isRunning)
			Complete();
	});
	Listen(EventManager::OnBonusThrowed, [this](Bonus *bonus) {
		// Only the first fitting bonus of an action is watched; EndAction makes room for another.
		if(!IsAbout(bonus->type()) || _watchingBonus)
			return;
		_watchingBonus = bonus;
		Run(
			[this]() -> Routine {
				co_await Wait::RealSeconds(TIME_TO_HANG);
				ShowPointers();
			},
			NEXT);
	});
	Listen(EventManager::OnBonusUsed, [this](auto &&...) {
		if(IsAt(TutorialActionType::Bonus))
			CurrentActionCompleted(true);
	});
}

void TutorialManager::OnScreenChanged()
{
	// Without a hand there is nothing to move, so a bonus mask stays where it is.
	if(!hand || !_currentAction)
		return;
	// Whoever places it does so anew.
	EventManager::TutorialActionReady(_currentAction.get());
	HidePointers();
	ShowPointers();
}

void TutorialManager::Disabled()
{
	if(isRunning)
		Log("Quit");
}

void TutorialManager::Init(GameController &controller)
{
	gameController = &controller;
	const DataManager &data = *DataManager::Instance();
	const TutorialData *tutorial = FindForLevel();
	if(!tutorial)
		return;
	const bool isForNinjaAlone = tutorial->forNinjaMode() && !tutorial->forCasualMode();
	// In Ninja Plus, a level of that number has other boards, so only what is about slashes fits.
	if(controller.isNinjaPlusMode() && !isForNinjaAlone)
		return;
	// Being shown again is limited to the casual level mode and to tutorials for Ninja alone.
	// Otherwise the player's record of completed tutorials decides.
	const bool isShownAgain =
		tutorial->alwaysShow() && (controller.levelMode() == LevelMode::Casual || isForNinjaAlone);
	// SetTutorial clears this flag, so it is set from the result afterwards. It makes Clear keep
	// the tutorial when the game is reset.
	if(isShownAgain || !data.userData().IsTutorialCompleted(tutorial->name()))
		isTutorialStartAtBeginingOfLevel = SetTutorial(tutorial->name());
}

const TutorialData *TutorialManager::FindForLevel() const
{
	const auto &all = *DataManager::Instance()->tutorialsData();
	const auto found = std::ranges::find_if(all, [this](const TutorialData &tutorial) {
		return tutorial.level() == gameController->level() &&
			   tutorial.levelSetName() == gameController->levelSetName() && IsForMode(tutorial);
	});
	return found == all.end() ? nullptr : &*found;
}

const TutorialData *TutorialManager::Find(const std::string &name) const
{
	const auto &all = *DataManager::Instance()->tutorialsData();
	const auto found = std::ranges::find(all, name, &TutorialData::name);
	return found == all.end() ? nullptr : &*found;
}

bool TutorialManager::IsForMode(const TutorialData &tutorial) const
{
	return gameController->levelMode() == LevelMode::Ninja ? tutorial.forNinjaMode() : tutorial.forCasualMode();
}

bool TutorialManager::TutorialSuitableForThisLevel(const std::string &name) const
{
	const TutorialData *tutorial = Find(name);
	// A level of 0 or less and an empty set name fit everywhere, whereas FindForLevel wants both
	// to match exactly.
	return tutorial && (tutorial->level() <= 0 || tutorial->level() == gameController->level()) &&
		   (tutorial->levelSetName().empty() || tutorial->levelSetName() == gameController->levelSetName()) &&
		   IsForMode(*tutorial);
}

bool TutorialManager::CanTeach(const std::string &name) const
{
	return !hasActiveTutorial() && !DataManager::Instance()->userData().IsTutorialCompleted(name) &&
		   TutorialSuitableForThisLevel(name);
}

bool TutorialManager::IsAbout(BonusType type) const
{
	if(!IsAt(TutorialActionType::Bonus))
		return false;
	// The cast relies on the check of the type above. An action whose bonus is None accepts every
	// bonus.
	const BonusType wanted = static_cast<const TutorialBonusAction &>(*_currentAction).bonusType();
	return wanted == BonusType::None || wanted == type;
}

bool TutorialManager::CanBeDone(const TutorialAction &action) const
{
	const auto *booster = dynamic_cast<const TutorialBoosterAction *>(&action);
	// An action for a booster needs a button of its type on the board; other actions can always be
	// done.
	return !booster || std::ranges::any_of(gameController->gameBoard().boosterButtons(),
						   [booster](const auto &button) { return button->boosterType() == booster->boosterType(); });
}

bool TutorialManager::SetTutorial(const std::string &name)
{
	const TutorialData *tutorial = Find(name);
	// Asking for the current tutorial again is refused, so it does not start over. One action that
	// cannot be done rules out the whole tutorial, before anything of the old one is touched.
	if(!tutorial || tutorial->actions().empty() || name == _currentTutorialName ||
		!std::ranges::all_of(tutorial->actions(), [this](const auto &action) { return CanBeDone(*action); }))
		return false;
	// Only one at a time; the old one can come another day.
	isTutorialStartAtBeginingOfLevel = false;
	Clear();
	_currentTutorialName = name;
	_assetName = tutorial->assetName();
	_actions = tutorial->actions();
	return true;
}

bool TutorialManager::StartTutorial()
{
	if(!hasActiveTutorial() || isRunning)
		return false;
	isRunning = true;
	_tutorialAsset = ShowAsset(_assetName);
	EventManager::TutorialStart(_currentTutorialName);
	// Ready and started are two states: OnReady comes first, and CurrentActionCompleted(false)
	// leaves the next action ready without starting it.
	SetReady(0);
	StartCurrentAction();
	Log("Start");
	return true;
}

void TutorialManager::SetReady(size_t index)
{
	_actionIndex = index;
	refusedSlices = 0;
	_currentAction = _actions[index];
	_currentAction->OnReady();
}

void TutorialManager::StartCurrentAction()
{
	// A second call for an action that is already playing would put up another hand and mask.
	if(!_currentAction || _currentAction->isPlaying())
		return;
	ShowPointers();
	if(IsAt(TutorialActionType::Wait))
		Run(
			[this, seconds = static_cast<const TutorialWaitAction &>(*_currentAction).duration()]() -> Routine {
				co_await Wait::Seconds(seconds);
				CurrentActionCompleted(true);
			},
			NEXT);
	_actionAsset = ShowAsset(_currentAction->assetName());
	LogAction("Start");
	_currentAction->OnStart();
}

void TutorialManager::ShowPointers()
{
	// Each cast below rests on the type that its case has just matched.
	switch(_currentAction->type()) {
	case TutorialActionType::Slash: {
		const auto &slash = static_cast<const TutorialSlashAction &>(*_currentAction);
		const float z = gameController->boundaryShape().FrontZ();
		ShowHand("Tutorial/Slashing Hand").StartSlashAnimation(vec3(slash.point1(), z), vec3(slash.point2(), z));
		break;
	}
	case TutorialActionType::Point: {
		const auto &point = static_cast<const TutorialPointAction &>(*_currentAction);
		PointAt(point.point(), point.circleSize(), .65f, point.angle());
		// Only after PointAt, which creates the hand that gets the arrow.
		if(point.useArrowSprite())
			hand->UseArrowSprite();
		break;
	}
	case TutorialActionType::Booster: {
		const auto &booster = static_cast<const TutorialBoosterAction &>(*_currentAction);
		PointAt(booster.point(), booster.circleSize(), .5f, 180.f);
		break;
	}
	case TutorialActionType::Touch: {
		const auto &touch = static_cast<const TutorialTouchAction &>(*_currentAction);
		PointAt(touch.point(), touch.circleSize(), .5f, touch.angle());
		break;
	}
	case TutorialActionType::Bonus:
		// A hand of its own flies with it.
		if(_watchingBonus)
			ShowMask(PowerUpThrow::ToOverlay(_watchingBonus->Owner().WorldPosition()), BONUS_HOLE, BONUS_DARKNESS);
		break;
	default:
		break;
	}
}

float TutorialManager::Depth() const
{
	return _currentAction->sortingLayerName == Config::sortingLayerNameGUI ? OVER_POPUPS : 0.f;
}

void TutorialManager::ShowMask(vec2 place, float holeSize, float darkness)
{
	// Without a mask the hand still comes, since PointAt calls ShowHand in any case.
	Object *object = _currentAction->isMaskEnabled ? Template::Instantiate("Tutorial/Mask") : nullptr;
	if(!object)
		return;
	object->SetPosition(object->Position() + vec3(0.f, 0.f, Depth()));
	mask = object->Get<TutorialMask>();
	mask->Show(place, holeSize, darkness);
}

void TutorialManager::PointAt(vec2 place, float holeSize, float darkness, float angle)
{
	ShowMask(place, holeSize, darkness);
	// Angle 0 points up, which is 90 degrees for cosine and sine. For a hole of size 2 the tip
	// then lies .8 below the middle; at 180 it lies .8 above, pointing down.
	const float up = glm::radians(angle + 90.f);
	const vec2 tip = place - vec2(std::cos(up), std::sin(up)) * TIP * holeSize;
	TutorialHand &pointing = ShowHand("Tutorial/Hand");
	pointing.StartPointAnimation(vec3(tip, pointing.Owner().WorldPosition().z + Depth()), angle);
}

TutorialHand &TutorialManager::ShowHand(const std::string &prefab)
{
	hand = Template::Instantiate(prefab)->Get<TutorialHand>();
	return *hand;
}

void TutorialManager::HidePointers()
{
	if(hand)
		hand->Leave();
	if(mask)
		mask->Hide();
	// The hand is still playing its farewell; dropping the reference now lets ShowPointers put up
	// a new one meanwhile.
	hand = nullptr;
	mask = nullptr;
}

// Needs a current action, which LogAction reads for its type, so the log comes before the
// exchange. The action is no longer current when its OnStop runs.
void TutorialManager::EndAction()
{
	StopRoutine(NEXT);
	HidePointers();
	_watchingBonus = nullptr;
	HideAsset(_actionAsset);
	LogAction("Complete");
	std::exchange(_currentAction, nullptr)->OnStop();
}

void TutorialManager::CurrentActionCompleted(bool autoStartNextAction)
{
	// An action that is merely ready cannot be completed, nor can one that has already ended.
	if(!_currentAction || !_currentAction->isPlaying())
		return;
	EndAction();
	if(_actionIndex + 1 == _actions.size())
		return Complete();
	SetReady(_actionIndex + 1);
	if(autoStartNextAction)
		StartCurrentAction();
}

void TutorialManager::UserTouched(const std::string &actionName)
{
	if(IsAt(TutorialActionType::Touch) && _currentAction->name() == actionName)
		CurrentActionCompleted(true);
}

// Unlike CurrentActionCompleted, it praises the player and pauses before the next step. In the
// meantime there is no current action, so AllowsSlashes lets every slash through.
void TutorialManager::GoOn()
{
	EndAction();
	if(_actionIndex + 1 == _actions.size())
		return Complete();
	Template::Instantiate("Tutorial/Praise");
	gameController->soundManager().Play("Star 1");
	Run(
		[this]() -> Routine {
			co_await Wait::Seconds(TIME_TO_WATCH);
			// The next step does not begin in the middle of a stroke that is still being drawn.
			co_await Wait::Until([this] { return !gameController->isFingerOnBoard(); });
			SetReady(_actionIndex + 1);
			StartCurrentAction();
		},
		NEXT);
}

void TutorialManager::Complete()
{
	StopRoutine(NEXT);
	// After the last step the action has already ended; when the tutorial is cut short it ends
	// here.
	if(_currentAction)
		EndAction();
	Log("Complete");
	isRunning = false;
	EventManager::TutorialComplete(_currentTutorialName);
	DataManager::Instance()->userData().TutorialCompleted(_currentTutorialName, true);
	HideAsset(_tutorialAsset);
	// Cleared last, because the log, the event and the player's record all need the name.
	_currentTutorialName.clear();
	_actions.clear();
}

// Puts everything away without OnStop and without recording the tutorial as completed.
void TutorialManager::Clear()
{
	StopRoutine(NEXT);
	HidePointers();
	HideAsset(_actionAsset);
	HideAsset(_tutorialAsset);
	isRunning = false;
	_currentAction = nullptr;
	// A tutorial chosen by Init keeps its name and actions, so that StartTutorial can run it again
	// after a reset.
	if(!isTutorialStartAtBeginingOfLevel) {
		_currentTutorialName.clear();
		_actions.clear();
	}
}

bool TutorialManager::AllowsSlashes() const
{
	return !_currentAction || _currentAction->type() == TutorialActionType::Slash;
}

bool TutorialManager::AllowsSlice(vec2 from, vec2 to)
{
	if(!IsAt(TutorialActionType::Slash))
		return AllowsSlashes();
	const auto &slash = static_cast<const TutorialSlashAction &>(*_currentAction);
	// Both ends must be near, and the cut may go either way.
	const auto is = [&slash](vec2 a, vec2 b) {
		return IsNear(a, slash.point1(), slash.tolerance()) && IsNear(b, slash.point2(), slash.tolerance());
	};
	// Fitting cuts are not counted, as the chain stops before the increment. The first two others
	// are refused and the third passes; SetReady starts the count anew.
	return is(from, to) || is(to, from) || ++refusedSlices > MOST_REFUSALS;
}

bool TutorialManager::OnTouchStart()
{
	// Noted before the action is completed, since another one may be current afterwards. A touch
	// that ends a Wait returns false, one that ends a Point returns true.
	const bool isBoardHidden = IsAt(TutorialActionType::Wait);
	if(isBoardHidden || IsAt(TutorialActionType::Point))
		CurrentActionCompleted(true);
	return !isBoardHidden;
}

bool TutorialManager::IsAt(TutorialActionType type) const
{
	return _currentAction && _currentAction->type() == type;
}

void TutorialManager::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("Tutorial:" + _currentTutorialName + ":" + event);
}

void TutorialManager::LogAction(const std::string &event) const
{
	// Counted from 1, so the action at index 0 is logged as Action_1.
	Log("Action_" + std::to_string(_actionIndex + 1) + "_" + std::string(NameOf(_currentAction->type())) + ":" + event);
}
