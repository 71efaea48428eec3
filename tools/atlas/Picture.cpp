/*
 * Moves pixels between PNG files and memory through libpng's simplified interface. Reading
 * multiplies the colours by alpha; Paste and Save pass the bytes on as they are, so a saved file
 * holds multiplied colours and reading it back here would multiply them again. Outline looks at
 * alpha alone.
 */
#include "Picture.h"

#include <algorithm>
#include <cstring>
#include <png.h>
#include <stdexcept>

using namespace std;

Picture::Picture(const filesystem::path &file)
{
	png_image png{};
	png.version = PNG_IMAGE_VERSION;
	if(!png_image_begin_read_from_file(&png, file.c_str()))
		throw runtime_error(png.message);
	png.format = PNG_FORMAT_RGBA;
	width = png.width;
	height = png.height;
	pixels.resize(PNG_IMAGE_SIZE(png));
	if(!png_image_finish_read(&png, nullptr, pixels.data(), 0, nullptr))
		throw runtime_error(png.message);

	// Adding 127 rounds to the nearest: 200 at alpha 127 gives 25527 / 255 = 100, not 99.
	for(size_t i = 0; i < pixels.size(); i += 4)
		for(size_t k = 0; k < 3; ++k)
			pixels[i + k] = (pixels[i + k] * pixels[i + 3] + 127) / 255;
}

void Picture::Save(const filesystem::path &file) const
{
	png_image png{};
	png.version = PNG_IMAGE_VERSION;
	png.width = width;
	png.height = height;
	png.format = PNG_FORMAT_RGBA;
	png.flags = PNG_IMAGE_FLAG_FAST;
	filesystem::create_directories(file.parent_path());
	if(!png_image_write_to_file(&png, file.c_str(), 0, pixels.data(), 0, nullptr))
		throw runtime_error(file.string() + ": " + png.message);
}

void Picture::Paste(const Picture &other, int x, int y, int bleed)
{
	// The place needs this many free pixels on every side, all within this picture.
	for(int row = -bleed; row < other.height + bleed; ++row)
		for(int column = -bleed; column < other.width + bleed; ++column) {
			const int fromX = clamp(column, 0, other.width - 1);
			const int fromY = clamp(row, 0, other.height - 1);
			memcpy(&pixels[(size_t(y + row) * width + x + column) * 4],
				&other.pixels[(size_t(fromY) * other.width + fromX) * 4], 4);
		}
}

vector<array<float, 2>> Picture::Outline(int strips) const
{
	// The picture's smaller copies are smeared.
	const int margin = 4;
	// From 1 to 0 is inside out, so the first row seen replaces it and an untouched line can be
	// told at the end.
	vector<array<float, 2>> outline(strips + 1, {1.f, 0.f});
	for(int y = 0; y < height; ++y) {
		const auto isSeen = [&](int x) { return pixels[(size_t(y) * width + x) * 4 + 3] > 0; };
		int from = 0, to = width;
		while(from < to && !isSeen(from))
			++from;
		while(to > from && !isSeen(to - 1))
			--to;
		if(from == to)
			continue;
		const float left = max(from - margin, 0) / float(width), right = min(to + margin, width) / float(width);
		const int first = max(height - y - 1 - margin, 0) * strips / height;
		const int last = min(height - y - 1 + margin, height - 1) * strips / height;
		for(int line = first; line <= last + 1; ++line)
			outline[line] = {min(outline[line][0], left), max(outline[line][1], right)};
	}
	for(array<float, 2> &line : outline)
		if(line[0] > line[1])
			line = {.5f, .5f};
	return outline;
}
