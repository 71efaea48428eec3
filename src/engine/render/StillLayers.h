#pragma once

#include <memory>

#include "engine/render/Material.h"
#include "engine/render/Painter.h"

// The farthest layers of a view, such as a sky, mostly look as they did a moment ago. They are kept as one picture, and
// drawing them takes no more than copying it.
class StillLayers {
public:
	// Draw the first batches of the list into the image, or without one into the window, as far as they are still: all
	// but shadows.
	Painter::Present Draw(const DrawList &list, Color background, const RenderImage *image);

private:
	struct Layer {
		int look = 0; // of its texture
		Shading shading = Shading::Unlit;
		vec2 textureScale{1.f}, textureOffset{0.f};
		ScreenArea clip;
		std::vector<DrawList::Vertex> corners;
		bool operator==(const Layer &) const = default;
	};
	static std::vector<Layer> FindFlat(const DrawList &list);

	// Of the last frame.
	std::vector<Layer> layers;
	mat4 viewProjection{0.f};
	Color background{0.f};

	std::unique_ptr<RenderImage> picture;
	size_t drawn = 0; // how many are in it
};
