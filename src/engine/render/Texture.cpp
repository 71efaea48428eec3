/*
 * Brings pictures from files or memory to the graphics card, each with up to two halved copies.
 * Pixels become a list of levels, made on another thread or on demand, which Allocate takes over
 * and UploadStrip empties from the smallest to the largest. Prepare does this in steps and can be
 * called again until it returns true, while Number finishes whatever is left at once. Textures
 * opened from files are shared for as long as somebody holds them.
 */
#include "engine/render/Texture.h"

#include <bit>
#include <epoxy/gl.h>
#include <filesystem>
#include <map>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Sprite.h"

namespace {

using ImageFile::Image;

// Pictures are drawn down to about a quarter of their size.
constexpr size_t SMALLER_COPIES = 2;
// What goes to the graphics card at once.
constexpr int STRIP_BYTES = 1 << 20;

std::string FileOf(const std::string &name)
{
	return Files::ResourceFolder() / "art" / (name + ".png");
}

// Opacity itself stays as it is. Adding 127 rounds to the nearest: 201 at opacity 128 gives 25855
// / 255 = 101, where plain division would give 100.
void Premultiply(PixelBytes &pixels)
{
	for(size_t i = 0; i < pixels.size(); i += 4)
		for(size_t k = 0; k < 3; ++k)
			pixels[i + k] = (pixels[i + k] * pixels[i + 3] + 127) / 255;
}

// Each new pixel is the mean of four. The last row or column of an odd side is dropped.
Image Halve(const Image &image)
{
	const ivec2 size = image.size, half = glm::max(size / 2, ivec2(1));
	// A side of one pixel has no neighbour, so its offset is 0 and the pixel is averaged with
	// itself instead of reading past the row or the picture.
	const size_t right = size.x > 1 ? 4 : 0, above = size.y > 1 ? size_t(size.x) * 4 : 0;
	Image smaller{half, PixelBytes(size_t(half.x) * half.y * 4)};
	uint8_t *to = smaller.pixels.data();
	for(int y = 0; y < half.y; ++y) {
		const uint8_t *from = &image.pixels[size_t(y) * 2 * size.x * 4];
		for(int x = 0; x < half.x; ++x, from += 8, to += 4)
			for(int k = 0; k < 4; ++k)
				to[k] = (from[k] + from[k + right] + from[k + above] + from[k + right + above] + 2) / 4;
	}
	return smaller;
}

// The picture and its smaller copies.
std::vector<Image> MakeCopies(Image image)
{
	std::vector<Image> copies;
	copies.push_back(std::move(image));
	// At most three pictures come out, such as 100x60, 50x30 and 25x15; a picture that reaches 1x1
	// ends the list sooner.
	while(copies.size() <= SMALLER_COPIES && copies.back().size != ivec2(1))
		copies.push_back(Halve(copies.back()));
	return copies;
}

// The size was settled before the pixels are read, and storage is made for it. A file that can't
// be read or has another size therefore gives opaque white in the expected size.
Image ReadOrPlain(const std::string &file, ivec2 size)
{
	std::optional<Image> image = ImageFile::Read(file);
	if(image && image->size == size)
		return std::move(*image);
	return {size, PixelBytes(size_t(size.x) * size.y * 4, 255)};
}

}

Texture::Texture(ivec2 size, PixelBytes pixels, bool repeats) : size(size), repeats(repeats), pixels(std::move(pixels))
{
}

// The task gets its own copy of the path and size and never touches the texture. A future from
// std::async waits when it is destroyed, so dropping the texture early still waits for the read.
Texture::Texture(ivec2 size, std::string file, bool repeats) : size(size), repeats(repeats), file(std::move(file))
{
	// All pictures of a scene are read side by side, and are there when somebody first sees it.
	if(GpuObject::HasContext() && Graphics::IsWatched())
		copies =
			std::async(std::launch::async, [file = this->file, size] { return MakeCopies(ReadOrPlain(file, size)); });
}

std::shared_ptr<Texture> Texture::Open(const std::string &file, bool repeats)
{
	static std::map<std::pair<std::string, bool>, std::weak_ptr<Texture>> known;
	// Wrapping is set once per texture, so the same file with and without repeating makes two
	// entries. An entry doesn't keep its texture alive; once that is gone, the next call fills the
	// entry again.
	std::weak_ptr<Texture> &entry = known[{file, repeats}];
	std::shared_ptr<Texture> texture = entry.lock();
	if(!texture) {
		const std::optional<ivec2> size = ImageFile::ReadSize(file);
		texture.reset(size ? new Texture(*size, file, repeats) : new Texture({1, 1}, PixelBytes(4, 255), repeats));
		entry = texture;
	}
	return texture;
}

bool Texture::Exists(const std::string &name)
{
	return std::filesystem::exists(FileOf(name)) || Sprite::Exists(name);
}

std::shared_ptr<Texture> Texture::Load(const std::string &name)
{
	if(std::filesystem::exists(FileOf(name)))
		return Open(FileOf(name), true);
	// A picture that shares its file with others gets a texture of its own, so that it can repeat.
	static std::map<std::string, std::weak_ptr<Texture>, std::less<>> known;
	std::weak_ptr<Texture> &entry = known[name];
	std::shared_ptr<Texture> texture = entry.lock();
	if(texture)
		return texture;
	if(const std::shared_ptr<const Sprite> sprite = Sprite::Load(name))
		texture = sprite->CutOut(true);
	else
		texture = std::make_shared<Texture>(ivec2(1), PixelBytes(4, 255), true);
	entry = texture;
	return texture;
}

std::shared_ptr<Texture> Texture::Decode(std::string_view file, int maxSide)
{
	std::optional<ImageFile::Image> image = ImageFile::Decode(file, maxSide);
	if(!image)
		return nullptr;
	Premultiply(image->pixels);
	return std::make_shared<Texture>(image->size, std::move(image->pixels));
}

const PixelBytes &Texture::Pixels() const
{
	if(pixels.empty() && !file.empty())
		pixels = ReadOrPlain(file, size).pixels;
	return pixels;
}

bool Texture::Prepare() const
{
	// Without a context there is nothing to upload, so callers aren't kept waiting for it.
	if(!GpuObject::HasContext() || (gpu.Exists() && levels.empty()))
		return true;
	if(copies.valid() && copies.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
		return false;
	if(!gpu.Exists())
		Allocate();
	// Time is asked for only after a strip, so each call that gets here moves on by at least one.
	while(!levels.empty() && !UploadStrip() && Graphics::HasTime()) {
	}
	return levels.empty();
}

// May block: Allocate waits for a read that is still running, and all remaining strips go up in
// this call.
unsigned Texture::Number() const
{
	if(!gpu.Exists())
		Allocate();
	while(!levels.empty())
		UploadStrip();
	return gpu.Number();
}

void Texture::Allocate() const
{
	glBindTexture(GL_TEXTURE_2D, gpu.Number());
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
	// Without pixels, it will be drawn into.
	if(!file.empty() || !pixels.empty())
		levels =
			copies.valid() ? copies.get() : MakeCopies(file.empty() ? Image{size, pixels} : ReadOrPlain(file, size));
	uploadedRows = 0;
	// Must match the number of levels from MakeCopies. A longest side of 5 has bit width 3 for
	// sides 5, 2 and 1; a side of 3 has 2, for 3 and 1.
	const int count = std::min(int(SMALLER_COPIES) + 1, int(std::bit_width(unsigned(std::max(size.x, size.y)))));
	glTexStorage2D(GL_TEXTURE_2D, count, GL_RGBA8, size.x, size.y);
	// A picture to be drawn into has no content in its smaller levels yet, so they aren't sampled
	// until MakeSmallerCopies fills them.
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels.empty() ? GL_LINEAR : GL_LINEAR_MIPMAP_NEAREST);
}

void Texture::MakeSmallerCopies() const
{
	glBindTexture(GL_TEXTURE_2D, gpu.Number());
	glGenerateMipmap(GL_TEXTURE_2D);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}

bool Texture::UploadStrip() const
{
	// The smallest copy is the last of the list.
	const Image &image = levels.back();
	// A picture 1024 wide has 4096 bytes a row, so 256 rows go at once. A row larger than the
	// limit still goes alone, and the last strip takes what is left.
	const int rows = std::min(std::max(STRIP_BYTES / (image.size.x * 4), 1), image.size.y - uploadedRows);
	glBindTexture(GL_TEXTURE_2D, gpu.Number());
	// Levels leave the list from its end, so the index of the last one is also its mipmap level.
	glTexSubImage2D(GL_TEXTURE_2D, int(levels.size()) - 1, 0, uploadedRows, image.size.x, rows, GL_RGBA,
		GL_UNSIGNED_BYTE, &image.pixels[size_t(uploadedRows) * image.size.x * 4]);
	uploadedRows += rows;
	if(uploadedRows == image.size.y) {
		levels.pop_back();
		uploadedRows = 0;
	}
	return levels.empty();
}
