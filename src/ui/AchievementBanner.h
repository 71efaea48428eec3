#pragma once

#include "engine/scene/Sequence.h"
#include "ui/popups/AchievementRow.h"

// Comes down from the upper edge of the screen to tell of a new achievement, and leaves again. Several wait for each
// other, and all wait until the player has left the level, whose bars and result are up there.
class AchievementBanner : public Component {
public:
	static void Describe(Description<AchievementBanner> &d);

	static void Show(Achievement achievement);

protected:
	void Created() override;
	void Update() override;

private:
	void Fly();

	Ref<AchievementRow> row;
};
