#pragma once

#include "core/GameTypes.h"
#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"
#include "ui/Button.h"
#include "ui/TextBadge.h"

// A tab at the right edge of the map screen that leads to another map: the main levels in one of the modes, or a
// special event. It tells how far the player has come there.
class LevelModeButton : public Component {
public:
	static void Describe(Description<LevelModeButton> &d);

	using Icon = std::shared_ptr<const Sprite>;
	void Init(const std::string &levelSetName, LevelMode levelMode, Icon icon, Icon iconOfLocked);
	const std::string &levelSetName() const { return _levelSetName; }
	LevelMode levelMode() const { return _levelMode; }

	bool isUnlocked() const { return _isUnlocked; }
	void Unlocked(bool unlocked);
	// The lock opens before the player's eyes, after so many seconds, and not before.
	void UnlockWithAnimation(float delay);

	// GMT seconds until which the map is there; 0 for ever.
	void SetEndTime(int64_t endTime);
	void SetNewBadgeVisible(bool visible) { badge->ShowAsNew(visible); }
	void SetSelected(bool selected);
	void SetActive(bool active) { button->SetActive(active); }

	// Slide in from the edge to a height in the column, or out. The delay is in seconds.
	void MoveTo(float y);
	void Show(float delay);
	float height() const;

protected:
	void Enabled() override;

private:
	void UpdateLevelStatus();
	Routine CountDown(int64_t endTime);
	vec3 RestingPlace() const;

	std::string _levelSetName;
	LevelMode _levelMode = LevelMode::Casual;
	Icon iconOn, iconOff;
	bool _isUnlocked = true;
	bool willUnlock = false;
	bool isSelected = false;
	bool isTimerRunning = false;
	float y = 0.f;

	Ref<Button> button;
	Ref<Object> info;
	Ref<SpriteRenderer> icon, infoBg, lockIcon;
	Ref<Label> infoLabel, timerLabel;
	Ref<TextBadge> badge;
	Sequence moving;
};
