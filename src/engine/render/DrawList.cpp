/*
 * Gathers the shapes of one view into batches. AddQuads and AddMesh sort them into solids and
 * others, marked with the areas that Begin set last. BeginOrder moves both to the final list,
 * solids first, so Batches lacks the last order until Finish has run.
 */
#include "engine/render/DrawList.h"

#include <algorithm>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace {

// How far back a shape looks for its like. More finds little.
constexpr int LOOK_BACK = 24;

bool Overlap(const ScreenArea &a, const ScreenArea &b)
{
	// Areas that merely touch do not overlap.
	return a.min.x < b.max.x && b.min.x < a.max.x && a.min.y < b.max.y && b.min.y < a.max.y;
}

}

float Viewpoint::PixelsPerUnit(vec3 world) const
{
	// In perspective w is the distance, in an orthographic view 1. The limit keeps places at or
	// behind the viewer from dividing by zero or less.
	const float distance = std::max((viewProjection * vec4(world, 1.f)).w, .01f);
	// With a halfHeight of 5.68 this is 1 / 5.68, which makes 100 pixels a unit in a picture 1136
	// high.
	const float perUnit = glm::length(vec3(viewProjection[0].y, viewProjection[1].y, viewProjection[2].y));
	return pixels.y * .5f * perUnit / distance;
}

ScreenArea Viewpoint::AreaOf(const Bounds &box) const
{
	// Starts inside out. A box beside the screen, with x from 3 to 4, ends with min 2 and max 1,
	// which is empty.
	ScreenArea area{vec2(2.f), vec2(-2.f)};
	float nearest = 2.f, farthest = -2.f;
	bool reachesBehind = false;
	// One corner, and the ways along the box's sides from there.
	const vec4 first = viewProjection * vec4(box.min, 1.f);
	const vec3 size = box.Size();
	const vec4 right = viewProjection[0] * size.x, up = viewProjection[1] * size.y, away = viewProjection[2] * size.z;
	const int corners = size.z > 0.f ? 8 : 4;
	for(int corner = 0; corner < corners; ++corner) {
		vec4 seen = first;
		if(corner & 1)
			seen += right;
		if(corner & 2)
			seen += up;
		if(corner & 4)
			seen += away;
		// Dividing by such a w would mirror the corner to the wrong side.
		if(seen.w <= 0.f) {
			reachesBehind = true;
			continue;
		}
		const vec3 shown = vec3(seen) / seen.w;
		area = {glm::min(area.min, vec2(shown)), glm::max(area.max, vec2(shown))};
		nearest = std::min(nearest, shown.z);
		farthest = std::max(farthest, shown.z);
	}
	// A box around the viewer can cover anything.
	if(reachesBehind && nearest <= 1.f)
		return {};
	// When all corners lie behind the viewer, nearest is still 2, and the box counts as out of
	// view here.
	if(nearest > 1.f || farthest < -1.f)
		return {vec2(0.f), vec2(0.f)};
	return {glm::max(area.min, vec2(-1.f)), glm::min(area.max, vec2(1.f))};
}

void DrawList::Begin(const ScreenArea &covers, const ScreenArea &clip)
{
	this->covers = covers;
	this->clip = clip;
}

void DrawList::BeginOrder()
{
	const bool hasSolids = !solids.empty();
	if(hasSolids)
		solids.front().startsOrder = true;
	std::ranges::move(solids, std::back_inserter(batches));
	for(Batch &batch : others) {
		batch.isAmongSolids = hasSolids;
		batches.push_back(std::move(batch));
	}
	// Emptying others also keeps later shapes from joining a batch of this order.
	solids.clear();
	others.clear();
}

DrawList::Batch &DrawList::FindBatch(const Fill &fill)
{
	int tries = LOOK_BACK;
	// Searches from the newest batch back. An unlike batch that overlaps ends the search, since
	// joining anything before it would draw the new shape beneath it.
	for(auto batch = others.rbegin(); batch != others.rend() && tries; ++batch, --tries) {
		if(!batch->mesh && batch->fill == fill && batch->clip == clip) {
			batch->covers = {glm::min(batch->covers.min, covers.min), glm::max(batch->covers.max, covers.max)};
			return *batch;
		}
		if(Overlap(batch->covers, covers))
			break;
	}
	Batch &batch = others.emplace_back();
	batch.fill = fill;
	batch.covers = covers;
	batch.clip = clip;
	return batch;
}

DrawList::Vertex *DrawList::AddQuads(const Fill &fill, size_t count)
{
	std::vector<uint32_t> &indexes = FindBatch(fill).indexes;
	uint32_t first = vertices.size();
	// This can move all vertices, so the pointer returned holds only until the next call.
	vertices.resize(first + count * 4);
	for(size_t i = 0; i < count; ++i, first += 4)
		indexes.insert(indexes.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
	return &vertices[vertices.size() - count * 4];
}

void DrawList::AddMesh(const Mesh &mesh, size_t part, const mat4 &toWorld, const Material &material, Color tint)
{
	if(mesh.Data().parts[part].empty() || material.color.a * tint.a <= 0.f)
		return;
	const bool isSolid =
		IsLit(material.shading) && material.shading != Shading::LitBlended && material.color.a * tint.a >= 1.f;
	Batch &batch = (isSolid ? solids : others).emplace_back();
	batch.fill = {material.texture.get(), &material, false};
	batch.covers = covers;
	batch.clip = clip;
	batch.mesh = &mesh;
	batch.part = part;
	batch.toWorld = toWorld;
	batch.tint = tint;
	batch.isSolid = isSolid;
	if(isSolid) {
		// The edges go among the others, which are drawn after all solids of the order and can
		// thus blend over them.
		Batch &edges = others.emplace_back(batch);
		edges.isSolid = false;
		edges.isEdges = true;
	}
}

uint32_t DrawList::Pack(Color color, bool additive)
{
	// Red .5 at opacity .5 is stored as 64 and the opacity as 128. Red takes the lowest byte.
	const float alpha = std::clamp(color.a, 0.f, 1.f);
	const vec3 covered = glm::clamp(vec3(color), 0.f, 1.f) * (alpha * 255.f) + .5f;
	return uint32_t(covered.r) | uint32_t(covered.g) << 8 | uint32_t(covered.b) << 16 |
		   (additive ? 0 : uint32_t(alpha * 255.f + .5f) << 24);
}
