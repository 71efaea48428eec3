/*
 * Turns a drawing, written as commands and points, into a closed polygon, and joins or cuts such
 * polygons. Trace reads the text with a Scanner and lets AddEdges replace each curve by straight
 * edges. Join and Bite find the two crossings, keep the stretch of the first outline that lies
 * outside the other, and close it with corners of the other; they count on clockwise outlines. The
 * first corner is not repeated at the end of a list, so the last edge wraps round to it.
 */
#include "level/authoring/OutlineDrawing.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <string>

#include "core/Math.h"
#include "core/Utils.h"

namespace OutlineDrawing {

namespace {

// How far an edge may leave the curve that it stands for.
constexpr float TOLERANCE = .005f;
constexpr int SAMPLES = 400;

// Reads commands and points one by one.
class Scanner {
public:
	Scanner(std::string_view text, float size) : rest(text), size(size) { Skip(); }

	bool HasMore() const { return !rest.empty(); }
	char Command()
	{
		const char command = rest[0];
		rest.remove_prefix(1);
		Skip();
		return command;
	}
	// Board units.
	float Number()
	{
		// A number runs to the next separator, so a command letter that follows it needs a space
		// or comma in front.
		const size_t end = std::min(rest.find_first_of(" ,\t\r\n"), rest.size());
		const float number = Utils::ParseFloat(rest.substr(0, end));
		rest.remove_prefix(end);
		Skip();
		return number * size;
	}
	vec2 Point()
	{
		// x is read in a statement of its own, because C++ does not fix the order in which
		// arguments are evaluated.
		const float x = Number();
		return vec2(x, Number());
	}

private:
	void Skip() { rest.remove_prefix(std::min(rest.find_first_not_of(" ,\t\r\n"), rest.size())); }

	std::string_view rest;
	float size;
};

// A stretch of the outline: its place from 0 to 1.
using Curve = std::function<vec2(float)>;

// A positive radius bulges to the left of the way from start to end, a negative one to the right,
// by half a circle at most. From (0, 0) to (6, 0) with radius 5, half is 3, the centre (3, -4) and
// the turn about -73.7 degrees.
Curve Arc(vec2 from, float radius, vec2 to)
{
	const vec2 chord = to - from;
	const float half = glm::length(chord) / 2.f;
	const float r = std::abs(radius);
	if(half > r)
		throw FormatError("an arc of radius " + Utils::ConvertToString(r) + " does not reach its end");
	const float side = radius > 0.f ? 1.f : -1.f;
	const vec2 left = vec2(-chord.y, chord.x) / (2.f * half);
	const vec2 centre = (from + to) / 2.f - left * side * std::sqrt(r * r - half * half);
	const float angle = -side * 2.f * std::asin(half / r) * Math::DEGREES;
	return [=](float t) { return centre + Math::RotateVector(from - centre, angle * t); };
}

Curve Bezier(vec2 a, vec2 b, vec2 c, vec2 d)
{
	return [=](float t) {
		const float s = 1.f - t;
		return s * s * s * a + 3.f * s * s * t * b + 3.f * s * t * t * c + t * t * t * d;
	};
}

// Add the corners after the curve's start, evenly spread.
void AddEdges(std::vector<vec2> &corners, const Curve &curve)
{
	std::vector<vec2> points;
	std::vector<float> way = {0.f};
	for(int i = 0; i <= SAMPLES; ++i) {
		points.push_back(curve(float(i) / SAMPLES));
		if(i > 0)
			way.push_back(way.back() + glm::distance(points[i - 1], points[i]));
	}
	// Caps the number of edges with MIN_EDGE in mind. The extra .03 leaves a margin, since a
	// straight edge is shorter than the bent stretch it spans.
	const int most = std::max(1, int(way.back() / (MIN_EDGE + .03f)));
	for(int count = 1;; ++count) {
		std::vector<vec2> edges = {points[0]};
		float error = 0.f;
		size_t from = 0;
		for(int i = 1; i <= count; ++i) {
			// The small step back lets the search end on a sample even when rounding lifts the
			// last end above the full length.
			const float end = way.back() * i / count - 1e-4f;
			const size_t to = std::lower_bound(way.begin(), way.end(), end) - way.begin();
			for(size_t k = from; k < to; ++k)
				error = std::max(error,
					glm::distance(points[k], Math::ClosestPointToPointOnLine(points[k], points[from], points[to])));
			edges.push_back(points[to]);
			from = to;
		}
		// Takes the fewest edges that keep within TOLERANCE, or settles for a coarser outline at
		// the cap.
		if(error > TOLERANCE && count < most)
			continue;
		corners.insert(corners.end(), edges.begin() + 1, edges.end());
		return;
	}
}

}

vec2 Rounded(vec2 point)
{
	return glm::round(point * 1000.f) / 1000.f;
}

std::vector<vec2> Trace(std::string_view drawing, bool isMirrored, float size)
{
	std::vector<vec2> corners;
	for(Scanner scanner(drawing, size); scanner.HasMore();) {
		const char command = scanner.Command();
		if((command == 'M') != corners.empty())
			throw FormatError("a drawing starts with its only M");
		if(command == 'M' || command == 'L') {
			corners.push_back(scanner.Point());
		} else if(command == 'A') {
			const float radius = scanner.Number();
			AddEdges(corners, Arc(corners.back(), radius, scanner.Point()));
		} else if(command == 'C') {
			const vec2 control1 = scanner.Point();
			const vec2 control2 = scanner.Point();
			AddEdges(corners, Bezier(corners.back(), control1, control2, scanner.Point()));
		} else {
			throw FormatError(std::string("unknown command ") + command);
		}
	}
	// Walks back to the start and adds each corner with x negated, leaving out those on the axis:
	// (0, 2), (1, 1), (0, -1) gains only (-1, 1).
	if(isMirrored)
		for(int i = int(corners.size()) - 1; i >= 0; --i)
			if(std::abs(corners[i].x) > 1e-3f)
				corners.push_back(vec2(-corners[i].x, corners[i].y));
	for(vec2 &corner : corners)
		corner = Rounded(corner);
	// Relies on the rounding above, without which a curve that returns to the start could miss it
	// by a hair.
	if(corners.size() > 1 && corners.front() == corners.back())
		corners.pop_back();
	if(corners.size() < 3)
		throw FormatError("a drawing needs three corners");
	return corners;
}

namespace {

// Where two outlines cross: on which edge of each, and how far along it.
struct Crossing {
	vec2 point;
	size_t edge, otherEdge;
	float way, otherWay;
};

float Cross(vec2 a, vec2 b)
{
	return a.x * b.y - a.y * b.x;
}

// The crossings at which the first outline leaves the other one and comes back.
std::pair<Crossing, Crossing> FindCrossings(const std::vector<vec2> &outline, const std::vector<vec2> &other)
{
	std::vector<Crossing> leaving, entering;
	for(size_t i = 0; i < outline.size(); ++i) {
		const vec2 edge = outline[(i + 1) % outline.size()] - outline[i];
		for(size_t k = 0; k < other.size(); ++k) {
			const vec2 otherEdge = other[(k + 1) % other.size()] - other[k];
			const float across = Cross(edge, otherEdge);
			if(across == 0.f)
				continue;
			const float way = Cross(other[k] - outline[i], otherEdge) / across;
			const float otherWay = Cross(other[k] - outline[i], edge) / across;
			// The end of an edge is left out, as it is the start of the next and would count
			// twice. Where the edge (1, 0) meets the right side (0, -1) of a clockwise outline,
			// across is -1, so it leaves.
			if(way >= 0.f && way < 1.f && otherWay >= 0.f && otherWay < 1.f)
				(across < 0.f ? leaving : entering).push_back({outline[i] + edge * way, i, k, way, otherWay});
		}
	}
	if(leaving.size() != 1 || entering.size() != 1)
		throw FormatError("the outlines must cross exactly twice");
	return {leaving[0], entering[0]};
}

// The corners from one place of an outline to another: which edge, and how far along it.
std::vector<vec2> Between(const std::vector<vec2> &outline, size_t edge, float way, size_t lastEdge, float lastWay)
{
	std::vector<vec2> corners;
	// With the end ahead on the same edge there are no corners between; with the end behind, the
	// way goes once round. With 5 corners, edge 3 to edge 1 gives corners 4, 0 and 1.
	for(bool isThere = edge == lastEdge && way <= lastWay; !isThere; isThere = edge == lastEdge) {
		edge = (edge + 1) % outline.size();
		corners.push_back(outline[edge]);
	}
	return corners;
}

// What of the outline lies beside the other one, closed by a stretch of the other's corners.
std::vector<vec2> Close(const std::vector<vec2> &outline, const Crossing &leaving, const Crossing &entering,
	const std::vector<vec2> &stretch)
{
	std::vector<vec2> corners = Between(outline, leaving.edge, leaving.way, entering.edge, entering.way);
	corners.push_back(entering.point);
	corners.insert(corners.end(), stretch.begin(), stretch.end());
	corners.push_back(leaving.point);
	// A crossing may lie close to a corner, which leaves a short edge to remove.
	return WithoutShortEdges(std::move(corners));
}

}

std::vector<vec2> Join(const std::vector<vec2> &outline, const std::vector<vec2> &other)
{
	// The other outline is followed forwards from where the first enters it, which is the part
	// that sticks out.
	const auto [leaving, entering] = FindCrossings(outline, other);
	return Close(outline, leaving, entering,
		Between(other, entering.otherEdge, entering.otherWay, leaving.otherEdge, leaving.otherWay));
}

std::vector<vec2> Bite(const std::vector<vec2> &outline, const std::vector<vec2> &other)
{
	const auto [leaving, entering] = FindCrossings(outline, other);
	std::vector<vec2> inside =
		Between(other, leaving.otherEdge, leaving.otherWay, entering.otherEdge, entering.otherWay);
	// Between gave the part inside the outline from leaving to entering, but Close needs it from
	// entering to leaving. A square from (0, 0) to (2, 2), bitten by a block from (1, .5) to (3,
	// 1.5), gets (1, 1.5) and (1, .5) between its crossings.
	std::reverse(inside.begin(), inside.end());
	return Close(outline, leaving, entering, inside);
}

std::vector<vec2> WithoutShortEdges(std::vector<vec2> corners)
{
	const auto at = [&](size_t i) { return corners[i % corners.size()]; };
	// How much the outline changes without that corner.
	const auto bend = [&](size_t i) {
		const vec2 before = at(i + corners.size() - 1);
		return glm::distance(at(i), Math::ClosestPointToPointOnLine(at(i), before, at(i + 1)));
	};
	// Removes one corner at a time, the end of the shortest edge that bends the outline less, and
	// measures anew. It stops at three corners, so a triangle may keep a short edge.
	while(corners.size() > 3) {
		size_t shortest = 0;
		for(size_t i = 1; i < corners.size(); ++i)
			if(glm::distance(at(i), at(i + 1)) < glm::distance(at(shortest), at(shortest + 1)))
				shortest = i;
		if(glm::distance(at(shortest), at(shortest + 1)) >= MIN_EDGE)
			break;
		const size_t next = (shortest + 1) % corners.size();
		corners.erase(corners.begin() + (bend(shortest) < bend(next) ? shortest : next));
	}
	return corners;
}

}
