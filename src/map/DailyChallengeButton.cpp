/*
 * Shows how the daily challenge stands in one mode and keeps that up to date. UpdateButtonStatus
 * asks the manager, picks a row of looks and starts Watch where there is time to count; Watch
 * refreshes the label and calls UpdateButtonStatus again when the time is over.
 */
#include "map/DailyChallengeButton.h"

#include "core/EventManager.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/rewards/Countdown.h"
#include "map/UnlockAnimation.h"

namespace {

constexpr const char *WATCH = "watch";

// The rows below are found by the number of the status, so their order has to follow the enum.
struct Look {
	const char *icon;
	bool isLit, glows, counts;
};
// By DCStatus.
constexpr Look LOOKS[] = {
	{"", false, false, false},
	{"Challenge Play", true, true, true},
	{"Challenge Check", false, true, true},
	{"Challenge Lock", false, false, false},
	{"", true, false, true}, // to learn when they are there
	{"", false, false, false},
};

DailyChallengeManager &Manager()
{
	return DataManager::Instance()->dailyChallengeManager();
}

}

void DailyChallengeButton::Describe(Description<DailyChallengeButton> &d)
{
	d.Field("button", &DailyChallengeButton::button);
	d.Field("rendererImage", &DailyChallengeButton::rendererImage);
	d.Field("rendererIcon", &DailyChallengeButton::rendererIcon);
	d.Field("title", &DailyChallengeButton::title);
	d.Field("labelTimer", &DailyChallengeButton::labelTimer);
	d.Field("badge", &DailyChallengeButton::badge);
	d.Field("glow", &DailyChallengeButton::glow);
}

DCStatus DailyChallengeButton::UpdateButtonStatus(LevelMode mode)
{
	levelMode = mode;
	_status = Manager().GetStatus(mode);
	// Only the look is held back as locked; the status kept and returned is the real one.
	const Look &look = LOOKS[int(willUnlock ? DCStatus::Locked : _status)];
	rendererIcon->SetSprite(look.icon);
	rendererImage->SetSprite(!look.isLit                ? "Challenge Button Off"
							 : mode == LevelMode::Ninja ? "Challenge Button Ninja"
														: "Challenge Button");
	glow->SetActive(look.glows);
	badge->ShowAsNew(!willUnlock && _status == DCStatus::Active && !Manager().HasCurrentDailyChallengePlayed(mode));
	title->Init(mode);
	// The earlier Watch has to end first, or two of them would write to the label.
	StopRoutine(WATCH);
	labelTimer->Owner().SetActive(look.counts);
	if(look.counts)
		Run(Watch(), WATCH);
	return _status;
}

Routine DailyChallengeButton::Watch()
{
	// The label is hidden once the time with the gap is up, while the loop goes on until the
	// challenge itself expires.
	while(Utils::GetGMTInSeconds() <= Manager().currentDCExpireTimeInSeconds()) {
		const int64_t left = Manager().currentDCExpireTimeWithGapInSeconds() - Utils::GetGMTInSeconds();
		labelTimer->SetText(Countdown::Rough(left));
		labelTimer->Owner().SetActive(left > 0);
		co_await Wait::RealSeconds(.2f);
	}
	UpdateButtonStatus(levelMode);
}

void DailyChallengeButton::UnlockWithAnimation(float delay)
{
	PlayUnlockAnimation(*this, delay, [this] {
		// Cleared before the update, which would otherwise show the locked look again.
		willUnlock = false;
		UpdateButtonStatus(levelMode);
	});
}

vec2 DailyChallengeButton::GetSize() const
{
	return vec2(1.26f, 1.46f) * vec2(Owner().Scale());
}
