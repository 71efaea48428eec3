#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// A small mark with a short text, such as "!" for news or a discount. It can hop for attention.
class TextBadge : public Component {
public:
	static void Describe(Description<TextBadge> &d);

	void Init(const std::string &text);
	void Init(const std::string &text, float scale, Color badgeColor, Color labelColor);
	// The red "!" for something that the player has not seen yet, hopping; or nothing.
	void ShowAsNew(bool visible);

	// Hop for ever, from the bottom as if standing there, with so many seconds between two hops. It goes on as it is
	// when it hops already.
	void StartShaking(bool fromButtom, float delayBetweenAnimation);
	void StopShaking();

private:
	Ref<Label> label;
	Ref<SpriteRenderer> badgeRenderer;
	Sequence hop, squash;
};
