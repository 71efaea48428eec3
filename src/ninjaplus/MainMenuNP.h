#pragma once

#include "ninjaplus/LeaderboardDataNP.h"
#include "ninjaplus/QuestDataManagerNP.h"
#include "ninjaplus/RewardAnimationLayer.h"
#include "ui/StandardButton.h"
#include "ui/TextBadge.h"

// The home of the ninjas, above the roofs of a town at night: the next level, the player's trophies, his missions and
// his rivals.
class MainMenuNP : public Component {
public:
	static void Describe(Description<MainMenuNP> &d);

	QuestDataManagerNP &questDataManager() { return _questDataManager; }
	TrophyGroup &trophyGroup() const { return *_trophyGroup; }
	// Show that there are rewards to collect, and how many.
	void UpdateCollectableQuestsBadge();

protected:
	void Created() override;
	void Enabled() override;
	void FirstFrame() override;
	void Update() override;

private:
	// Put everything where it belongs on a screen of this shape.
	void Layout();
	Routine ShowTrophiesWon();

	void On_ButtonUp(Button *button);
	void PlayButtonPressed();
	void QuestsButtonPressed();
	void LeaderboardButtonPressed();
	void GoHome();

	QuestDataManagerNP _questDataManager;
	LeaderboardDataNP leaderboardData;

	Ref<StandardButton> playButton;
	Ref<Button> questsButton, leaderboardButton, homeButton;
	Ref<TextBadge> collectButtonWarning;
	Ref<TrophyGroup> _trophyGroup;
	Ref<RewardAnimationLayer> rewardAnimationLayer;
	Ref<Object> roof, title;
	vec2 screen{0.f}; // for which it is laid out, in units
};
