#pragma once

#include <string>
#include <vector>

#include "engine/render/ImageFile.h"

// A small picture of a scene, kept to notice when the game looks different. Each of its pixels is the mean colour of a
// square cell of the screen: that hardly changes where another graphics driver smooths an edge in its own way.
class StoredPicture {
public:
	// Compare it with a screenshot. A picture that nobody has stored yet is black. Throws std::runtime_error when the
	// screenshot is of another size.
	StoredPicture(const std::string &file, const std::string &screenshot);

	// The number of cells in which a player would see a difference.
	size_t CountChanges() const { return changes.size(); }
	// Write a picture with old and new side by side, and those cells framed in both.
	void SaveBothTo(const std::string &sheet) const;
	// Store what the screenshot shows.
	void Renew() const;

private:
	std::string file;
	ImageFile::Image screen, newCells, oldCells;
	std::vector<ivec2> changes;
};
