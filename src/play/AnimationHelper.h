#pragma once

#include "engine/scene/Describe.h"

// Lets the clips of an effect end it: they call "Destroy" when all is shown. Effects of a level end with their stage.
class AnimationHelper : public Component {
public:
	static void Describe(Description<AnimationHelper> &d);

protected:
	void Enabled() override;

private:
	void DestroyObject() { Destroy(); }
};
