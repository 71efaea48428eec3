#include "play/BuildCircleMesh.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/render/MeshShapes.h"

namespace {

// On a whole circle.
constexpr float SEGMENTS = 60.f;
// Of its radius or width, for an edge that breathes.
constexpr float BREATH = .4f;

}

void BuildCircleMesh::Describe(Description<BuildCircleMesh> &d)
{
	d.Field("startAngle", &BuildCircleMesh::startAngle);
	d.Field("endAngle", &BuildCircleMesh::endAngle);
	d.Field("innerRadius", &BuildCircleMesh::innerRadius);
	d.Field("circleWidth", &BuildCircleMesh::circleWidth);
	d.Field("addCaps", &BuildCircleMesh::addCaps);
	d.Field("innerSinTime", &BuildCircleMesh::innerSinTime);
	d.Field("outerSinTime", &BuildCircleMesh::outerSinTime);
}

void BuildCircleMesh::LateUpdate()
{
	const bool breathes = innerSinTime != 0.f || outerSinTime != 0.f;
	if(breathes || shown != vec4(startAngle, endAngle, innerRadius, circleWidth))
		Build();
}

void BuildCircleMesh::Build()
{
	shown = vec4(startAngle, endAngle, innerRadius, circleWidth);
	const float from = std::max(startAngle, 0.f), to = std::min(endAngle, 360.f);
	MeshRenderer &picture = *Owner().Get<MeshRenderer>();
	const int segments = std::max(int((to - from) / 360.f * SEGMENTS), 1);
	const auto make = addCaps && to - from < 360.f ? MeshShapes::RoundRing : MeshShapes::Ring;
	const auto breath = [](float speed) { return BREATH * std::sin(float(Clock::Time()) * speed); };
	const float inner = innerRadius * (1.f + breath(innerSinTime));
	const float outer = outerRadius() + circleWidth * breath(outerSinTime);
	picture.mesh = to > from ? std::make_shared<Mesh>(make(inner, outer, from, to, segments)) : nullptr;
}
