/*
 * Shrinks a screenshot to one mean colour for each 16 by 16 pixels and compares it with such a
 * picture stored earlier. The constructor does all the comparing and keeps the cells that differ.
 * The other methods work from its results without changing them, so after Renew the count and the
 * sheet still tell of the old picture.
 */
#include "StoredPicture.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <stdexcept>

#include "engine/base/Files.h"

using ImageFile::Image;

namespace {

constexpr int CELL = 16;
// The least difference of a cell in red, green or blue that counts, of 255.
constexpr int VISIBLE = 14;

Image Blank(ivec2 size)
{
	Image image{size, PixelBytes(size_t(size.x) * size.y * 4, 0)};
	for(size_t i = 3; i < image.pixels.size(); i += 4)
		image.pixels[i] = 255;
	return image;
}

// The colour there, to read or to change.
auto *At(auto &image, ivec2 place)
{
	return &image.pixels[(size_t(place.y) * image.size.x + place.x) * 4];
}

Image Read(const std::string &file)
{
	std::optional<Image> image = ImageFile::Read(file);
	if(!image)
		throw std::runtime_error(file + " cannot be read");
	return std::move(*image);
}

void Write(const Image &image, const std::string &file)
{
	std::ofstream out(file, std::ios::binary);
	out << ImageFile::EncodePng(image);
	if(!out.flush())
		throw std::runtime_error(file + " cannot be written");
}

template<class Visit>
void ForEachPlace(ivec2 size, const Visit &visit)
{
	for(ivec2 place(0); place.y < size.y; ++place.y)
		for(place.x = 0; place.x < size.x; ++place.x)
			visit(place);
}

Image ToCells(const Image &screen)
{
	// The division drops a remainder, so pixels right of or below the last whole cell do not
	// count: 640x1136 gives 40x71 cells, and so does 650x1140.
	Image cells = Blank(screen.size / CELL);
	ForEachPlace(cells.size, [&](ivec2 cell) {
		glm::ivec3 sum(0);
		ForEachPlace(ivec2(CELL), [&](ivec2 inside) {
			const uint8_t *pixel = At(screen, cell * CELL + inside);
			sum += glm::ivec3(pixel[0], pixel[1], pixel[2]);
		});
		for(int i = 0; i < 3; ++i)
			At(cells, cell)[i] = uint8_t(sum[i] / (CELL * CELL));
	});
	return cells;
}

bool LooksDifferent(const uint8_t *one, const uint8_t *other)
{
	return std::max({std::abs(one[0] - other[0]), std::abs(one[1] - other[1]), std::abs(one[2] - other[2])}) >= VISIBLE;
}

}

// The members are set in the order of their declaration: the screen must come before the new cells
// made from it, and these before the old ones, which borrow their size when no file exists.
StoredPicture::StoredPicture(const std::string &file, const std::string &screenshot)
	: file(file), screen(Read(screenshot)), newCells(ToCells(screen)),
	  oldCells(Files::Exists(file) ? Read(file) : Blank(newCells.size))
{
	if(oldCells.size != newCells.size)
		throw std::runtime_error("the stored picture is of another size");
	ForEachPlace(newCells.size, [&](ivec2 cell) {
		if(LooksDifferent(At(oldCells, cell), At(newCells, cell)))
			changes.push_back(cell);
	});
}

void StoredPicture::SaveBothTo(const std::string &sheet) const
{
	const ivec2 right(screen.size.x, 0);
	Image both = Blank(screen.size + right);
	ForEachPlace(screen.size, [&](ivec2 place) {
		// Pixels beyond the last whole cell borrow its colour: in a picture 650 wide, x = 645
		// would give cell 40, but the last is 39.
		std::copy_n(At(oldCells, glm::min(place / CELL, oldCells.size - 1)), 4, At(both, place));
		std::copy_n(At(screen, place), 4, At(both, place + right));
	});
	for(const ivec2 cell : changes)
		ForEachPlace(ivec2(CELL), [&](ivec2 inside) {
			// Of 0 to 15, just 0 and 15 leave no remainder here, so the cell's outermost pixels
			// are the ones that get coloured.
			if(inside.x % (CELL - 1) && inside.y % (CELL - 1))
				return;
			constexpr uint8_t FRAME[] = {255, 0, 255};
			for(const ivec2 corner : {cell * CELL, cell * CELL + right})
				std::copy_n(FRAME, 3, At(both, corner + inside));
		});
	Write(both, sheet);
}

void StoredPicture::Renew() const
{
	Write(newCells, file);
}
