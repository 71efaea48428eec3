#pragma once

#include "engine/render/SpriteRenderer.h"

// The first thing that the player sees: the logo comes out of the dark, then the home screen opens.
class SplashLoader : public Component {
public:
	static void Describe(Description<SplashLoader> &d);

protected:
	void Created() override;
	void FirstFrame() override;

private:
	Routine ShowLogo();
	void OnLogoAnimDidFinish();

	Ref<SpriteRenderer> logo;
};
