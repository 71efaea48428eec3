/*
 * Packs pictures of distances into one square sheet, in rows that fill from the bottom, and keeps
 * a copy in memory. Add writes only to that copy; Number uploads the whole of it when something
 * was added or the context is new.
 */
#include "engine/render/GlyphSheet.h"

#include <algorithm>
#include <epoxy/gl.h>

#include "engine/base/Log.h"

GlyphSheet &GlyphSheet::Shared()
{
	static GlyphSheet sheet;
	return sheet;
}

GlyphSheet::GlyphSheet()
{
	uint8_t slope[SLOPE_HEIGHT][SLOPE_WIDTH];
	// With 129 rows, row 32 gets 32 * 255 / 64 = 127 and row 64 the peak of 255.
	for(int y = 0; y < SLOPE_HEIGHT; ++y)
		std::fill_n(slope[y], SLOPE_WIDTH, std::min(y, SLOPE_HEIGHT - 1 - y) * 255 / (SLOPE_HEIGHT / 2));
	Add({SLOPE_WIDTH, SLOPE_HEIGHT}, slope[0], SLOPE_WIDTH);
}

std::pair<vec2, vec2> GlyphSheet::Slope() const
{
	const float x = SLOPE_WIDTH * .5f / SIDE;
	return {vec2(x, .5f / SIDE), vec2(x, (SLOPE_HEIGHT - .5f) / SIDE)};
}

std::pair<vec2, vec2> GlyphSheet::Add(ivec2 size, const uint8_t *rowsFromTop, int rowLength)
{
	if(next.x + size.x > SIDE) {
		// The free pixel between pictures keeps linear filtering from mixing neighbours.
		next = {0, next.y + rowHeight + 1};
		rowHeight = 0;
	}
	if(next.y + size.y > SIDE) {
		Log::Error("There is no room for another letter");
		return {};
	}
	// The sheet begins at the bottom, so the rows are turned over.
	for(int y = 0; y < size.y; ++y)
		std::copy_n(rowsFromTop + y * rowLength, size.x, &pixels[size_t(next.y + size.y - 1 - y) * SIDE + next.x]);
	const vec2 corner = next;
	next.x += size.x + 1;
	rowHeight = std::max(rowHeight, size.y);
	changed = true;
	return {corner / float(SIDE), (corner + vec2(size)) / float(SIDE)};
}

unsigned GlyphSheet::Number()
{
	if(gpu.Exists() && !changed)
		return gpu.Number();
	// Asked before Number makes the texture, as its storage can be set only once.
	const bool isNew = !gpu.Exists();
	glBindTexture(GL_TEXTURE_2D, gpu.Number());
	if(isNew) {
		glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, SIDE, SIDE);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
	}
	glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, SIDE, SIDE, GL_RED, GL_UNSIGNED_BYTE, pixels.data());
	changed = false;
	return gpu.Number();
}
