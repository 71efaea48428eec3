#include "play/BuildFilledCircleMesh.h"

#include "engine/base/Log.h"
#include "engine/render/MeshShapes.h"

namespace {

constexpr int LEAST_ELEMENTS = 3;

}

void BuildFilledCircleMesh::Describe(Description<BuildFilledCircleMesh> &d)
{
	d.Field("elements", &BuildFilledCircleMesh::elements);
	d.Field("radius", &BuildFilledCircleMesh::radius);
}

void BuildFilledCircleMesh::LateUpdate()
{
	if(elements != shownElements || radius != shownRadius)
		Build();
}

void BuildFilledCircleMesh::Build()
{
	if(elements < LEAST_ELEMENTS) {
		Log::Warning("Number of elements can't be < 3");
		elements = LEAST_ELEMENTS;
	}
	shownElements = elements;
	shownRadius = radius;
	Owner().Get<MeshRenderer>()->mesh = std::make_shared<Mesh>(MeshShapes::Ring(0.f, radius, 0.f, 360.f, elements));
}
