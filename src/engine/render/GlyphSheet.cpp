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
	uint8_t slope[SlopeHeight][SlopeWidth];
	for(int y = 0; y < SlopeHeight; ++y)
		std::fill_n(slope[y], SlopeWidth, std::min(y, SlopeHeight - 1 - y) * 255 / (SlopeHeight / 2));
	Add({SlopeWidth, SlopeHeight}, slope[0], SlopeWidth);
}

std::pair<vec2, vec2> GlyphSheet::Slope() const
{
	const float x = SlopeWidth * .5f / Side;
	return {vec2(x, .5f / Side), vec2(x, (SlopeHeight - .5f) / Side)};
}

std::pair<vec2, vec2> GlyphSheet::Add(ivec2 size, const uint8_t *rowsFromTop, int rowLength)
{
	if(next.x + size.x > Side) {
		next = {0, next.y + rowHeight + 1};
		rowHeight = 0;
	}
	if(next.y + size.y > Side) {
		Log::Error("There is no room for another letter");
		return {};
	}
	for(int y = 0; y < size.y; ++y)
		std::copy_n(rowsFromTop + y * rowLength, size.x, &pixels[size_t(next.y + size.y - 1 - y) * Side + next.x]);
	const vec2 corner = next;
	next.x += size.x + 1;
	rowHeight = std::max(rowHeight, size.y);
	changed = true;
	return {corner / float(Side), (corner + vec2(size)) / float(Side)};
}

unsigned GlyphSheet::Number()
{
	if(gpu.Exists() && !changed)
		return gpu.Number();
	const bool isNew = !gpu.Exists();
	glBindTexture(GL_TEXTURE_2D, gpu.Number());
	if(isNew) {
		glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, Side, Side);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
	}
	glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Side, Side, GL_RED, GL_UNSIGNED_BYTE, pixels.data());
	changed = false;
	return gpu.Number();
}
