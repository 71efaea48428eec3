#pragma once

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

	int width = 0;
	int height = 0;

private:
	std::vector<uint8_t> pixels;
};
