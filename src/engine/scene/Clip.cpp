/*
 * Gives a track's value at a time from the keys around it.
 */
#include "engine/scene/Clip.h"

#include <algorithm>

float Clip::Track::ValueAt(float time) const
{
	// Strictly later, so the two keys' times differ and the division is never by zero.
	const auto next = std::ranges::find_if(keys, [time](const Key &key) { return key.time > time; });
	if(next == keys.begin())
		return keys.front().value;
	if(next == keys.end())
		return keys.back().value;
	const Key &last = *(next - 1);
	const float progress = (time - last.time) / (next->time - last.time);
	return last.value + (next->value - last.value) * (ease ? ease(progress) : progress);
}
