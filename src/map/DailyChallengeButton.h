#pragma once

#include "data/rewards/DailyChallengeManager.h"
#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"
#include "ui/Button.h"
#include "ui/TextBadge.h"
#include "ui/popups/DailyChallengeImage.h"

// The calendar sheet on the map screen that leads to the daily challenge. It tells how the player stands with it, and
// how long it can still be begun today.
class DailyChallengeButton : public Component {
public:
	static void Describe(Description<DailyChallengeButton> &d);

	// Show how it is in that mode.
	DCStatus UpdateButtonStatus(LevelMode levelMode);
	DCStatus status() const { return _status; }
	// It looks locked until its unlocking is shown.
	void SetAsWillUnlock() { willUnlock = true; }
	void UnlockWithAnimation(float delay);

	void SetActive(bool active) { button->SetActive(active); }
	vec2 GetSize() const;

private:
	// Count down to the last moment for a new attempt, and look again when the day is over.
	Routine Watch();

	LevelMode levelMode = LevelMode::Casual;
	DCStatus _status = DCStatus::NotReady;
	bool willUnlock = false;

	Ref<Button> button;
	Ref<SpriteRenderer> rendererImage, rendererIcon;
	Ref<DailyChallengeImage> title;
	Ref<Label> labelTimer;
	Ref<TextBadge> badge;
	Ref<Object> glow;
};
