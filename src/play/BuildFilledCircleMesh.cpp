/*
 * Builds a disc as a fan of triangles around its middle, and again in LateUpdate when the number
 * of elements or the radius has changed since.
 */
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
	d.Field("uv1", &BuildFilledCircleMesh::uv1);
	d.Field("uv2", &BuildFilledCircleMesh::uv2);
}

void BuildFilledCircleMesh::LateUpdate()
{
	if(elements != savedElements || radius != savedRadius)
		RecalculateMesh();
}

void BuildFilledCircleMesh::RecalculateMesh()
{
	if(elements < LEAST_ELEMENTS) {
		Log::Warning("Number of elements can't be < 3");
		// The raised number goes back into the field before it is saved, or LateUpdate would see a
		// difference and warn each frame.
		elements = LEAST_ELEMENTS;
	}
	savedElements = elements;
	savedRadius = radius;
	MeshData disc;
	disc.positions = {vec3(0.f)};
	disc.uvs = {uv1};
	for(uint32_t i = 0, count = uint32_t(elements); i < count; ++i) {
		disc.positions.push_back(MeshShapes::OnCircle(radius, 360.f * float(i) / float(count)));
		disc.uvs.push_back(uv2);
		// Place 0 is the middle and the rim starts at 1. With 4 elements the last triangle is 0,
		// 4, 1, which closes the disc.
		disc.parts[0].insert(disc.parts[0].end(), {0, i + 1, (i + 1) % count + 1});
	}
	Owner().Get<MeshRenderer>()->mesh = std::make_shared<Mesh>(std::move(disc));
}
