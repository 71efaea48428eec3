/*
 * Puts one warning between the player's refusal and the loss of his streak. The first dismissal
 * swaps the offer for a group that names the streak, and the next one goes on to the base class.
 */
#include "ninjaplus/ExtraSlashBuyContentNP.h"

#include "core/Localization.h"
#include "ninjaplus/UserDataNP.h"

void ExtraSlashBuyContentNP::Describe(Description<ExtraSlashBuyContentNP> &d)
{
	d.Base<ExtraSlashBuyContent>();
	d.Field("mainGroup", &ExtraSlashBuyContentNP::mainGroup);
	d.Field("youWillLoseStreakPowerGroup", &ExtraSlashBuyContentNP::youWillLoseStreakPowerGroup);
	d.Field("streakPowerLabel", &ExtraSlashBuyContentNP::streakPowerLabel);
}

void ExtraSlashBuyContentNP::Dismissed()
{
	const int streak = UserDataNP::GetCurrentStreak();
	// Nothing to warn of, already warned, or a purchase under way: the base class decides.
	if(streak <= 0 || isWarned || isPurchasing())
		return ExtraSlashBuyContent::Dismissed();
	isWarned = true;
	mainGroup->SetActive(false);
	Object &warning = *youWillLoseStreakPowerGroup;
	warning.SetActive(true);
	warning.SetScale({0.f, 0.f, 1.f});
	Sequence(this).To(ScaleOf(warning), vec3(1.f), .55f).Ease(Ease::OutBack);
	streakPowerLabel->SetText(Localization::Get("NINJA_PLUS/LOSE_STREAK", streak));
}
