#pragma once

#include <cmath>

// Come nearer to a value, by the same share in the same time whatever the frame rate.
template<class T>
T Approach(T from, T to, float perSecond, float delta)
{
	return to + (from - to) * std::exp(-perSecond * delta);
}
