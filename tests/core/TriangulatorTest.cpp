#include "core/Triangulator.h"

#include <algorithm>
#include <cmath>
#include <random>

#include <gtest/gtest.h>

namespace {

// Twice the area, positive when the points run clockwise.
double ClockwiseArea(const std::vector<vec3> &points, std::span<const uint32_t> indexes)
{
	double area = 0;
	for(size_t i = 0; i < indexes.size(); ++i) {
		const vec3 &a = points[indexes[i]], &b = points[indexes[(i + 1) % indexes.size()]];
		area += double(b.x) * a.y - double(a.x) * b.y;
	}
	return area;
}

// Clockwise around the origin, in and out at random, with straight corners and repeated points on the way.
std::vector<vec3> Star(std::mt19937 &random, int corners)
{
	std::uniform_real_distribution<float> radius(.3f, 4.f);
	std::vector<vec3> points;
	for(int i = 0; i < corners; ++i) {
		const float angle = -6.2831855f * float(i) / float(corners), r = radius(random);
		const vec3 corner(r * std::cos(angle), r * std::sin(angle), 0.f);
		if(!points.empty() && random() % 4 == 0)
			points.push_back((points.back() + corner) * .5f);
		points.insert(points.end(), 1 + (random() % 8 == 0), corner);
	}
	return points;
}

// Triangles that all run clockwise and together have the outline's area neither overlap nor leave a hole.
TEST(Triangulator, CoversOutlinesExactly)
{
	std::mt19937 random(7);
	for(int corners = 3; corners < 200; ++corners) {
		std::vector<vec3> points = Star(random, corners);
		std::vector<uint32_t> outline(points.size());
		for(uint32_t i = 0; i < outline.size(); ++i)
			outline[i] = i;
		const double area = ClockwiseArea(points, outline);
		if(corners % 2)
			std::reverse(points.begin(), points.end());

		std::vector<uint32_t> triangles;
		Triangulate(points, triangles);
		ASSERT_EQ(triangles.size(), (points.size() - 2) * 3);
		double covered = 0;
		for(size_t i = 0; i < triangles.size(); i += 3) {
			const double part = ClockwiseArea(points, std::span(triangles).subspan(i, 3));
			ASSERT_GT(part, -1e-5) << corners;
			covered += part;
		}
		ASSERT_NEAR(covered, area, area * 1e-5) << corners;
	}
}

}
