#pragma once

#include "engine/render/Label.h"

// Counts the time down that is left for an offer. It hides when that is over.
class OfferCountdown : public Component {
public:
	static void Describe(Description<OfferCountdown> &d);

	// GMT seconds.
	void StartTimer(int64_t endTime);

	// Days when there are two or more, else hours or minutes down to the second.
	static std::string GetText(int64_t secondsLeft);

protected:
	void Update() override;

private:
	int64_t endTime = 0;
	Ref<Label> label;
};
