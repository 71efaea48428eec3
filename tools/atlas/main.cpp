// Draws every SVG picture of the game and packs the small ones into a few big textures.
//
//   atlas ART_FOLDER OUTPUT_FOLDER CACHE_FOLDER [SHEET.png]
//
// With SHEET.png it also shows all pictures with their names on one sheet.
//
// OUTPUT_FOLDER gets atlas-N.png, one file for each big picture, and atlas.json:
//   {"sprites": {"Plus": {"atlas": 0, "x": 2, "y": 2, "w": 80, "h": 80,
//                         "pivot": [0.5, 0.5], "border": [0, 0, 0, 0], "pixelsPerUnit": 200}}}
// x and y count from the texture's upper left corner. A big picture has "file" in place of "atlas". The pivot is a
// share of the size, counted from the lower left; the border is left, bottom, right, top in texture pixels.
// The pictures' colours are multiplied by their alpha. Large ones with empty corners have an "outline": see Picture.
//
// On a picture's root element: data-pivot="0.5 0", data-border="20 20 20 20" (in its own pixels), data-scale="1",
// data-alone="1" for one that is needed before all others and gets a file of its own.

#include "Drawing.h"
#include "Picture.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <set>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

using namespace std;
namespace fs = std::filesystem;

namespace {

const int ATLAS_SIZE = 2048;
const int PADDING = 2;
// A picture with a longer side than this is a texture of its own.
const int LARGEST_PACKED = 1300;
// Pictures with fewer pixels than this are drawn whole, and so are those of which an outline would save less.
const int SMALLEST_OUTLINED = 40000;
const float LEAST_SAVED = .08f;
const int STRIPS = 16;

// Folders whose name belongs to the sprite's name, with the pictures' scale and whether each is its own texture.
struct FolderRule {
	const char *name;
	float scale;
	bool isOwnTexture;
};
const FolderRule FOLDER_RULES[] = {
	{"Bg", 1.5f, true},
	{"Borders", 2.f, true},
	{"Decals", 2.f, true},
	{"Map", 1.5f, true},
	{"Particles", 2.f, false},
	{"Textures", 1.f, true},
};
const FolderRule OTHER_FOLDERS = {"", 2.f, false};
// The home screen needs these, and most other screens need some of them. They share the first textures.
const set<string> COMMON_FOLDERS = {"Particles", "home", "icons", "play", "stars", "ui"};

struct Sprite {
	string name;
	string folder;
	fs::path source;
	fs::path drawn;
	float scale = 1.f;
	bool isOwnTexture = false;
	int width = 0;
	int height = 0;
	nlohmann::json entry;
};

// A row of sprites in an atlas.
struct Shelf {
	int atlas;
	int y;
	int height;
	int x = 0;
};

string Fingerprint(const string &text)
{
	uint64_t hash = 14695981039346656037ull;
	for(unsigned char c : text)
		hash = (hash ^ c) * 1099511628211ull;
	char name[17];
	snprintf(name, sizeof name, "%016llx", static_cast<unsigned long long>(hash));
	return name;
}

void Run(vector<string> arguments)
{
	vector<char *> pointers;
	for(string &argument : arguments)
		pointers.push_back(argument.data());
	pointers.push_back(nullptr);
	pid_t process;
	int status = 0;
	if(posix_spawnp(&process, pointers[0], nullptr, nullptr, pointers.data(), environ))
		throw runtime_error("cannot start " + arguments[0]);
	if(waitpid(process, &status, 0) != process || status)
		throw runtime_error(arguments[0] + " failed");
}

vector<Sprite> FindSprites(const fs::path &art)
{
	vector<Sprite> sprites;
	for(const auto &entry : fs::recursive_directory_iterator(art)) {
		const fs::path relative = fs::relative(entry.path(), art);
		const string folder = relative.has_parent_path() ? relative.begin()->string() : "";
		if(relative.extension() != ".svg" || folder == "shared")
			continue;
		const FolderRule *rule = ranges::find(FOLDER_RULES, folder, &FolderRule::name);
		const bool isNamed = rule != end(FOLDER_RULES);
		if(!isNamed)
			rule = &OTHER_FOLDERS;

		Sprite sprite;
		sprite.name = (isNamed ? folder + "/" : "") + relative.stem().string();
		sprite.folder = folder;
		sprite.source = entry.path();
		sprite.scale = rule->scale;
		sprite.isOwnTexture = rule->isOwnTexture;
		sprites.push_back(sprite);
	}
	ranges::sort(sprites, {}, &Sprite::name);
	auto twin = ranges::adjacent_find(sprites, {}, &Sprite::name);
	if(twin != sprites.end())
		throw runtime_error("two pictures are named '" + twin->name + "'");
	return sprites;
}

// Draw the sprite unless the cache holds the same drawing already.
void Draw(Sprite &sprite, const Parts &parts, const fs::path &cache)
{
	Drawing drawing(sprite.source, parts);
	sprite.scale = drawing.Numbers("data-scale", {sprite.scale})[0];
	sprite.width = lround(drawing.Width() * sprite.scale);
	sprite.height = lround(drawing.Height() * sprite.scale);
	sprite.isOwnTexture |=
		max(sprite.width, sprite.height) > LARGEST_PACKED || drawing.Numbers("data-alone", {0.f})[0] != 0.f;

	vector<float> border = drawing.Numbers("data-border", {0.f, 0.f, 0.f, 0.f});
	for(float &side : border)
		side *= sprite.scale;
	sprite.entry = {{"w", sprite.width}, {"h", sprite.height}, {"pivot", drawing.Numbers("data-pivot", {.5f, .5f})},
		{"border", border}, {"pixelsPerUnit", 100.f * sprite.scale}};

	const string size = to_string(sprite.width) + "x" + to_string(sprite.height);
	string title = sprite.name;
	ranges::replace(title, '/', '-');
	const fs::path base = cache / (title + "-" + Fingerprint(size + drawing.Svg()));
	sprite.drawn = base.string() + ".png";
	if(fs::exists(sprite.drawn))
		return;
	const string svg = base.string() + ".svg";
	const string unfinished = base.string() + ".part";
	ofstream(svg) << drawing.Svg();
	Run({"rsvg-convert", "--width", to_string(sprite.width), "--height", to_string(sprite.height), "--output",
		unfinished, svg});
	fs::rename(unfinished, sprite.drawn);
	fs::remove(svg);
}

// Draw all sprites on all processors. Returns how many failed; each failure is reported.
int DrawAll(vector<Sprite> &sprites, const Parts &parts, const fs::path &cache)
{
	atomic<size_t> next = 0;
	atomic<int> failures = 0;
	vector<jthread> threads;
	for(unsigned i = 0; i < max(1u, thread::hardware_concurrency()); ++i)
		threads.emplace_back([&] {
			for(size_t index; (index = next++) < sprites.size();)
				try {
					Draw(sprites[index], parts, cache);
				} catch(const exception &error) {
					cerr << sprites[index].source.string() + ": " + error.what() + "\n";
					++failures;
				}
		});
	threads.clear();
	return failures;
}

// Find places for the sprites, folder by folder so that pictures seen together share a texture. Returns the height of
// each atlas.
vector<int> Pack(vector<Sprite *> sprites)
{
	ranges::sort(sprites, {}, [](const Sprite *sprite) {
		const string folder = COMMON_FOLDERS.contains(sprite->folder) ? "" : sprite->folder;
		return tuple(folder, -sprite->height, sprite->name);
	});
	vector<Shelf> shelves;
	vector<int> filled;
	for(Sprite *sprite : sprites) {
		const int width = sprite->width + 2 * PADDING;
		const int height = sprite->height + 2 * PADDING;
		auto shelf = ranges::find_if(shelves, [&](const Shelf &shelf) {
			return shelf.height >= height && shelf.height <= height * 3 / 2 + 8 && shelf.x + width <= ATLAS_SIZE;
		});
		if(shelf == shelves.end()) {
			auto atlas = ranges::find_if(filled, [&](int y) { return y + height <= ATLAS_SIZE; });
			if(atlas == filled.end())
				atlas = filled.insert(atlas, 0);
			shelf = shelves.insert(shelf, {int(atlas - filled.begin()), *atlas, height});
			*atlas += height;
		}
		sprite->entry["atlas"] = shelf->atlas;
		sprite->entry["x"] = shelf->x + PADDING;
		sprite->entry["y"] = shelf->y + PADDING;
		shelf->x += width;
	}
	return filled;
}

void RemoveOthers(const fs::path &folder, const set<fs::path> &wanted)
{
	vector<fs::path> others;
	for(const auto &entry : fs::recursive_directory_iterator(folder))
		if(entry.is_regular_file() && !wanted.contains(entry.path()))
			others.push_back(entry.path());
	for(const fs::path &other : others)
		fs::remove(other);
}

// Show every picture with its name in a cell of its own.
void DrawSheet(const vector<Sprite> &sprites, const fs::path &cache, const fs::path &sheet)
{
	const int width = 1800;
	const int cell = 150;
	ostringstream pictures;
	int x = 0;
	int y = 0;
	for(const Sprite &sprite : sprites) {
		pictures << "<image href=\"" << sprite.drawn.filename().string() << "\" x=\"" << x + 10 << "\" y=\"" << y + 10
				 << "\" width=\"" << cell - 20 << "\" height=\"" << cell - 44 << "\"/><text x=\"" << x + cell / 2
				 << "\" y=\"" << y + cell - 10 << "\">" << sprite.name << "</text>";
		x = (x + cell) % width;
		y += x ? 0 : cell;
	}
	const fs::path svg = cache / "sheet.svg";
	ofstream(svg)
		<< "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" << width << "\" height=\"" << y + cell
		<< "\"><rect width=\"100%\" height=\"100%\" fill=\"#55607a\"/><g font-family=\"Quicksand\" font-size=\"11\" "
		   "text-anchor=\"middle\" fill=\"#fff\">"
		<< pictures.str() << "</g></svg>";
	Run({"rsvg-convert", "--output", sheet, svg});
	fs::remove(svg);
}

// Describe where a picture is empty, if that is worth it.
void AddOutline(Sprite &sprite, const Picture &picture)
{
	if(picture.width * picture.height < SMALLEST_OUTLINED || sprite.entry["border"] != vector<float>(4, 0.f))
		return;
	const auto outline = picture.Outline(STRIPS);
	float filled = 0.f;
	for(int i = 0; i < STRIPS; ++i)
		filled += (outline[i][1] - outline[i][0] + outline[i + 1][1] - outline[i + 1][0]) / 2.f / STRIPS;
	if(filled < 1.f - LEAST_SAVED)
		sprite.entry["outline"] = outline;
}

int Make(const fs::path &art, const fs::path &output, const fs::path &cache, const fs::path &sheet)
{
	fs::create_directories(output);
	fs::create_directories(cache);
	const Parts parts(art / "shared");
	vector<Sprite> sprites = FindSprites(art);
	if(DrawAll(sprites, parts, cache))
		return 1;

	set<fs::path> written = {output / "atlas.json"};
	set<fs::path> cached;
	vector<Sprite *> packed;
	for(Sprite &sprite : sprites) {
		cached.insert(sprite.drawn);
		if(!sprite.isOwnTexture) {
			packed.push_back(&sprite);
			continue;
		}
		const fs::path file = output / (sprite.name + ".png");
		const Picture picture(sprite.drawn);
		picture.Save(file);
		AddOutline(sprite, picture);
		written.insert(file);
		sprite.entry["file"] = sprite.name + ".png";
	}

	vector<Picture> atlases;
	for(const int height : Pack(packed))
		atlases.emplace_back(ATLAS_SIZE, height);
	for(Sprite *sprite : packed) {
		const Picture picture(sprite->drawn);
		atlases[sprite->entry["atlas"].get<int>()].Paste(picture, sprite->entry["x"], sprite->entry["y"], PADDING);
		AddOutline(*sprite, picture);
	}
	for(size_t i = 0; i < atlases.size(); ++i) {
		const fs::path file = output / ("atlas-" + to_string(i) + ".png");
		atlases[i].Save(file);
		written.insert(file);
	}

	nlohmann::json index;
	for(const Sprite &sprite : sprites)
		index["sprites"][sprite.name] = sprite.entry;
	ofstream out(output / "atlas.json");
	out << index.dump(1, '\t') << '\n';
	if(!out.flush())
		throw runtime_error("cannot write " + (output / "atlas.json").string());
	RemoveOthers(output, written);
	RemoveOthers(cache, cached);
	if(!sheet.empty())
		DrawSheet(sprites, cache, sheet);
	cout << sprites.size() << " pictures, " << atlases.size() << " atlases\n";
	return 0;
}

} // namespace

int main(int count, char **arguments)
{
	if(count < 4 || count > 5 || any_of(arguments + 1, arguments + count, [](char *word) { return *word == '-'; })) {
		cerr << "usage: atlas ART_FOLDER OUTPUT_FOLDER CACHE_FOLDER [SHEET.png]\n";
		return 2;
	}
	try {
		return Make(arguments[1], arguments[2], arguments[3], count == 5 ? arguments[4] : "");
	} catch(const exception &error) {
		cerr << "atlas: " << error.what() << '\n';
		return 1;
	}
}
