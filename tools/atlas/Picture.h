#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <vector>

// A picture as pixels, four bytes each, the colours multiplied by their alpha, top row first.
class Picture {
public:
	Picture(int width, int height) : width(width), height(height), pixels(size_t(width) * height * 4) {}
	// Read a PNG, whose colours are not yet multiplied.
	explicit Picture(const std::filesystem::path &file);

	void Save(const std::filesystem::path &file) const;
	// Copy another picture to a place in this one and repeat its outermost pixels around it, so that smooth
	// filtering at the edge never picks up a neighbour.
	void Paste(const Picture &other, int x, int y, int bleed);

	// How far the picture reaches at the lower edge of the lowest of so many strips, then at the upper edge of each:
	// from and to, as shares of the width. Between the lines through these places nothing is cut off.
	std::vector<std::array<float, 2>> Outline(int strips) const;

	int width = 0;
	int height = 0;

private:
	std::vector<uint8_t> pixels;
};
