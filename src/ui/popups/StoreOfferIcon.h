#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

// One thing of an offer, with how many there are of it.
class StoreOfferIcon : public Component {
public:
	static void Describe(Description<StoreOfferIcon> &d);

	// Without a count there is only the picture.
	void Init(const std::string &sprite, int count);
	// As shown, in its own units.
	float width() const { return iconRenderer->ShownSize().x; }

private:
	Ref<SpriteRenderer> iconRenderer;
	Ref<Label> label;
};
