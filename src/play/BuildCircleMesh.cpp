#include "play/BuildCircleMesh.h"

#include <algorithm>

#include "engine/render/MeshShapes.h"

namespace {

// On a whole circle.
constexpr float SEGMENTS = 60.f;

}

void BuildCircleMesh::Describe(Description<BuildCircleMesh> &d)
{
	d.Field("startAngle", &BuildCircleMesh::startAngle);
	d.Field("endAngle", &BuildCircleMesh::endAngle);
	d.Field("innerRadius", &BuildCircleMesh::innerRadius);
	d.Field("circleWidth", &BuildCircleMesh::circleWidth);
	d.Field("addCaps", &BuildCircleMesh::addCaps);
}

void BuildCircleMesh::LateUpdate()
{
	if(shown != vec4(startAngle, endAngle, innerRadius, circleWidth))
		Build();
}

void BuildCircleMesh::Build()
{
	shown = vec4(startAngle, endAngle, innerRadius, circleWidth);
	const float from = std::max(startAngle, 0.f), to = std::min(endAngle, 360.f);
	MeshRenderer &picture = *Owner().Get<MeshRenderer>();
	const int segments = std::max(int((to - from) / 360.f * SEGMENTS), 1);
	const auto make = addCaps && to - from < 360.f ? MeshShapes::RoundRing : MeshShapes::Ring;
	picture.mesh = to > from ? std::make_shared<Mesh>(make(innerRadius, outerRadius(), from, to, segments)) : nullptr;
}
