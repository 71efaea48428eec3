#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Vectors.h"
#include "engine/render/PixelBytes.h"

// Pictures in files: PNG, and JPEG for what comes from outside.
namespace ImageFile {

struct Image {
	ivec2 size{0};
	// Rows from the bottom, four bytes each: red, green, blue, opacity.
	PixelBytes pixels;
};

// None, with the reason in the log, when the file cannot be read.
std::optional<ivec2> ReadSize(const std::string &file);
std::optional<Image> Read(const std::string &file);

// A PNG or JPEG picture in memory, at most maxSide pixels a side; none for anything else.
std::optional<Image> Decode(std::string_view content, int maxSide);

std::string EncodePng(const Image &image);

}
