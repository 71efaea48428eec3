#pragma once

#include <vector>

#include "engine/base/MeshData.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Describe.h"

struct Band;

// Draws a line through points as a textured strip, with mitred joins and, if wanted, end caps.
class LineRenderer : public Renderer {
public:
	static void Describe(Description<LineRenderer> &d);

	std::vector<vec3> points;
	// "x,y,x,y,...": how templates write them.
	void SetPoints(const std::vector<float> &numbers);
	// One for the whole line, or one a point.
	std::vector<float> widths{.1f};
	std::vector<Color> colors{Color(1.f)};
	bool closed = false;
	// Points are in the world, not relative to the object.
	bool inWorld = false;
	// Drawn as a smooth curve through the points, in so many pieces between two; 0 is straight.
	int smoothness = 0;
	// How long one repeat of the picture is; 0 stretches it once over the whole.
	float textureLength = 0.f;
	float textureOffset = 0.f;
	// Drawn for the right end of a line; the start mirrors them.
	std::shared_ptr<const Sprite> startCap, endCap;

	Bounds WorldBounds() const override;
	void Draw(DrawList &list) const override;
	// The line as a mesh, for baking: the strip is part 0, the caps are part 1.
	MeshData ToMesh() const;

private:
	Band MakeBand() const;
};
