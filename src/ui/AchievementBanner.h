#pragma once

#include "engine/scene/Sequence.h"
#include "ui/popups/AchievementRow.h"

// Comes down from the upper edge of the screen to tell of a new achievement, and leaves again. Several wait for each
// other, and all wait until the player looks at the free map: elsewhere, bars and titles are up there. Whatever
// comes in between sends the banner away, to come again later.
class AchievementBanner : public Component {
public:
	static void Describe(Description<AchievementBanner> &d);

	static void Show(Achievement achievement);

protected:
	void Created() override;
	void Update() override;

private:
	void Fly();
	void Leave();

	Ref<AchievementRow> row;
	Sequence flight;
	bool isRead = false;
};
