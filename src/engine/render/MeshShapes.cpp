/*
 * Builds simple meshes from formulas that turn a place in the unit square into a position and a
 * normal. Grid samples such a formula row by row and joins the samples into triangles; the shapes
 * differ in the formula they pass, and Box appends six grids. Parse picks a shape by its name and
 * the count of its sizes.
 */
#include "engine/render/MeshShapes.h"

#include <cmath>
#include <sstream>

namespace {

// Fill a grid of (columns + 1) × (rows + 1) vertices. make gives each from its place, 0..1 along both ways; seen from
// the front, columns run to the right and rows up.
template<class Make>
MeshData Grid(int columns, int rows, Make make)
{
	MeshData mesh;
	for(int row = 0; row <= rows; ++row)
		for(int column = 0; column <= columns; ++column) {
			const vec2 place(float(column) / float(columns), float(row) / float(rows));
			const auto [position, normal] = make(place);
			mesh.positions.push_back(position);
			mesh.normals.push_back(normal);
			mesh.uvs.push_back(place);
			if(!row || !column)
				continue;
			// Triangles run clockwise as seen from the front. With one column and one row, here is
			// 3 and below is 1, which gives 0 2 3 and 0 3 1.
			const uint32_t here = uint32_t(mesh.positions.size()) - 1, below = here - uint32_t(columns) - 1;
			mesh.parts[0].insert(mesh.parts[0].end(), {below - 1, here - 1, here, below - 1, here, below});
		}
	return mesh;
}

using Vertex = std::pair<vec3, vec3>;

// To the right of straight up.
vec2 Clockwise(float radians)
{
	return {std::sin(radians), std::cos(radians)};
}

void Append(MeshData &mesh, const MeshData &other)
{
	// Taken before the positions grow; shifted by it, the other mesh's indexes find their own
	// vertices here.
	const uint32_t first = uint32_t(mesh.positions.size());
	mesh.positions.insert(mesh.positions.end(), other.positions.begin(), other.positions.end());
	mesh.normals.insert(mesh.normals.end(), other.normals.begin(), other.normals.end());
	mesh.uvs.insert(mesh.uvs.end(), other.uvs.begin(), other.uvs.end());
	for(uint32_t index : other.parts[0])
		mesh.parts[0].push_back(first + index);
}

}

MeshData MeshShapes::Quad(vec2 size)
{
	return Grid(1, 1, [&](vec2 at) { return Vertex(vec3((at - .5f) * size, 0.f), vec3(0.f, 0.f, -1.f)); });
}

MeshData MeshShapes::Box(vec3 size)
{
	MeshData mesh;
	for(int axis = 0; axis < 3; ++axis)
		for(const float side : {-1.f, 1.f}) {
			vec3 normal(0.f), right(0.f);
			normal[axis] = side;
			right[(axis + 1) % 3] = 1.f;
			// Up flips with side, which keeps the winding clockwise from outside. On the face
			// towards -z, right is +x and up is +y, as in Quad.
			const vec3 up = glm::cross(right, normal);
			Append(mesh, Grid(1, 1, [&](vec2 at) {
				return Vertex((normal * .5f + right * (at.x - .5f) + up * (at.y - .5f)) * size, normal);
			}));
		}
	return mesh;
}

MeshData MeshShapes::Sphere(float radius, int segments)
{
	return Grid(segments, segments / 2, [&](vec2 at) {
		// Rows climb from the lower pole to the upper. Columns start towards the viewer, and the
		// last one stands where the first does, but with the other end of the picture.
		const vec2 round = Clockwise(at.x * glm::two_pi<float>()), upright = Clockwise((1.f - at.y) * glm::pi<float>());
		const vec3 normal(round.x * upright.x, upright.y, -round.y * upright.x);
		return Vertex(normal * radius, normal);
	});
}

MeshData MeshShapes::Ring(float innerRadius, float outerRadius, float from, float to, int segments)
{
	return Grid(segments, 1, [&](vec2 at) {
		return Vertex(
			OnCircle(glm::mix(innerRadius, outerRadius, at.y), glm::mix(from, to, at.x)), vec3(0.f, 0.f, -1.f));
	});
}

vec3 MeshShapes::OnCircle(float radius, float degrees)
{
	return vec3(Clockwise(glm::radians(degrees)) * radius, 0.f);
}

MeshData MeshShapes::Torus(float radius, float thickness, int segments, int sides)
{
	return Grid(segments, sides, [&](vec2 at) {
		const vec2 way = Clockwise(at.x * glm::two_pi<float>()), tube = Clockwise(at.y * glm::two_pi<float>());
		// The tube starts towards the viewer and turns outwards first. With radius 1 and thickness
		// .2, the torus reaches out to 1.1.
		const vec3 normal(way * tube.x, -tube.y);
		return Vertex(vec3(way * radius, 0.f) + normal * (thickness * .5f), normal);
	});
}

std::optional<MeshData> MeshShapes::Parse(std::string_view text)
{
	std::istringstream words{std::string(text)};
	std::string name;
	words >> name;
	std::vector<float> sizes;
	for(float size; words >> size;)
		sizes.push_back(size);
	// Reading stops at the end or at a word that is no number. In "Quad 2 x" the x is left over,
	// so the text is refused.
	if(!words.eof())
		return std::nullopt;
	if(name == "Quad" && sizes.size() == 2)
		return Quad({sizes[0], sizes[1]});
	if(name == "Box" && sizes.size() == 3)
		return Box({sizes[0], sizes[1], sizes[2]});
	if(name == "Sphere" && sizes.size() == 1)
		return Sphere(sizes[0]);
	if(name == "Ring" && sizes.size() == 2)
		return Ring(sizes[0], sizes[1]);
	if(name == "Ring" && sizes.size() == 4)
		return Ring(sizes[0], sizes[1], sizes[2], sizes[3]);
	if(name == "Torus" && sizes.size() == 2)
		return Torus(sizes[0], sizes[1]);
	return std::nullopt;
}
