#pragma once

#include "engine/scene/Component.h"

// A few words or a picture that go with a lesson. They fade in by themselves, and leave when the lesson is over.
class TutorialAsset : public Component {
public:
	// Fade away and be gone.
	void Hide();

protected:
	void Enabled() override;
};
