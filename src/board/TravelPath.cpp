/*
 * Turns path data into a row of points with the distance travelled up to each, so that places can
 * be looked up by distance. A spline is first broken into short straight parts.
 */
#include "board/TravelPath.h"

#include <algorithm>

#include "core/Math.h"

namespace {

// A smooth way has that many parts a board unit, and never fewer than this.
constexpr float PARTS_PER_UNIT = 40.f;
constexpr int LEAST_PARTS = 150;

}

TravelPath::TravelPath(const PathData &data)
{
	if(!data.IsPath())
		return;
	isClosed = vec2(data.points.front()) == vec2(data.points.back());
	isSpline = data.spline && data.points.size() > 2;
	if(isSpline) {
		// A line of 3 units would give 120 parts and gets 150; one of 10 units gets 400.
		const int parts = std::max(LEAST_PARTS, int(Math::LineLength(data.points) * PARTS_PER_UNIT));
		for(int i = 0; i <= parts; ++i)
			points.emplace_back(Math::PointOnSpline(data.points, float(i) / float(parts)));
	} else
		points.assign(data.points.begin(), data.points.end());

	lengths.push_back(0.f);
	for(size_t i = 1; i < points.size(); ++i)
		lengths.push_back(lengths.back() + glm::distance(points[i - 1], points[i]));
}

// Needs a path with points, even for distance 0.
vec2 TravelPath::PointAt(float distance) const
{
	if(distance <= 0.f || Length() <= 0.f)
		return points.front();
	// The first entry not below the distance. With lengths 0, 2, 5 and distance 3, next is 2 and
	// part is 1/3. As the entry before is smaller, the division is never by zero.
	const size_t next = std::ranges::lower_bound(lengths, distance) - lengths.begin();
	if(next == points.size())
		return points.back();
	const float part = (distance - lengths[next - 1]) / (lengths[next] - lengths[next - 1]);
	return glm::mix(points[next - 1], points[next], part);
}

float TravelPath::DistanceAt(float share) const
{
	share = std::clamp(share, 0.f, 1.f);
	if(!isSpline || lengths.empty())
		return share * Length();
	// On a spline the share counts parts, not length, rounded to the nearest point: .5 of 150
	// parts is point 75.
	return lengths[size_t(share * float(lengths.size() - 1) + .5f)];
}
