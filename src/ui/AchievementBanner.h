#pragma once

#include "engine/scene/Sequence.h"
#include "ui/popups/AchievementRow.h"

// Comes down from the upper edge of the screen to tell of a new achievement, and leaves again. Several wait for each
// other, and scenes may change meanwhile.
class AchievementBanner : public Component {
public:
	static void Describe(Description<AchievementBanner> &d);

	static void Show(Achievement achievement);

private:
	void Fly(double delay);

	Ref<AchievementRow> row;
};
