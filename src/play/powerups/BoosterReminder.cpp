/*
 * Turns the session's level advice into a single pointer at a booster button. The first stage of a
 * level loads which booster to remind of and how many failures must come first. Each failed stage
 * lowers that number, and each stage start checks whether the pointer is due. When it is, a hand
 * and a darkening mask appear over the button until Hide removes them.
 */
#include "play/powerups/BoosterReminder.h"

#include <algorithm>

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/platform/Input.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"
#include "online/SessionManager.h"
#include "play/GameBoard.h"

namespace {

constexpr float HOLE_SIZE = 1.4f, DARKNESS = .5f, SECONDS = 2.f;
// From the button to the finger's tip.
constexpr float DISTANCE = .7f;

}

void BoosterReminder::Enabled()
{
	Listen(EventManager::OnStageReady, [this](auto &, LevelMode, int, int stage) { OnStageReady(stage); });
	Listen(EventManager::OnStageStart, [this](auto &&...) { OnStageStart(); });
	Listen(EventManager::OnStageFailed, [this](auto &&...) { --damageToRemindBooster; });
	Listen(EventManager::OnTutorialStart, [this](auto &&...) { Hide(); });
	Listen(Input::TouchStarted, [this](const Touch &) { Hide(); });
}

void BoosterReminder::OnStageReady(int stage)
{
	// Stages count from 0. Loading the advice again on a later stage would undo the countdown and
	// could show the hand twice in a level.
	if(stage > 0)
		return;
	const LevelStartParameters &advice = SessionManager::Instance()->GetLevelAdjustments();
	// A name that is no booster becomes None, which keeps the reminder silent.
	boosterToRemind = ParseEnum<BoosterType>(advice.powerUpToRemind).value_or(BoosterType::None);
	damageToRemindBooster = advice.damageToRemindPowerUp;
}

void BoosterReminder::OnStageStart()
{
	const GameBoard &board = *Owner().Get<GameBoard>();
	// With a damage of 2, the stage that starts after two failures passes this test. A refusal
	// here leaves the booster set, so the next stage start tries again.
	if(boosterToRemind == BoosterType::None || damageToRemindBooster > 0 ||
		!DataManager::Instance()->userData().IsBoosterUnlocked(boosterToRemind) ||
		std::ranges::none_of(
			board.boosterButtons(), [this](const auto &button) { return button->boosterType() == boosterToRemind; }))
		return;
	// Taking the booster out here is what limits the pointer to one showing.
	const vec3 place = board.GetBoosterPosition(std::exchange(boosterToRemind, BoosterType::None));
	hand = Template::Instantiate("Tutorial/Hand")->Get<TutorialHand>();
	hand->StartPointAnimation({place.x, place.y + DISTANCE, hand->Owner().Position().z}, 180.f);
	mask = Template::Instantiate("Tutorial/Mask")->Get<TutorialMask>();
	mask->Show(place, HOLE_SIZE, DARKNESS);
	Sequence(this).Wait(SECONDS).Then([this] { Hide(); }).GameTime();
}

void BoosterReminder::Hide()
{
	// Touches and lessons call this at any time, so often there is nothing to hide.
	if(hand)
		hand->Leave();
	if(mask)
		mask->Hide();
	hand = nullptr;
	mask = nullptr;
}
