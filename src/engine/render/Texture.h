#pragma once

#include <future>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/render/GpuObject.h"
#include "engine/render/ImageFile.h"

// A picture for drawing. Pixels are rows from the bottom, four bytes each with premultiplied opacity; texture
// coordinates run from (0, 0) at the lower left to (1, 1) at the upper right. The copy on the graphics card is made
// when it is first drawn, so pictures work without a window too.
class Texture {
public:
	Texture(ivec2 size, PixelBytes pixels, bool repeats = false);

	// The picture of that name from the resources ("Textures/Bamboo"), or a plain one and an error in the log. It
	// repeats beyond its edges.
	static std::shared_ptr<Texture> Load(const std::string &name);
	static bool Exists(const std::string &name);
	// A PNG or JPEG picture from outside: at most maxSide pixels a side, or none.
	static std::shared_ptr<Texture> Decode(std::string_view file, int maxSide);

	ivec2 Size() const { return size; }
	// Empty for a RenderImage's picture.
	const PixelBytes &Pixels() const;

	// No other texture has this number, even when it is gone; it is a new one once something was drawn into it.
	int Look() const { return look; }
	void ChangeLook() const { look = ++looks; }

	// OpenGL's number for it, with the pixels in place.
	unsigned Number() const;
	// The same ahead of time and bit by bit, once the pixels have been read beside the game. Whether it is done.
	bool Prepare() const;
	// For a picture that was drawn into and won't change any more: it is sharp and calm when it is shown smaller.
	void MakeSmallerCopies() const;

private:
	friend struct Sprite;
	// A picture whose file is read when its pixels are first needed.
	Texture(ivec2 size, std::string file, bool repeats);
	static std::shared_ptr<Texture> Open(const std::string &file, bool repeats);
	void Allocate() const;
	// Whether it was the last one.
	bool UploadStrip() const;

	static inline int looks = 0;

	ivec2 size;
	bool repeats;
	mutable int look = ++looks;
	std::string file;
	mutable PixelBytes pixels;
	// The picture with its smaller copies, as it is being read.
	mutable std::future<std::vector<ImageFile::Image>> copies;
	mutable GpuObject gpu{GpuObject::Kind::Texture};
	// Those that are not on the graphics card yet; of the last one, some rows may be.
	mutable std::vector<ImageFile::Image> levels;
	mutable int uploadedRows = 0;
};
