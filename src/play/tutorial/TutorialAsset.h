#pragma once

#include "engine/scene/Describe.h"

// A few words or a picture that go with a lesson. They fade in by themselves, and leave when the lesson is over,
// or earlier if they have only so much time.
class TutorialAsset : public Component {
public:
	static void Describe(Description<TutorialAsset> &d);

	// Fade away and be gone.
	void Hide();

protected:
	void Enabled() override;

private:
	// Real seconds; 0 for as long as the lesson takes.
	float duration = 0.f;
};
