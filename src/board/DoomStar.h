#pragma once

#include "board/ActingStar.h"
#include "engine/render/Renderer.h"

// A star with a fuse. When it is burnt down, its lamp flashes and beeps ever faster; then the star halts, blows up and
// sets three small ones free. Several on a board take turns.
class DoomStar : public ActingStar {
public:
	static void Describe(Description<DoomStar> &d);

	// Seconds until it begins to beep.
	float remainingTime() const { return isBeeping ? 0.f : fuse; }

	// On its brow, and all over its body.
	Ref<Renderer> lamp, heat;

protected:
	void FirstFrame() override;
	void Act(float delta) override;

private:
	void Flash(float delta);
	void BlowUp();

	float fuse = 0.f;
	bool isBeeping = false;
	float beepTime = 0.f;
	float haltTime = 0.f; // since it began to halt
	float glow = 0.f;     // of the lamp, 0..1
	bool isFading = false;
	double lastBeep = 0.;
};
