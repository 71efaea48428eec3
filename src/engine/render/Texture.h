#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Vectors.h"

// A picture for drawing. Pixels are rows from the top, four bytes each with premultiplied opacity. The copy on the
// graphics card is made when it is first drawn, so pictures work without a window too.
class Texture {
public:
	Texture(ivec2 size, std::vector<uint8_t> pixels, bool repeats = false);
	~Texture();

	// The picture of that name from the resources ("Textures/Bamboo"), or a plain one and an error in the log.
	static std::shared_ptr<Texture> Load(const std::string &name);
	// A PNG or JPEG picture from outside: at most maxSide pixels a side, or none.
	static std::shared_ptr<Texture> Decode(std::string_view file, int maxSide);

	ivec2 Size() const { return size; }

private:
	friend class Graphics;
	friend class RenderImage;
	ivec2 size;
	std::vector<uint8_t> pixels;
	bool repeats;
	unsigned handle = 0;
};

// A part of a texture that is drawn as one picture: where it is, where its centre lies and how large it is in the
// world.
struct Sprite {
	std::string name;
	std::shared_ptr<Texture> texture;
	vec2 uvMin{0.f}, uvMax{1.f};
	vec2 size{0.f};       // units
	vec2 pivot{.5f, .5f}; // 0..1 from the lower left
	vec4 border{0.f};     // units that do not stretch: left, bottom, right, top

	// The sprite of that name, or none and an error in the log.
	static std::shared_ptr<const Sprite> Load(const std::string &name);
	static std::shared_ptr<const Sprite> Of(std::shared_ptr<Texture> texture, float pixelsPerUnit = 100.f);
};

class Material;
struct MeshData;

// A texture that is drawn by the program: cameras draw into it in place of the screen, or code draws meshes into it.
class RenderImage {
public:
	explicit RenderImage(ivec2 size);
	~RenderImage();
	std::shared_ptr<Texture> Picture() const { return picture; }

	void Clear(Color color);
	// Draw at once, over what is there. place leads from the mesh's units to the picture, whose lower left corner is
	// (0, 0) and whose upper right corner is (1, 1).
	void Draw(const MeshData &mesh, const Material &material, const mat4 &place, Color tint = Color(1.f));

private:
	friend class Graphics;
	std::shared_ptr<Texture> picture;
	unsigned frame = 0, depth = 0;
};
