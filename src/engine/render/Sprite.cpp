/*
 * Finds sprites by name in art/atlas.json and turns their pixel measures into texture places and
 * world units. The index is read once, when it is first needed, and each sprite that Load() makes
 * is kept, so that later calls hand out the same one. What Of() and CutOut() return is new each
 * time and is not kept here.
 */
#include "engine/render/Sprite.h"

#include <map>
#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

using SpriteTable = std::map<std::string, std::shared_ptr<const Sprite>, std::less<>>;

// What the makers of the pictures wrote down about each: see tools/atlas.
nlohmann::json ReadIndex()
{
	const std::string file = Files::ResourceFolder() / "art/atlas.json";
	const ReadResult read = Files::Read(file);
	// With exceptions off, bad text gives a value that is no object, so it ends in the log and an
	// empty index, in which no sprite exists.
	const nlohmann::json index = nlohmann::json::parse(read.content, nullptr, false);
	if(index.is_object() && index.contains("sprites"))
		return index["sprites"];
	Log::Error("Cannot read " + file);
	return nlohmann::json::object();
}

const nlohmann::json &Index()
{
	static const nlohmann::json index = ReadIndex();
	return index;
}

}

bool Sprite::Exists(const std::string &name)
{
	return Index().contains(name);
}

std::shared_ptr<const Sprite> Sprite::Load(const std::string &name)
{
	static SpriteTable known;
	if(const auto it = known.find(name); it != known.end())
		return it->second;
	// The check has to come first, as looking up a missing key in constant JSON is undefined.
	// Missing names are not remembered, so each try is logged.
	if(!Exists(name)) {
		Log::Error("There is no sprite \"" + name + "\"");
		return nullptr;
	}
	const nlohmann::json &entry = Index()[name];
	// An entry without a file of its own lies on a numbered sheet: atlas 2 is atlas-2.png.
	const std::string file = entry.value("file", "atlas-" + std::to_string(entry.value("atlas", 0)) + ".png");
	auto sprite = std::make_shared<Sprite>();
	sprite->name = name;
	sprite->texture = Texture::Open(Files::ResourceFolder() / "art" / file, false);
	const vec2 whole = sprite->texture->Size();
	const vec2 corner(entry.value("x", 0), entry.value("y", 0));
	const vec2 size(entry["w"], entry["h"]);
	const float perUnit = entry["pixelsPerUnit"];
	// The index counts y from the top, the texture from the bottom: 256 pixels at y 0 of a sheet
	// 1024 high start at 768, which is .75.
	sprite->uvMin = vec2(corner.x, whole.y - corner.y - size.y) / whole;
	sprite->uvMax = sprite->uvMin + size / whole;
	sprite->size = size / perUnit;
	sprite->pivot = {entry["pivot"][0], entry["pivot"][1]};
	const nlohmann::json &border = entry["border"];
	sprite->border = vec4(border[0], border[1], border[2], border[3]) / perUnit;
	for(const nlohmann::json &line : entry.value("outline", nlohmann::json::array()))
		sprite->outline.emplace_back(line[0], line[1]);
	return known[name] = sprite;
}

std::shared_ptr<const Sprite> Sprite::Of(std::shared_ptr<Texture> texture, float pixelsPerUnit)
{
	auto sprite = std::make_shared<Sprite>();
	// Read before the texture is moved away.
	sprite->size = vec2(texture->Size()) / pixelsPerUnit;
	sprite->texture = std::move(texture);
	return sprite;
}

std::shared_ptr<Texture> Sprite::CutOut(bool repeats) const
{
	const vec2 whole = texture->Size();
	// Rounded, as a share times the size may fall just short of a whole pixel.
	const ivec2 from = glm::round(uvMin * whole);
	const ivec2 part = glm::round((uvMax - uvMin) * whole);
	const PixelBytes &source = texture->Pixels();
	PixelBytes pixels;
	pixels.reserve(size_t(part.x) * part.y * 4);
	for(int y = from.y; y < from.y + part.y; ++y) {
		// The part's rows do not follow each other in the sheet, so each is copied alone, four
		// bytes a pixel.
		const auto row = source.begin() + (size_t(y) * texture->Size().x + from.x) * 4;
		pixels.insert(pixels.end(), row, row + size_t(part.x) * 4);
	}
	return std::make_shared<Texture>(part, std::move(pixels), repeats);
}
