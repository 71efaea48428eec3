#pragma once

#include "play/StageHud.h"

// The HUD of Ninja Plus: a short bar and a large counter of slashes in one row. No score is shown, as nobody counts it.
class StageHudNP : public StageHud {
public:
	static void Describe(Description<StageHudNP> &d);

	// Where the counter of slashes has its place, even while there is none.
	static vec3 SlashCounterPlace();

	void LayOut(bool withAnimation) override;

protected:
	void FirstFrame() override;
	const char *SlashCounterName() const override { return "Slash Counter"; }

private:
	// Holds the bar.
	Ref<Object> topHUD;
};
