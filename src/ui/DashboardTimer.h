/*
 * Keeps visibility and darkness as separate states of one countdown label, so that either can
 * change without the other.
 */
#pragma once

#include "engine/scene/Sequence.h"
#include "ui/FlexableLabel.h"

// The countdown to the next life, under the dashboard's lives.
class DashboardTimer : public Component {
public:
	static void Describe(Description<DashboardTimer> &d);

	void Show(bool withAnimation) { SetVisible(true, withAnimation); }
	void Hide(bool withAnimation) { SetVisible(false, withAnimation); }
	void SetDarkness(float value);

protected:
	void Update() override;

private:
	void SetVisible(bool visible, bool withAnimation);
	void UpdateColors();

	Ref<FlexableLabel> flexLabel;
	// True from the start, so the Hide in Dashboard::Created counts as a change.
	bool isVisible = true;
	float alpha = 1.f;
	float darkness = 0.f;
	Sequence fading;
};
