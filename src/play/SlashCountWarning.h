#pragma once

#include "engine/render/LineRenderer.h"
#include "engine/scene/Sequence.h"

// A glowing frame along the edge of the screen that warns of the last slash.
class SlashCountWarning : public Component {
public:
	static void Describe(Description<SlashCountWarning> &d);

	void Show(bool show, bool withAnimation);

protected:
	void Created() override;

private:
	void Blink();

	Ref<LineRenderer> line;
	bool isShown = false;
	Sequence fading;
};
