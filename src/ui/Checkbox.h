#pragma once

#include "engine/render/SpriteRenderer.h"
#include "ui/Button.h"

// A box that each press ticks or clears.
class Checkbox : public Button {
public:
	static void Describe(Description<Checkbox> &d);

	bool isChecked() const { return _isChecked; }
	void SetChecked(bool checked);

protected:
	void Created() override;
	void OnButtonUp(bool byTouch) override;

private:
	bool _isChecked = false;
	Ref<SpriteRenderer> checkIconRenderer;
};
