#pragma once

#include "engine/render/Texture.h"

class Material;
struct MeshData;

// A texture that is drawn by the program: cameras draw into it in place of the screen, or code draws meshes into it.
class RenderImage {
public:
	explicit RenderImage(ivec2 size);
	std::shared_ptr<Texture> Picture() const { return picture; }

	void Clear(Color color);
	// Draw at once, over what is there. place leads from the mesh's units to the picture, whose lower left corner is
	// (0, 0) and whose upper right corner is (1, 1).
	void Draw(const MeshData &mesh, const Material &material, const mat4 &place, Color tint = Color(1.f));
	// Its pixels as they are now: rows from the bottom, four bytes each with premultiplied opacity. Transparent black
	// without a context.
	PixelBytes Read() const;

	// Copy it to another of its size, or without one to the window.
	void CopyTo(const RenderImage *other) const;

	// Make it the picture that OpenGL draws into.
	void Bind() const;

private:
	std::shared_ptr<Texture> picture;
	mutable GpuObject frame{GpuObject::Kind::FrameBuffer};
	mutable GpuObject depth{GpuObject::Kind::RenderBuffer};
};
