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
	for(int row = -bleed; row < other.height + bleed; ++row)
		for(int column = -bleed; column < other.width + bleed; ++column) {
			const int fromX = clamp(column, 0, other.width - 1);
			const int fromY = clamp(row, 0, other.height - 1);
			memcpy(&pixels[(size_t(y + row) * width + x + column) * 4],
				&other.pixels[(size_t(fromY) * other.width + fromX) * 4], 4);
		}
}
