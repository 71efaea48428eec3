#pragma once

#include "core/Price.h"
#include "engine/render/Label.h"
#include "engine/render/LineRenderer.h"

// What something cost before it got cheaper, crossed out.
class OldPriceTag : public Component {
public:
	static void Describe(Description<OldPriceTag> &d);

	// Without a price nothing shows.
	void SetPrice(const Price *price);

private:
	Ref<Label> label;
	Ref<LineRenderer> overLine;
};
