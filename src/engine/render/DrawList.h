#pragma once

#include <vector>

#include "engine/base/Vectors.h"

class Material;
class Mesh;
class Texture;

// A part of the screen, which runs from (-1, -1) to (1, 1).
struct ScreenArea {
	vec2 min{-1.f}, max{1.f};
	bool IsEmpty() const { return min.x >= max.x || min.y >= max.y; }
	bool operator==(const ScreenArea &) const = default;
};

// From where and how a picture is seen.
struct Viewpoint {
	mat4 viewProjection{1.f};
	vec4 eye{0.f, 0.f, -1.f, 0.f}; // a place, or with w = 0 the direction towards the viewer
	ivec2 pixels{1};

	// How many pixels a unit takes there.
	float PixelsPerUnit(vec3 world) const;
	// The part of the screen that a box covers; empty when it is out of view.
	ScreenArea AreaOf(const Bounds &box) const;
};

// What one camera sees in one frame, in the order in which it is drawn. Renderers add their shapes; shapes that look
// alike are joined, even across others, as long as nothing between them is covered that should not be.
class DrawList {
public:
	struct Vertex {
		vec3 position;  // in the world
		uint32_t color; // see Pack
		vec2 uv;
		vec2 edge{0.f}; // text only: the distance at which glyphs end, and how sharply
		bool operator==(const Vertex &) const = default;
	};
	// What a flat shape is filled with: a plain colour without a texture.
	struct Fill {
		const Texture *texture = nullptr;
		const Material *material = nullptr; // none is a plain picture
		bool isText = false;
		bool operator==(const Fill &) const = default;
	};
	// A piece of the picture that is drawn in one go: triangles of the list's vertices, or a part of a mesh.
	struct Batch {
		Fill fill;
		ScreenArea covers;
		ScreenArea clip;
		std::vector<uint32_t> indexes;
		const Mesh *mesh = nullptr;
		size_t part = 0;
		mat4 toWorld{1.f};
		Color tint{1.f};
		bool isSolid = false;       // hides what is behind it
		bool isEdges = false;       // smooths the edges of a solid, over what is behind it
		bool isAmongSolids = false; // can be hidden by them
		bool startsOrder = false;   // forgets the solids before it
	};

	explicit DrawList(const Viewpoint &view) : view(view) {}

	// What is added from here on covers no more than this, and shows only within clip.
	void Begin(const ScreenArea &covers, const ScreenArea &clip);
	// What is added from here on covers all that was added before.
	void BeginOrder();
	// Everything has been added.
	void Finish() { BeginOrder(); }

	// Room for four vertices a shape, to be filled in the order lower left, upper left, upper right, lower right.
	Vertex *AddQuads(const Fill &fill, size_t count);
	void AddMesh(const Mesh &mesh, size_t part, const mat4 &toWorld, const Material &material, Color tint);

	const Viewpoint &View() const { return view; }
	const std::vector<Vertex> &Vertices() const { return vertices; }
	const std::vector<Batch> &Batches() const { return batches; }

	// A colour as vertices hold it: multiplied with its opacity. Additive colours cover nothing.
	static uint32_t Pack(Color color, bool additive = false);

private:
	Batch &FindBatch(const Fill &fill);

	const Viewpoint view;
	ScreenArea covers, clip;
	std::vector<Vertex> vertices;
	std::vector<Batch> batches;
	std::vector<Batch> solids, others; // of the order that is being filled
};
