#pragma once

#include "engine/render/Label.h"
#include "ui/PopupContent.h"

// Names the game, its version and who made it.
class AboutContent : public PopupContent {
public:
	static void Describe(Description<AboutContent> &d);

protected:
	void Created() override;

private:
	Ref<Label> labelAppName, labelVersion;
};
