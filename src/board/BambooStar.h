#pragma once

#include "board/Star.h"

// A star grown of bamboo. It hurts nobody, and a cut splits it.
class BambooStar : public Star {
public:
	static void Describe(Description<BambooStar> &d) { d.Base<Star>(); }

	float radiusForSlice() const override { return radius() * .75f; }

protected:
	void Slice(const BoardCut &cut) override;
};
