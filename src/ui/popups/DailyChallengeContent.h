#pragma once

#include "data/rewards/DailyChallengeManager.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/DailyChallengeParts.h"
#include "ui/popups/DailyChallengeRewardIcon.h"

// What the popup's one button does.
NAMED_ENUM(DailyChallengeAction, Play, Retry, Close, Collect)

// The daily challenge: three levels to win in a row, and what they earn. It opens from the map and again after each
// level, shows how that ended, and leads on to the next one.
class DailyChallengeContent : public PopupContent {
public:
	static void Describe(Description<DailyChallengeContent> &d);

	void Init(LevelMode levelMode);

	void OnEnterScreen() override;

protected:
	void Enabled() override;
	void ApplicationPaused(bool paused) override;
	void Destroyed() override;

private:
	using Action = DailyChallengeAction;

	void ShowChallenge();
	void ShowParts();
	void ShowRewards();
	void SetButton(Action action, bool enabled = true);
	Routine ShowPartCompleted();
	Routine ShowPartFailed();
	Routine Collect();
	// Take the life that a lost level costs, before anything can get in between.
	void Settle();

	void On_ButtonUp(Button *button);
	void LoadPart();
	void Retry();
	std::string LevelIdOf(int part) const;
	bool IsLastPart() const { return part == DailyChallengeManager::totalPart - 1; }

	DailyChallengeManager *dcManager = nullptr;
	LevelMode levelMode = LevelMode::Casual;
	ShownChallenge challenge;
	// The part that the player comes from, or the first.
	int part = 0;
	Action action = Action::Play;
	bool owesLife = false;

	Ref<DailyChallengeParts> parts;
	Ref<Label> labelDesc;
	Ref<Object> rewardIconContainer, rewardFailCross;
	std::vector<Ref<DailyChallengeRewardIcon>> rewardIcons;
	Ref<StandardButton> button;
};
