/*
 * Finds an easing function by its name, by going through a fixed table.
 */
#include "engine/base/Ease.h"

#include <string_view>

Ease::Curve Ease::Find(const char *name)
{
	struct Entry {
		std::string_view name;
		Curve curve;
	};
	// A curve added to the header is found by name only when it has an entry here. Upper and lower
	// case must match, and an unknown name gives nullptr.
	static constexpr Entry CURVES[] = {
		{"Linear", Linear},
		{"InSine", InSine},
		{"OutSine", OutSine},
		{"InOutSine", InOutSine},
		{"InQuad", InQuad},
		{"OutQuad", OutQuad},
		{"InOutQuad", InOutQuad},
		{"InCubic", InCubic},
		{"OutCubic", OutCubic},
		{"InOutCubic", InOutCubic},
		{"InExpo", InExpo},
		{"OutExpo", OutExpo},
		{"InCirc", InCirc},
		{"OutCirc", OutCirc},
		{"InBack", InBack},
		{"OutBack", OutBack},
		{"InOutBack", InOutBack},
		{"OutBounce", OutBounce},
		{"OutElastic", OutElastic},
	};
	for(const Entry &entry : CURVES)
		if(entry.name == name)
			return entry.curve;
	return nullptr;
}
