#pragma once

#include "ui/popups/OldPriceTag.h"

// What something costs now, below what it really costs. What is no cheaper than ever shows one large price.
class RealAndNewPriceTag : public Component {
public:
	static void Describe(Description<RealAndNewPriceTag> &d);

	// The real price may be none.
	void Init(const Price *realPrice, const Price *newPrice);

private:
	Ref<OldPriceTag> realPriceTag;
	Ref<Label> newPriceLabel;
};
