#pragma once

#include <optional>
#include <string>

#include "engine/base/Vectors.h"

// A badge on an item of the store.
struct StoreBadge {
	std::string uniformId;
	// A term of the languages, or a plain text.
	std::string text;
	std::optional<float> scale;
	Color bgColor{1.f};
	Color labelColor{1.f};
};
