#pragma once

#include "engine/base/NamedEnum.h"
#include "engine/render/LineRenderer.h"
#include "engine/scene/Sequence.h"

// How urgent it is.
NAMED_ENUM(SlashCountWarningType, None, Low, Mid, High)

// A glowing frame along the edge of the screen that warns of the last slash. It blinks the faster, the more urgent it
// is.
class SlashCountWarning : public Component {
public:
	using WarningTypes = SlashCountWarningType;
	static void Describe(Description<SlashCountWarning> &d);

	void SetWarningType(WarningTypes newType, bool withAnimation);

protected:
	void Created() override;

private:
	void Blink();

	Ref<LineRenderer> line;
	WarningTypes type = WarningTypes::None;
	Sequence fading;
};
