/*
 * Keeps whether the power is active and runs its banner: the caption first, then the main text,
 * which pulses until the power is stopped.
 */
#include "ninjaplus/StreakPowerController.h"

#include "engine/scene/Describe.h"

void StreakPowerController::Describe(Description<StreakPowerController> &d)
{
	d.Field("banner", &StreakPowerController::banner);
	d.Field("mainLabel", &StreakPowerController::mainLabel);
	d.Field("streakPowerLabel", &StreakPowerController::streakPowerLabel);
}

void StreakPowerController::StartStreakPower(float delay)
{
	isActive = true;
	waiting = Sequence(this).Wait(delay).Then([this] { ShowBanner(); });
}

void StreakPowerController::StopStreakPower()
{
	isActive = false;
	// Both must end: waiting could still open the banner later, and showing may hold the endless
	// pulse.
	waiting.Stop();
	showing.Stop();
	banner->SetActive(false);
}

void StreakPowerController::ShowBanner()
{
	Object &caption = streakPowerLabel->Owner(), &main = mainLabel->Owner();
	banner->SetActive(true);
	caption.SetActive(true);
	caption.SetScale({0.f, 0.f, 1.f});
	main.SetActive(false);
	showing =
		Sequence(this).To(ScaleOf(caption), vec3(1.f), .4f).Ease(Ease::OutBack).Wait(.3f).Then([this, &caption, &main] {
			caption.SetActive(false);
			main.SetActive(true);
			main.SetScale({.9f, .9f, 1.f});
			// Takes the place of the sequence whose last step this is, so that StopStreakPower
			// reaches the pulse.
			showing = Sequence(this)
						  .To(ScaleOf(main), vec3(1.f), 1.f)
						  .Ease(Ease::InOutQuad)
						  .Loop(-1, Sequence::Repeat::BackAndForth);
		});
}
