#pragma once

#include <algorithm>
#include <functional>
#include <ranges>

#include "engine/base/Random.h"

namespace Random {

// One of the list's items, each as likely as its share of all the weights. The list's end when none has a weight above
// 0.
template<std::ranges::forward_range List, class WeightOf = std::identity>
auto Draw(List &&list, WeightOf weightOf = {})
{
	const auto weigh = [&](auto &&item) { return std::max(float(std::invoke(weightOf, item)), 0.f); };
	float total = 0.f;
	for(auto &&item : list)
		total += weigh(item);
	const float place = Range(0.f, total);
	auto drawn = std::ranges::end(list);
	float reached = 0.f;
	// The place can be the very end, which belongs to the last one with a weight.
	for(auto it = std::ranges::begin(list); it != std::ranges::end(list) && place >= reached; ++it)
		if(const float weight = weigh(*it); weight > 0.f) {
			reached += weight;
			drawn = it;
		}
	return drawn;
}

}
