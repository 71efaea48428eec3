/*
 * Drives one tab of the map screen: its icon, lock, progress and time left, and where it stands.
 * Init gives it a level set and mode and puts it beyond the edge; MoveTo then sets its height at
 * once, and Show slides it to its resting place. That place depends on whether it is selected,
 * which in turn needs it to be unlocked, so Unlocked has to come before SetSelected.
 */
#include "map/LevelModeButton.h"

#include "core/EventManager.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/rewards/Countdown.h"
#include "map/UnlockAnimation.h"

namespace {

// How far a tab reaches into the screen.
constexpr float SELECTED_X = -.49f, UNSELECTED_X = -.38f, HIDDEN_X = .8f;
constexpr Color UNSELECTED(.72f, .72f, .76f, 1.f);

}

void LevelModeButton::Describe(Description<LevelModeButton> &d)
{
	d.Field("button", &LevelModeButton::button);
	d.Field("icon", &LevelModeButton::icon);
	d.Field("info", &LevelModeButton::info);
	d.Field("infoBg", &LevelModeButton::infoBg);
	d.Field("lockIcon", &LevelModeButton::lockIcon);
	d.Field("infoLabel", &LevelModeButton::infoLabel);
	d.Field("timerLabel", &LevelModeButton::timerLabel);
	d.Field("badge", &LevelModeButton::badge);
}

void LevelModeButton::Enabled()
{
	Listen(EventManager::OnUserChanged, [this](const std::string &, UserData *) { UpdateLevelStatus(); });
	Listen(EventManager::OnAnyOfUserLevelStatusChanged, &LevelModeButton::UpdateLevelStatus);
}

void LevelModeButton::Init(const std::string &levelSetName, LevelMode levelMode, Icon icon, Icon iconOfLocked)
{
	_levelSetName = levelSetName;
	_levelMode = levelMode;
	iconOn = std::move(icon);
	iconOff = std::move(iconOfLocked);
	button->Owner().SetName("Tab " + levelSetName + " " + std::string(NameOf(levelMode)));
	Owner().SetPosition({HIDDEN_X, 0.f, 0.f});
}

void LevelModeButton::Unlocked(bool unlocked)
{
	// While the unlocking is still to be shown, a call from elsewhere must not open the lock
	// early.
	if(willUnlock)
		return;
	_isUnlocked = unlocked;
	icon->SetSprite(unlocked ? iconOn : iconOff);
	lockIcon->Owner().SetActive(!unlocked);
	infoBg->Owner().SetActive(unlocked);
	infoLabel->Owner().SetActive(unlocked);
	UpdateLevelStatus();
}

void LevelModeButton::UpdateLevelStatus()
{
	const DataManager &data = *DataManager::Instance();
	// Level 12 of 90 reads "12/90", with the slash and the total in a colour of their own.
	infoLabel->SetText(std::to_string(data.userData().LastFinishedLevel(_levelSetName, _levelMode)) + "<#bfc3c2>/" +
					   std::to_string(data.GetTotalLevelCount(_levelSetName)) + "</color>");
}

void LevelModeButton::UnlockWithAnimation(float delay)
{
	willUnlock = true;
	PlayUnlockAnimation(*this, delay, [this] {
		// Cleared first, as Unlocked does nothing while it is set.
		willUnlock = false;
		Unlocked(true);
		SetNewBadgeVisible(true);
	});
}

void LevelModeButton::SetEndTime(int64_t endTime)
{
	// Ends an earlier countdown, which would go on writing its own end time to the label.
	StopRoutines();
	// An end time of 0 lies in the past, so a map without an end gets no timer.
	isTimerRunning = endTime > Utils::GetGMTInSeconds();
	timerLabel->Owner().SetActive(isTimerRunning);
	if(isTimerRunning)
		Run(CountDown(endTime));
}

Routine LevelModeButton::CountDown(int64_t endTime)
{
	while(true) {
		const int64_t left = endTime - Utils::GetGMTInSeconds();
		timerLabel->SetText(Countdown::Rough(left));
		if(left <= 0)
			break;
		co_await Wait::RealSeconds(.2f);
	}
	isTimerRunning = false;
	timerLabel->Owner().SetActive(false);
}

void LevelModeButton::SetSelected(bool selected)
{
	// What is locked cannot be chosen.
	isSelected = selected && _isUnlocked;
	// Follows isSelected and not the argument, so a locked tab stays dim even when asked to be
	// selected.
	const Color tint = isSelected ? Color(1.f) : UNSELECTED;
	Sequence(this)
		.To(Field(*icon, &SpriteRenderer::color), tint, .3f)
		.To(Field(*infoBg, &SpriteRenderer::color), tint, .3f)
		.Along()
		.To(Field(*infoLabel, &Label::color), tint, .3f)
		.Along();
	// The count stays on the screen.
	info->SetPosition({SELECTED_X - RestingPlace().x, 0.f, info->Position().z});
	Show(0.f);
}

void LevelModeButton::MoveTo(float newY)
{
	// Kept for RestingPlace, so that a later slide ends at this height; x is left to Show.
	y = newY;
	const vec3 at = Owner().Position();
	Owner().SetPosition({at.x, y, at.z});
}

vec3 LevelModeButton::RestingPlace() const
{
	// An unselected tab rests .11 farther right, and SetSelected shifts the info by -.11 to make
	// up for it: -.38 - .11 is again -.49.
	return {isSelected ? SELECTED_X : UNSELECTED_X, y, 0.f};
}

void LevelModeButton::Show(float delay)
{
	moving = Sequence(this).To(PositionOf(Owner()), RestingPlace(), .2f).Ease(Ease::OutSine).Delay(delay);
}

float LevelModeButton::height() const
{
	// A running timer adds .3 for its label. The controller reads this when it arranges the
	// column.
	return icon->ShownSize().y + (isTimerRunning ? .3f : 0.f);
}
