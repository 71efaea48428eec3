#include "core/MeshSplitter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <tuple>

#include "core/Triangulator.h"

namespace {

// Corners this near to the plane lie on it.
constexpr float ON_PLANE = 1e-5f;

struct Vertex {
	vec3 position, normal;
	vec2 uv;
	Color color;
	float distance;
};

// Orders places, so that one place is found again whatever face it belongs to.
struct ByPlace {
	bool operator()(const vec3 &a, const vec3 &b) const { return std::tie(a.x, a.y, a.z) < std::tie(b.x, b.y, b.z); }
};

using Loop = std::vector<vec3>;

// One half in the making.
class Half {
public:
	Half(const MeshData &whole) : whole(whole) {}

	// Add a face that has been cut to this half.
	void AddFace(const std::vector<Vertex> &corners, size_t part)
	{
		const uint32_t first = uint32_t(mesh.positions.size());
		for(const Vertex &corner : corners)
			Add(corner);
		for(uint32_t i = 2; i < corners.size(); ++i)
			mesh.parts[part].insert(mesh.parts[part].end(), {first, first + i - 1, first + i});
	}
	// Add a face that was not cut; its corners stay shared with the faces around it.
	void AddWhole(const std::array<uint32_t, 3> &corners, const std::array<Vertex, 3> &vertices, size_t part)
	{
		for(size_t i = 0; i < 3; ++i) {
			const auto [it, isNew] = taken.try_emplace(corners[i], uint32_t(mesh.positions.size()));
			if(isNew)
				Add(vertices[i]);
			mesh.parts[part].push_back(it->second);
		}
	}
	void Add(const Vertex &vertex)
	{
		mesh.positions.push_back(vertex.position);
		if(!whole.normals.empty())
			mesh.normals.push_back(vertex.normal);
		if(!whole.uvs.empty())
			mesh.uvs.push_back(vertex.uv);
		if(!whole.colors.empty())
			mesh.colors.push_back(vertex.color);
	}

	MeshData mesh;

private:
	const MeshData &whole;
	std::map<uint32_t, uint32_t> taken; // by the corner's number in the whole mesh
};

Vertex Read(const MeshData &mesh, uint32_t index, const Plane &plane)
{
	const vec3 position = mesh.positions[index];
	const float distance = glm::dot(plane.normal, position) + plane.distance;
	return {position, mesh.normals.empty() ? vec3(0.f) : mesh.normals[index],
		mesh.uvs.empty() ? vec2(0.f) : mesh.uvs[index], mesh.colors.empty() ? Color(1.f) : mesh.colors[index],
		std::abs(distance) < ON_PLANE ? 0.f : distance};
}

// Where the edge crosses the plane. Faces that share an edge get the same place to the last bit.
Vertex Cross(Vertex a, Vertex b)
{
	if(ByPlace()(b.position, a.position))
		std::swap(a, b);
	const float t = a.distance / (a.distance - b.distance);
	const vec3 normal = glm::mix(a.normal, b.normal, t);
	const float length = glm::length(normal);
	return {glm::mix(a.position, b.position, t), length > 0.f ? normal / length : normal, glm::mix(a.uv, b.uv, t),
		glm::mix(a.color, b.color, t), 0.f};
}

// The part of a triangle on one side (1 or -1) of the plane.
std::vector<Vertex> Clip(const std::array<Vertex, 3> &triangle, float side)
{
	std::vector<Vertex> kept;
	for(size_t i = 0; i < 3; ++i) {
		const Vertex &corner = triangle[i], &next = triangle[(i + 1) % 3];
		if(corner.distance * side >= 0.f)
			kept.push_back(corner);
		if(corner.distance * next.distance < 0.f)
			kept.push_back(Cross(corner, next));
	}
	return kept;
}

// The open edges of the positive half, which run round the cut.
class Rim {
public:
	// Note the edges of a face of that half which lie in the plane. Where two such faces meet, nothing is open.
	void Add(const std::vector<Vertex> &corners)
	{
		for(size_t i = 0; i < corners.size(); ++i) {
			const Vertex &from = corners[i], &to = corners[(i + 1) % corners.size()];
			if(from.distance != 0.f || to.distance != 0.f || from.position == to.position)
				continue;
			const auto [first, last] = edges.equal_range(to.position);
			const auto back = std::find_if(first, last, [&](const auto &edge) { return edge.second == from.position; });
			if(back != last)
				edges.erase(back);
			else
				edges.emplace(from.position, to.position);
		}
	}
	std::vector<Loop> TakeLoops()
	{
		std::vector<Loop> loops;
		while(!edges.empty()) {
			Loop loop;
			for(auto edge = edges.begin(); edge != edges.end(); edge = edges.find(loop.back())) {
				if(loop.empty())
					loop.push_back(edge->first);
				loop.push_back(edge->second);
				edges.erase(edge);
			}
			loop.pop_back();
			if(loop.size() > 2)
				loops.push_back(std::move(loop));
		}
		return loops;
	}

private:
	std::multimap<vec3, vec3, ByPlace> edges;
};

// Two directions in the plane that make a right-handed picture of it together with its normal.
std::pair<vec3, vec3> AxesOf(vec3 normal)
{
	const vec3 other = std::abs(normal.y) < .9f ? vec3(0.f, 1.f, 0.f) : vec3(1.f, 0.f, 0.f);
	const vec3 x = glm::normalize(glm::cross(other, normal));
	return {x, glm::cross(normal, x)};
}

float AreaOf(const Loop &loop)
{
	float twice = 0.f;
	for(size_t i = 0; i < loop.size(); ++i) {
		const vec3 &a = loop[i], &b = loop[(i + 1) % loop.size()];
		twice += a.x * b.y - b.x * a.y;
	}
	return twice * .5f;
}

bool Contains(const Loop &loop, vec3 point)
{
	bool inside = false;
	for(size_t i = 0; i < loop.size(); ++i) {
		const vec3 &a = loop[i], &b = loop[(i + 1) % loop.size()];
		if((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
			inside = !inside;
	}
	return inside;
}

bool Crosses(vec3 a, vec3 b, vec3 c, vec3 d)
{
	auto turn = [](vec3 p, vec3 q, vec3 r) { return (q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x); };
	return turn(a, b, c) * turn(a, b, d) < 0.f && turn(c, d, a) * turn(c, d, b) < 0.f;
}

// Join a hole to the outline around it by a seam that is walked both ways.
void JoinHole(Loop &outline, const Loop &hole)
{
	auto isFree = [&](vec3 from, vec3 to) {
		for(const Loop *loop : {&std::as_const(outline), &hole})
			for(size_t i = 0; i < loop->size(); ++i)
				if(Crosses(from, to, (*loop)[i], (*loop)[(i + 1) % loop->size()]))
					return false;
		return true;
	};
	const auto start = std::ranges::max_element(hole, {}, &vec3::x);
	size_t best = 0;
	float nearest = INFINITY;
	for(size_t i = 0; i < outline.size(); ++i)
		if(const float distance = glm::distance(outline[i], *start); distance < nearest && isFree(outline[i], *start)) {
			nearest = distance;
			best = i;
		}
	Loop way(start, hole.end());
	way.insert(way.end(), hole.begin(), start + 1);
	way.push_back(outline[best]);
	outline.insert(outline.begin() + best + 1, way.begin(), way.end());
}

// Turn loops into outlines without holes. Holes run the other way round than what they are in.
std::vector<Loop> JoinHoles(std::vector<Loop> loops)
{
	std::ranges::sort(loops, std::greater(), [](const Loop &loop) { return std::abs(AreaOf(loop)); });
	std::vector<Loop> outlines;
	std::vector<Loop> shapes; // the outlines as they were
	for(const Loop &loop : loops) {
		const bool isHole = !loops.empty() && AreaOf(loop) * AreaOf(loops[0]) < 0.f;
		size_t around = shapes.size();
		for(size_t i = 0; i < shapes.size(); ++i)
			if(isHole && Contains(shapes[i], loop[0]))
				around = i;
		if(around < shapes.size()) {
			JoinHole(outlines[around], loop);
		} else {
			outlines.push_back(loop);
			shapes.push_back(loop);
		}
	}
	return outlines;
}

// Close both halves over the open rim.
void AddCaps(Half &above, Half &below, Rim &rim, const Plane &plane, size_t part, float scale)
{
	const auto [x, y] = AxesOf(plane.normal);
	std::vector<Loop> loops = rim.TakeLoops();
	std::map<vec3, vec3, ByPlace> places; // where a point of the flat picture is in the mesh
	for(Loop &loop : loops)
		for(vec3 &point : loop) {
			const vec3 flat(glm::dot(x, point), glm::dot(y, point), 0.f);
			places[flat] = point;
			point = flat;
		}
	for(const Loop &outline : JoinHoles(std::move(loops))) {
		std::vector<uint32_t> triangles;
		Triangulate(outline, triangles);
		const uint32_t firstAbove = uint32_t(above.mesh.positions.size());
		const uint32_t firstBelow = uint32_t(below.mesh.positions.size());
		for(const vec3 &point : outline) {
			const vec2 uv = vec2(point) * scale + .5f;
			above.Add({places[point], -plane.normal, uv, Color(1.f), 0.f});
			below.Add({places[point], plane.normal, uv, Color(1.f), 0.f});
		}
		for(size_t i = 0; i < triangles.size(); i += 3) {
			for(size_t k : {0, 1, 2})
				above.mesh.parts[part].push_back(firstAbove + triangles[i + k]);
			for(size_t k : {0, 2, 1})
				below.mesh.parts[part].push_back(firstBelow + triangles[i + k]);
		}
	}
}

}

std::pair<MeshData, MeshData> MeshSplitter::Split(
	const MeshData &mesh, const Plane &plane, size_t capPart, float capScale)
{
	Half above(mesh), below(mesh);
	Rim rim;
	for(size_t part = 0; part < mesh.parts.size(); ++part) {
		const std::vector<uint32_t> &indexes = mesh.parts[part];
		for(size_t i = 0; i + 2 < indexes.size(); i += 3) {
			const std::array<uint32_t, 3> corners = {indexes[i], indexes[i + 1], indexes[i + 2]};
			const std::array<Vertex, 3> triangle = {
				Read(mesh, corners[0], plane), Read(mesh, corners[1], plane), Read(mesh, corners[2], plane)};
			const auto [lowest, highest] =
				std::minmax({triangle[0].distance, triangle[1].distance, triangle[2].distance});
			// A face in the plane closes the half that it looks away from.
			const vec3 facing =
				glm::cross(triangle[1].position - triangle[0].position, triangle[2].position - triangle[0].position);
			const bool isFlat = lowest == 0.f && highest == 0.f;
			if(isFlat ? glm::dot(facing, plane.normal) < 0.f : lowest >= 0.f) {
				above.AddWhole(corners, triangle, part);
				rim.Add({triangle.begin(), triangle.end()});
			} else if(highest <= 0.f) {
				below.AddWhole(corners, triangle, part);
			} else {
				const std::vector<Vertex> kept = Clip(triangle, 1.f);
				above.AddFace(kept, part);
				rim.Add(kept);
				below.AddFace(Clip(triangle, -1.f), part);
			}
		}
	}
	AddCaps(above, below, rim, plane, capPart, capScale);
	return {std::move(above.mesh), std::move(below.mesh)};
}
