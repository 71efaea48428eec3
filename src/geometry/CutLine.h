#pragma once

#include "engine/base/Vectors.h"

// A straight cut through a shape, seen from the front. What stays lies to the right of the way from start to end.
struct CutLine {
	vec2 start;
	vec2 end;

	vec2 Direction() const;
	// At right angles to the cut, towards what stays.
	vec2 TowardsRemaining() const;
	CutLine Moved(vec2 by) const { return {start + by, end + by}; }
};
