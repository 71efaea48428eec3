#pragma once

#include <map>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/render/GpuObject.h"

// One texture with all letters drawn so far, of all fonts. Each pixel holds how far the letter's edge is, so that text
// stays crisp at any size.
class GlyphSheet {
public:
	// The size at which letters are drawn into the sheet, and how far around them distances are known: in pixels.
	static constexpr int LETTER_SIZE = 48;
	static constexpr int SPREAD = 8;
	// The sheet's own size.
	static constexpr int SIDE = 1024;
	// The value that stands for the edge itself.
	static constexpr float EDGE = 128.f / 255.f;

	static GlyphSheet &Shared();

	// Put a picture of distances into the sheet. Gives its lower left and upper right corner in texture coordinates.
	std::pair<vec2, vec2> Add(ivec2 size, const uint8_t *rowsFromTop, int rowLength);

	// The lower and upper end of a slope that rises from 0 to 1 in its middle and falls to 0 again: lines get their
	// edges from it.
	std::pair<vec2, vec2> Slope() const;

	// OpenGL's number for the texture, with all letters in place.
	unsigned Number();

private:
	GlyphSheet();

	static constexpr int SLOPE_WIDTH = 4, SLOPE_HEIGHT = 129;

	std::vector<uint8_t> pixels = std::vector<uint8_t>(SIDE * SIDE);
	ivec2 next{0}; // where the next letter goes
	int rowHeight = 0;
	bool changed = false;
	GpuObject gpu{GpuObject::Kind::Texture};
};
