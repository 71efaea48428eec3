#pragma once

#include "engine/render/MeshRenderer.h"

// A flat disc of so many segments, three at least. It follows both values as they change.
class BuildFilledCircleMesh : public Component {
public:
	static void Describe(Description<BuildFilledCircleMesh> &d);

	int elements = 16;
	float radius = .5f;
	// Where the middle and the rim lie in the picture.
	vec2 uv1{0.f, 0.f}, uv2{0.f, 1.f};

	void RecalculateMesh();

protected:
	void Created() override { RecalculateMesh(); }
	void LateUpdate() override;

private:
	// As it was last built.
	int savedElements = 0;
	float savedRadius = 0.f;
};
