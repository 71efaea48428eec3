#pragma once

#include "ui/popups/ExtraSlashBuyContent.h"

// Offers more slashes to a ninja who has none left. If giving up would end a streak, it says so before it lets him.
class ExtraSlashBuyContentNP : public ExtraSlashBuyContent {
public:
	static void Describe(Description<ExtraSlashBuyContentNP> &d);

	void Dismissed() override;

protected:
	Declining HowToDecline() const override { return {ForcePurchaseType::SkipButton, .5f}; }

private:
	Ref<Object> mainGroup, youWillLoseStreakPowerGroup;
	Ref<Label> streakPowerLabel;
	bool isWarned = false;
};
