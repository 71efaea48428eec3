#pragma once

#include <string>

#include "engine/base/Vectors.h"

// The screen in the numbers by which the whole game lays itself out. World units are those of the main camera.
namespace Device {

struct Screen {
	// Pixels.
	vec2 size{640.f, 1136.f};
	// The part without notches and rounded corners, in pixels from the lower left corner.
	Rect safeArea{0.f, 0.f, 640.f, 1136.f};
	// Half the height of the main camera's view, in world units.
	float orthographicSize = 5.68f;
};

// Distances from the edges of the screen to the safe area.
struct ScreenMargin {
	float top = 0.f;
	float bottom = 0.f;
	float left = 0.f;
	float right = 0.f;
};

enum class ImageSetType { IPhoneFour, IPhoneFive, IPad, IPadRetina };

// Work everything out anew: at the start, and whenever the window has another shape.
void InitDeviceData(const Screen &screen);

// How much the game must shrink to fit a tall screen: 1 on the reference screen and on wider ones.
float contentScale();
// The same, but never below 0.9.
float contentScaleMax();
float orthoScreenWidth();
float orthoScreenHeight();
ScreenMargin screenMargin();
// The reference screen whose shape comes nearest, and what the names of its pictures end with.
ImageSetType imageSetType();
std::string imageSuffix();

// The usable part of the screen in world units from the lower left corner. Only two thirds of a notch at the top count.
Rect GetSafeAreaRect();

// The level of the system's interface. Every feature that asks for it is there.
int GetAndoridSDKLevel();

}
