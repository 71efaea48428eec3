#pragma once

#include "ui/Button.h"

// A button of the bar below the board. Its shadow shrinks with it while it is pressed.
class GameBoardButton : public Button {
public:
	static void Describe(Description<GameBoardButton> &d);

	// Both at the place and the size where it rests.
	void SetPostionAndScale(vec3 position, float scale);

protected:
	void OnButtonDown() override;
	void OnButtonUp(bool byTouch) override;
	void OnButtonSwipeOut() override;

private:
	void ScaleShadow(float ratio, float seconds, float (*ease)(float));

	Ref<Object> shadow;
	vec2 shadowOffset{.03f, -.06f};
	float restingScale = 1.f;
};
