#pragma once

#include "core/GameTypes.h"
#include "engine/scene/Sequence.h"
#include "ui/StandardButton.h"

// The panel that slides over the bar below the board while the player chooses a target. The game goes on meanwhile.
class BoosterConfirmPopup : public Component {
public:
	static void Describe(Description<BoosterConfirmPopup> &d);

	// Fit it to a bar of that width.
	void SetWidth(float width);
	void Show(bool canCancel);
	// Where the OK button is, or will be.
	vec2 OkPosition() const;
	void Hide();
	// Whether its buttons take touches.
	void SetInputEnabled(bool enabled);
	// A tap now is the second one of a double one, and not meant for what the panel has just uncovered.
	bool wasJustPressed() const;

	std::function<void()> onOk, onCancel;

protected:
	void Created() override;

private:
	void On_ButtonUp(Button *button);
	float Height() const;
	void SlideTo(float height, float seconds, float (*ease)(float));

	Ref<SpriteRenderer> bg, icon;
	Ref<StandardButton> buttonOk, buttonCancel;
	bool _isVisible = false;
	Sequence rest;
	double pressTime = -1.; // real seconds
};
