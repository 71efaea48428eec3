#pragma once

#include "engine/scene/Animator.h"
#include "ui/Button.h"

// The gong beside the warden: whoever strikes it wants to play.
class PlayButton : public Button {
public:
	static void Describe(Description<PlayButton> &d);

protected:
	void Created() override;
	void OnButtonDown() override;

private:
	void OnGongAnimDidFinish();

	Ref<Animator> animator;
};
