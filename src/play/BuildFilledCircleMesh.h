#pragma once

#include "engine/render/MeshRenderer.h"

// A flat disc of so many segments, three at least. It follows both values as they change.
class BuildFilledCircleMesh : public Component {
public:
	static void Describe(Description<BuildFilledCircleMesh> &d);

	int elements = 16;
	float radius = .5f;

protected:
	void Created() override { Build(); }
	void LateUpdate() override;

private:
	void Build();

	// As it was last built.
	int shownElements = 0;
	float shownRadius = 0.f;
};
