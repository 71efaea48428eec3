/*
 * Builds the triangles of a ring from its angles, radii and places in the picture. LateUpdate asks
 * for this each frame, but a new mesh is made only when the steps or sizes differ from the saved
 * shape, when an edge breathes or when a refresh is forced.
 */
#include "play/BuildCircleMesh.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/render/MeshShapes.h"

namespace {

// Of its radius or width, for an edge that breathes.
constexpr float BREATH = .4f;
// Degrees that an end piece takes, at least and with a ring as wide as its hole.
constexpr float CAP_MIN = 2.f, CAP_MAX = 30.f;

}

void BuildCircleMesh::Describe(Description<BuildCircleMesh> &d)
{
	d.Field("elements", &BuildCircleMesh::elements);
	d.Field("startAngle", &BuildCircleMesh::startAngle);
	d.Field("endAngle", &BuildCircleMesh::endAngle);
	d.Field("innerRadius", &BuildCircleMesh::innerRadius);
	d.Field("circleWidth", &BuildCircleMesh::circleWidth);
	d.Field("addCaps", &BuildCircleMesh::addCaps);
	d.Field("uv1", &BuildCircleMesh::uv1);
	d.Field("uv2", &BuildCircleMesh::uv2);
	d.Field("innerSinTime", &BuildCircleMesh::innerSinTime);
	d.Field("outerSinTime", &BuildCircleMesh::outerSinTime);
}

void BuildCircleMesh::LateUpdate()
{
	RecalculateMesh(uv1, uv2, std::exchange(isOld, false));
}

void BuildCircleMesh::RecalculateMesh(vec2 uvOne, vec2 uvTwo, bool forceRefresh)
{
	const float from = std::max(startAngle, 0.f), to = std::min(endAngle, 360.f);
	const float step = 360.f / float(std::max(elements, 1));
	// With 60 elements a step is 6 degrees, so 0 to 100 degrees gives steps 0 to 16, the last at
	// 96. The last step stays below the number of elements, because the one at 360 would lie on
	// step 0.
	const int first = int(std::ceil(from / step)), last = std::min(int(std::floor(to / step)), elements - 1);
	const int count = last - first + 1;
	const Shape shape{first, last, from <= 0.f && to >= 360.f, innerRadius, circleWidth};
	MeshRenderer &picture = *Owner().Get<MeshRenderer>();
	// One step alone spans no area, so the ring is hidden. This comes before the early return, so
	// a ring that grows back to its saved shape shows again with the mesh it had.
	picture.SetEnabled(count > 1);
	const bool breathes = innerSinTime != 0.f || outerSinTime != 0.f;
	if(count <= 1 || (!forceRefresh && !breathes && shape == saved))
		return;
	saved = shape;

	// A speed of 0 gives a breath of 0 at whatever time, which leaves that edge at its plain
	// radius.
	const auto breath = [](float speed) { return BREATH * std::sin(float(Clock::Time()) * speed); };
	const float inner = innerRadius * (1.f + breath(innerSinTime));
	const float outer = outerRadius() + circleWidth * breath(outerSinTime);
	MeshData ring;
	// Two places at an angle, one on each edge.
	const auto addPair = [&](float angle, float further) {
		ring.positions.insert(
			ring.positions.end(), {MeshShapes::OnCircle(inner, angle), MeshShapes::OnCircle(outer, angle)});
		ring.uvs.insert(ring.uvs.end(), {uvOne + vec2(further, 0.f), uvTwo + vec2(further, 0.f)});
	};
	const auto join = [&](int pair, int next) {
		// Pair n has its inner place at index 2n and its outer one at 2n + 1. Joining pairs 1 and
		// 2 gives the triangles 2, 3, 5 and 2, 5, 4.
		const uint32_t a = uint32_t(pair) * 2, b = uint32_t(next) * 2;
		ring.parts[0].insert(ring.parts[0].end(), {a, a + 1, b + 1, a, b + 1, b});
	};
	for(int i = 0; i < count; ++i) {
		addPair(float(first + i) * step, 0.f);
		if(i > 0)
			join(i - 1, i);
	}
	if(shape.isWhole) {
		join(count - 1, 0);
	} else if(addCaps) {
		// A width of .1 around a radius of .5 is a fifth, which makes caps of 7.6 degrees.
		const float cap = glm::mix(CAP_MIN, CAP_MAX, glm::clamp(circleWidth / innerRadius, 0.f, 1.f));
		addPair(from - cap, 1.f);
		addPair(to + cap, 1.f);
		// The caps were added last, as pairs count and count + 1. The one at the start is joined
		// towards pair 0 and the other away from the last step, so that all triangles wind the
		// same way.
		join(count, 0);
		join(count - 1, count + 1);
	}
	picture.mesh = std::make_shared<Mesh>(std::move(ring));
}
