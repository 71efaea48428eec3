#pragma once

#include <memory>

#include "engine/base/MeshData.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Describe.h"

// A mesh ready for drawing. It can be shared, and replaced at any time by new data.
class Mesh {
public:
	Mesh() = default;
	explicit Mesh(MeshData data) { Set(std::move(data)); }
	~Mesh();

	const MeshData &Data() const { return data; }
	void Set(MeshData value);
	// In the mesh's own units.
	const Bounds &LocalBounds() const { return bounds; }

private:
	friend class Graphics;
	MeshData data;
	Bounds bounds;
	bool changed = true;
	unsigned vertices = 0, indexes = 0, layout = 0;
};

// Shows a mesh. Its part i is drawn with material i; parts without a material are not drawn.
class MeshRenderer : public Renderer {
public:
	static void Describe(Description<MeshRenderer> &d);

	std::shared_ptr<Mesh> mesh;

	Bounds WorldBounds() const override;
	void Draw(DrawList &list) const override;
};
