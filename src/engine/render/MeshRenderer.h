#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Describe.h"

// Shows a mesh. Its part i is drawn with material i; parts without a material are not drawn.
class MeshRenderer : public Renderer {
public:
	static void Describe(Description<MeshRenderer> &d);

	std::shared_ptr<Mesh> mesh;
	// A simple shape, see MeshShapes::Parse. False when the text names none.
	bool SetShape(const std::string &shape);

	Bounds WorldBounds() const override;
	void Draw(DrawList &list) const override;
};
