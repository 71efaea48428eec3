/*
 * Keeps a list of places with their ages and turns it into a Band whenever bounds or drawing are
 * asked for. LateUpdate ages the points, drops the outdated ones and then adds the object's place,
 * so a new point starts at age 0. Width, colour and the remaining share of life follow from each
 * point's age.
 */
#include "engine/render/TrailRenderer.h"

#include "engine/base/Clock.h"
#include "engine/render/Band.h"
#include "engine/scene/Object.h"

void TrailRenderer::Describe(Description<TrailRenderer> &d)
{
	d.Base<Renderer>();
	d.Field("lifetime", &TrailRenderer::lifetime);
	d.Field("startWidth", &TrailRenderer::startWidth);
	d.Field("endWidth", &TrailRenderer::endWidth);
	d.Field("startColor", &TrailRenderer::startColor);
	d.Field("endColor", &TrailRenderer::endColor);
	d.Field("minDistance", &TrailRenderer::minDistance);
	d.Field("useRealTime", &TrailRenderer::useRealTime);
	d.Field("followsObject", &TrailRenderer::followsObject);
}

void TrailRenderer::AddPoint(vec3 world)
{
	if(points.empty() || glm::distance(points.back().position, world) >= minDistance)
		points.push_back({world, 0.f});
}

void TrailRenderer::LateUpdate()
{
	const float seconds = useRealTime ? Clock::RealDelta() : Clock::Delta();
	for(Point &point : points)
		point.age += seconds;
	// One point older than the lifetime stays, so that the end shrinks instead of jumping.
	while(points.size() > 1 && points[1].age >= lifetime)
		points.erase(points.begin());
	// The point kept for the shrinking end has no neighbour left to shrink towards, so it goes
	// too.
	if(points.size() == 1 && points[0].age >= lifetime)
		points.clear();
	if(followsObject)
		AddPoint(Owner().WorldPosition());
}

Band TrailRenderer::MakeBand() const
{
	Band band;
	auto add = [&](vec3 position, float age) {
		const float share = std::min(age / lifetime, 1.f);
		band.points.push_back({position, glm::mix(startWidth, endWidth, share),
			glm::mix(startColor, endColor, share) * color, 1.f - share});
	};
	for(size_t i = 0; i < points.size(); ++i) {
		const Point &point = points[i];
		if(point.age > lifetime && i + 1 < points.size()) {
			const Point &next = points[i + 1];
			// Cuts the oldest stretch where the age equals the lifetime: with .3 and ages .35 and
			// .25, the end lies halfway between the two points.
			add(glm::mix(point.position, next.position, (point.age - lifetime) / (point.age - next.age)), lifetime);
		} else {
			add(point.position, point.age);
		}
	}
	// The object may have moved less than minDistance since the last point; this joins the ribbon
	// to it without storing a point.
	if(followsObject && !points.empty() && points.back().position != Owner().WorldPosition())
		add(Owner().WorldPosition(), 0.f);
	return band;
}

Bounds TrailRenderer::WorldBounds() const
{
	return MakeBand().GetBounds();
}

void TrailRenderer::Draw(DrawList &list) const
{
	const bool additive = !materials.empty() && materials[0] && materials[0]->shading == Shading::Additive;
	MakeBand().Draw(list, FillWith(nullptr), false, additive);
}
