#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

// The banner with a popup's title. It widens with the text, up to a point; longer texts shrink.
class PopupTitle : public Component {
public:
	static void Describe(Description<PopupTitle> &d);

	void SetText(const std::string &text);

private:
	float minWidth = 2.f, maxWidth = 3.5f;
	Ref<Label> label;
	Ref<SpriteRenderer> bgLeft, bgMid, bgRight;
};
