#include "engine/render/Texture.h"

#include <epoxy/gl.h>
#include <filesystem>
#include <map>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Sprite.h"

namespace {

// Pictures are drawn down to about a quarter of their size.
constexpr int SmallerCopies = 2;

std::string FileOf(const std::string &name)
{
	return Files::ResourceFolder() / "art" / (name + ".png");
}

void Premultiply(std::vector<uint8_t> &pixels)
{
	for(size_t i = 0; i < pixels.size(); i += 4)
		for(size_t k = 0; k < 3; ++k)
			pixels[i + k] = (pixels[i + k] * pixels[i + 3] + 127) / 255;
}

// OpenGL counts rows from the bottom.
std::vector<uint8_t> TurnOver(const std::vector<uint8_t> &pixels, ivec2 size)
{
	const size_t row = size_t(size.x) * 4;
	std::vector<uint8_t> turned(pixels.size());
	for(int y = 0; y < size.y; ++y)
		std::copy_n(&pixels[y * row], row, &turned[(size.y - 1 - y) * row]);
	return turned;
}

// Each new pixel is the mean of four. The last row or column of an odd side is dropped.
std::vector<uint8_t> Halve(const std::vector<uint8_t> &pixels, ivec2 size)
{
	const ivec2 half = glm::max(size / 2, ivec2(1));
	const size_t right = size.x > 1 ? 4 : 0, below = size.y > 1 ? size_t(size.x) * 4 : 0;
	std::vector<uint8_t> smaller(size_t(half.x) * half.y * 4);
	uint8_t *to = smaller.data();
	for(int y = 0; y < half.y; ++y) {
		const uint8_t *from = &pixels[size_t(y) * 2 * size.x * 4];
		for(int x = 0; x < half.x; ++x, from += 8, to += 4)
			for(int k = 0; k < 4; ++k)
				to[k] = (from[k] + from[k + right] + from[k + below] + from[k + right + below] + 2) / 4;
	}
	return smaller;
}

}

Texture::Texture(ivec2 size, std::vector<uint8_t> pixels, bool repeats)
	: size(size), repeats(repeats), pixels(std::move(pixels))
{
}

Texture::Texture(ivec2 size, std::string file, bool repeats) : size(size), repeats(repeats), file(std::move(file))
{
}

std::shared_ptr<Texture> Texture::Open(const std::string &file, bool repeats)
{
	static std::map<std::pair<std::string, bool>, std::weak_ptr<Texture>> known;
	std::weak_ptr<Texture> &entry = known[{file, repeats}];
	std::shared_ptr<Texture> texture = entry.lock();
	if(!texture) {
		const std::optional<ivec2> size = ImageFile::ReadSize(file);
		texture.reset(
			size ? new Texture(*size, file, repeats) : new Texture({1, 1}, std::vector<uint8_t>(4, 255), repeats));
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
		texture = std::make_shared<Texture>(ivec2(1), std::vector<uint8_t>(4, 255), true);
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

const std::vector<uint8_t> &Texture::Pixels() const
{
	if(pixels.empty() && !file.empty()) {
		if(std::optional<ImageFile::Image> image = ImageFile::Read(file); image && image->size == size)
			pixels = std::move(image->pixels);
		else
			pixels.assign(size_t(size.x) * size.y * 4, 255);
	}
	return pixels;
}

unsigned Texture::Number() const
{
	if(gpu.Exists())
		return gpu.Number();
	const bool isDrawnInto = file.empty() && pixels.empty();
	const unsigned number = gpu.Number();
	glBindTexture(GL_TEXTURE_2D, number);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
	if(isDrawnInto) {
		glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.x, size.y);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
		return number;
	}
	std::vector<uint8_t> level = TurnOver(Pixels(), size);
	ivec2 levelSize = size;
	int last = 0;
	while(true) {
		glTexImage2D(
			GL_TEXTURE_2D, last, GL_RGBA8, levelSize.x, levelSize.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, level.data());
		if(last == SmallerCopies || levelSize == ivec2(1))
			break;
		level = Halve(level, levelSize);
		levelSize = glm::max(levelSize / 2, ivec2(1));
		++last;
	}
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, last);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
	if(!file.empty())
		std::vector<uint8_t>().swap(pixels);
	return number;
}
