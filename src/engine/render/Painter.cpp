/*
 * Turns draw lists into OpenGL calls. Begin uploads a list's loose vertices as one stream; then
 * each batch sets depth, clip and blending, picks a shader by the abilities its fill needs, and
 * draws either a mesh or the next stretch of the stream, which firstIndex tracks. SetLight comes
 * before the lists it lights: it draws the casters into the shadow map and leaves the results
 * bound for them. The counter view tells each shader when its view and light values are out of
 * date.
 */
#include "engine/render/Painter.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <span>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/render/GlyphSheet.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace {

Painter *painter = nullptr;

// The pictures a shader reads, by the place where they are bound.
enum Unit { PictureUnit, NormalUnit, FireUnit, MaskUnit, ShadowUnit, DistantShadowUnit };

// The numbers repeat the bits of Painter::Ability and must change together with them. The names
// reach the shader source.
constexpr std::pair<unsigned, const char *> ABILITY_NAMES[] = {{1, "TEXTURE"}, {2, "TEXT"}, {4, "LIT"},
	{8, "NORMAL_MAP"}, {16, "SHADOWED"}, {32, "SHADOWS"}, {64, "FIRE"}, {128, "MASKED"}, {256, "CASTING"},
	{512, "EDGES"}, {1024, "COPIED"}};

using DrawnVertex = DrawList::Vertex;
constexpr GpuMesh::Input STREAM_INPUTS[] = {{Shader::Position, 3, offsetof(DrawnVertex, position)},
	{Shader::Paint, 4, offsetof(DrawnVertex, color), true}, {Shader::TexturePlace, 2, offsetof(DrawnVertex, uv)},
	{Shader::Edge, 2, offsetof(DrawnVertex, edge)}};

std::vector<std::string> NamesOf(unsigned abilities)
{
	std::vector<std::string> names;
	for(const auto &[ability, name] : ABILITY_NAMES)
		if(abilities & ability)
			names.emplace_back(name);
	return names;
}

template<class T>
T ValueOf(const std::map<std::string, T, std::less<>> &values, std::string_view name, T usual)
{
	const auto it = values.find(name);
	return it == values.end() ? usual : it->second;
}

// A null picture leaves the unit as it was. Unit 0 is made active again because other code here
// binds its picture without choosing a unit.
void BindPicture(Unit unit, const std::shared_ptr<Texture> &texture)
{
	if(!texture)
		return;
	glActiveTexture(GL_TEXTURE0 + unit);
	glBindTexture(GL_TEXTURE_2D, texture->Number());
	glActiveTexture(GL_TEXTURE0);
}

// Blending adds the colour to what lies beneath, scaled by 1 - alpha. Red at alpha .5 becomes (.5,
// 0, 0, .5) and covers half; additive, it becomes (.5, 0, 0, 0) and dims nothing beneath.
vec4 Premultiplied(Color color, bool additive)
{
	return {vec3(color) * color.a, additive ? 0.f : color.a};
}

void SetClip(const ScreenArea &clip, ivec2 size)
{
	const bool isWhole = clip == ScreenArea();
	(isWhole ? glDisable : glEnable)(GL_SCISSOR_TEST);
	if(isWhole)
		return;
	// From -1..1 to pixels: at a width of 800, -.5 to .5 becomes 200 to 600. Areas from ShadeOn
	// can be inside out, and glScissor refuses negative sizes, hence the floor of 0.
	const vec2 from = glm::round((clip.min + 1.f) * .5f * vec2(size));
	const vec2 to = glm::round((clip.max + 1.f) * .5f * vec2(size));
	glScissor(int(from.x), int(from.y), std::max(int(to.x - from.x), 0), std::max(int(to.y - from.y), 0));
}

void SetDepth(const DrawList::Batch &batch)
{
	if(batch.startsOrder) {
		// glClear obeys both the scissor and the depth mask, so leftovers of the last batch would
		// spare some depths. SetClip must follow, as it sets the scissor anew.
		glDisable(GL_SCISSOR_TEST);
		glDepthMask(GL_TRUE);
		glClear(GL_DEPTH_BUFFER_BIT);
	}
	(batch.isSolid || batch.isAmongSolids ? glEnable : glDisable)(GL_DEPTH_TEST);
	// Batches among solids are tested against the depths but leave none, so they don't hide each
	// other.
	glDepthMask(batch.isSolid);
	// Pictures lie flat on solid surfaces without sinking in.
	(batch.isAmongSolids ? glEnable : glDisable)(GL_POLYGON_OFFSET_FILL);
}

}

Painter::Painter()
{
	painter = this;
	glFrontFace(GL_CW);
	glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
	glDepthFunc(GL_LEQUAL);
	glPolygonOffset(-1.f, -8.f);
	// Pictures face the viewer.
	glVertexAttrib4f(Shader::Normal, 0.f, 0.f, -1.f, 0.f);
}

Painter::~Painter()
{
	painter = nullptr;
}

Painter *Painter::Running()
{
	return painter;
}

unsigned Painter::AbilitiesOf(const DrawList::Fill &fill) const
{
	unsigned abilities = fill.isText ? Text : fill.texture ? Textured : Plain;
	if(!fill.material)
		return abilities;
	// Without shadows both bits go, so a Shadowed fill is drawn with its plain abilities. Draw and
	// DrawFirst rely on this.
	const unsigned shadows = hasShadows ? Shadows : Plain;
	switch(fill.material->shading) {
	case Shading::Lit:
	case Shading::LitBlended:
	case Shading::FireBlend:
		return abilities | Lit | shadows | (fill.material->normalMap ? NormalMapped : Plain) |
			   (fill.material->shading == Shading::FireBlend ? Fire : Plain);
	case Shading::Shadowed:
		return abilities | (shadows ? Shadowed | Shadows : unsigned(Plain));
	case Shading::Masked:
		return abilities | Masked;
	case Shading::Unlit:
	case Shading::Additive:
		break;
	}
	return abilities;
}

const Shader &Painter::UseShader(unsigned abilities, const Viewpoint &seen)
{
	auto it = programs.find(abilities);
	if(it == programs.end()) {
		// Made at first use and kept. References into a std::map stay valid while others are
		// added, so callers may hold the result.
		it = programs.emplace(abilities, Program{Shader("surface.vert", "surface.frag", NamesOf(abilities))}).first;
		it->second.shader.Use();
		// Surfaces that merely receive shadows read the distant map, others the near one. A
		// program keeps its samplers, so they are set once.
		const Unit shadows = abilities & Shadowed ? DistantShadowUnit : ShadowUnit;
		for(const auto &[name, unit] : {std::pair{"picture", PictureUnit}, {"normalMap", NormalUnit},
				{"fireTexture", FireUnit}, {"mask", MaskUnit}, {"shadowMap", shadows}})
			it->second.shader.Set(name, int(unit));
	}
	auto &[shader, knownView] = it->second;
	shader.Use();
	// Programs start at view 0, and the counter rises before the first drawing, so a new shader
	// gets its values here. Later batches of the same view skip them.
	if(knownView == view)
		return shader;
	knownView = view;
	shader.Set("viewProjection", seen.viewProjection);
	if(abilities & Lit) {
		shader.Set("eye", seen.eye);
		shader.Set("lightPlace", light.place);
		shader.Set("lightColor", light.color);
		shader.Set("ambientAbove", light.ambientAbove);
		shader.Set("ambientBelow", light.ambientBelow);
	}
	if(abilities & Shadows) {
		shader.Set("toShadowMap", toShadowMap);
		shader.Set("farthest", ShadowMap::FARTHEST);
	}
	if(abilities & Casting)
		shader.Set("depthOfView", 4.f * LightValues::SHADOW_REACH);
	return shader;
}

void Painter::SetFill(const Shader &shader, const DrawList::Fill &fill) const
{
	glBindTexture(GL_TEXTURE_2D, fill.isText    ? GlyphSheet::Shared().Number()
								 : fill.texture ? fill.texture->Number()
												: 0);
	// The shader still holds the value of the last fill, so one without a material must reset it.
	shader.Set("uvPlace", vec4(1.f, 1.f, 0.f, 0.f));
	if(!fill.material)
		return;
	const Material &material = *fill.material;
	shader.Set("uvPlace", vec4(material.textureScale, material.textureOffset));
	if(IsLit(material.shading)) {
		BindPicture(NormalUnit, material.normalMap);
		shader.Set("shininess", material.shininess);
		shader.Set("relief", material.relief);
	}
	if(material.shading == Shading::FireBlend) {
		BindPicture(FireUnit, ValueOf(material.textures, "fireTexture", {}));
		shader.Set("fire", ValueOf(material.floats, "fire", 0.f));
		// Wrapped at 1000 seconds, since a float loses its fine steps as the time grows.
		shader.Set("time", float(std::fmod(Clock::Time(), 1000.)));
	}
	if(material.shading == Shading::Masked) {
		BindPicture(MaskUnit, ValueOf(material.textures, "maskTexture", {}));
		shader.Set("maskRect", ValueOf(material.vectors, "maskRect", vec4(0.f, 0.f, 1.f, 1.f)));
		shader.Set("maskInverted", ValueOf(material.floats, "maskInverted", 0.f));
	}
}

void Painter::Upload(const DrawList &list)
{
	std::vector<std::span<const uint32_t>> indexes;
	// The order must be that of the batches, because Draw finds its stretch by adding up their
	// counts. A mesh batch must bring no indexes, for its drawing doesn't move firstIndex.
	for(const DrawList::Batch &batch : list.Batches())
		indexes.emplace_back(batch.indexes);
	stream.Set(list.Vertices(), STREAM_INPUTS, indexes);
}

void Painter::Draw(const DrawList::Batch &batch, const Shader &shader, size_t &firstIndex)
{
	++calls;
	const Material *material = batch.fill.material;
	if(!batch.mesh) {
		glDisable(GL_CULL_FACE);
		// Loose vertices stand in the world already and carry their own colours.
		shader.Set("toWorld", mat4(1.f));
		shader.Set("tint", vec4(1.f));
		stream.Draw(firstIndex, batch.indexes.size());
		firstIndex += batch.indexes.size();
		return;
	}
	(IsLit(material->shading) ? glEnable : glDisable)(GL_CULL_FACE);
	// A mirroring matrix has a negative determinant and turns the winding round, so the other side
	// is culled.
	glCullFace(glm::determinant(batch.toWorld) < 0.f ? GL_FRONT : GL_BACK);
	shader.Set("toWorld", batch.toWorld);
	shader.Set("tint", Premultiplied(material->color * batch.tint, material->shading == Shading::Additive));
	batch.mesh->Draw(batch.part);
}

void Painter::DrawEdges(const DrawList::Batch &batch, const Viewpoint &seen)
{
	++calls;
	const Shader &shader = UseShader(AbilitiesOf(batch.fill) | Edges, seen);
	SetFill(shader, batch.fill);
	// UseShader gives the eye to lit shaders only, but edges of unlit meshes need it too.
	shader.Set("eye", seen.eye);
	// The size of a pixel where the screen runs from -1 to 1: .0025 at a width of 800.
	shader.Set("pixel", 2.f / vec2(seen.pixels));
	shader.Set("toWorld", batch.toWorld);
	shader.Set("tint", Premultiplied(batch.fill.material->color * batch.tint, false));
	glDisable(GL_CULL_FACE);
	batch.mesh->DrawEdges(batch.part);
}

void Painter::Begin(const DrawList &list, ivec2 size)
{
	++view;
	Upload(list);
	glViewport(0, 0, size.x, size.y);
}

void Painter::End()
{
	// A later glClear outside would otherwise be held back by the last batch's state.
	glDisable(GL_SCISSOR_TEST);
	glDepthMask(GL_TRUE);
}

void Painter::Draw(const DrawList::Batch &batch, const Viewpoint &seen, ivec2 size, size_t &firstIndex)
{
	SetDepth(batch);
	SetClip(batch.clip, size);
	(batch.isSolid ? glDisable : glEnable)(GL_BLEND);
	if(batch.isEdges)
		return DrawEdges(batch, seen);
	const Shader &shader = UseShader(AbilitiesOf(batch.fill), seen);
	SetFill(shader, batch.fill);
	Draw(batch, shader, firstIndex);
}

void Painter::DrawShadows(
	const DrawList::Batch &batch, const DrawList &list, ivec2 size, const Texture &copy, size_t &firstIndex)
{
	SetDepth(batch);
	// The batch is in the picture already, so it is redrawn just where a shadow can reach it. The
	// shader takes the finished colours from copy, bound in place of the fill's own texture, and
	// blending is off because the result replaces what is there.
	SetClip(ShadeOn(batch, list), size);
	glDisable(GL_BLEND);
	const Shader &shader = UseShader(AbilitiesOf(batch.fill) | Copied, list.View());
	glBindTexture(GL_TEXTURE_2D, copy.Number());
	Draw(batch, shader, firstIndex);
}

void Painter::Draw(const DrawList &list, ivec2 size, Present present)
{
	Begin(list, size);
	size_t firstIndex = 0;
	for(size_t i = 0; i < list.Batches().size(); ++i) {
		const DrawList::Batch &batch = list.Batches()[i];
		// With a count of 3 out of 5, batches 0 and 1 are passed over, 2 gets its shadows if it
		// can show them, and 3 and 4 are drawn in full. Passed batches still move firstIndex, or
		// the next would draw their triangles. The picture must be set when a shadowed batch ends
		// the present ones.
		if(i >= present.count)
			Draw(batch, list.View(), size, firstIndex);
		else if(i + 1 == present.count && AbilitiesOf(batch.fill) & Shadowed)
			DrawShadows(batch, list, size, *present.picture, firstIndex);
		else
			firstIndex += batch.indexes.size();
	}
	End();
}

void Painter::DrawFirst(const DrawList &list, ivec2 size, size_t count)
{
	Begin(list, size);
	// Switched off for AbilitiesOf, which then picks shaders without shadows, and put back for the
	// lists that follow. count must not exceed the number of batches.
	const bool hadShadows = std::exchange(hasShadows, false);
	size_t firstIndex = 0;
	for(const DrawList::Batch &batch : std::span(list.Batches()).first(count))
		Draw(batch, list.View(), size, firstIndex);
	hasShadows = hadShadows;
	End();
}

ScreenArea Painter::ShadeOn(const DrawList::Batch &batch, const DrawList &list) const
{
	const auto corner = [&](size_t i) { return list.Vertices()[batch.indexes[i]].position; };
	const vec3 start = corner(0), facing = glm::cross(corner(1) - start, corner(2) - start);
	const vec3 way = light.target - light.place;
	const float approach = glm::dot(way, facing);
	// More than two triangles need not lie in one plane, and light along the plane would divide by
	// almost zero. Both fall back to the whole clip.
	if(batch.indexes.size() > 6 || std::abs(approach) < 1e-6f)
		return batch.clip;
	// Each corner of the casters' space throws its shadow there. Shadows are soft, and so a little wider.
	constexpr float SPREAD = 3.f * 2.f * LightValues::SHADOW_REACH / ShadowMap::DISTANT_SIDE;
	// Starts inside out, so that the first corner sets both ends.
	ScreenArea area{vec2(1.f), vec2(-1.f)};
	for(int i = 0; i < 8; ++i) {
		const vec3 from(i & 1 ? casterSpace.max.x + SPREAD : casterSpace.min.x - SPREAD,
			i & 2 ? casterSpace.max.y + SPREAD : casterSpace.min.y - SPREAD,
			i & 4 ? casterSpace.max.z : casterSpace.min.z);
		// Follows the light's way to the batch's plane. With the plane at z 0, facing (0, 0, -1),
		// a corner at z -2 and way (0, 0, 1), the factor is -2 / -1 = 2, which ends at z 0.
		const vec3 shadow = from + way * (glm::dot(start - from, facing) / approach);
		const vec4 seen = list.View().viewProjection * vec4(shadow, 1.f);
		area = {glm::min(area.min, vec2(seen) / seen.w), glm::max(area.max, vec2(seen) / seen.w)};
	}
	return {glm::max(area.min, batch.clip.min), glm::min(area.max, batch.clip.max)};
}

void Painter::SetLight(const LightValues &values, const Casters *casters)
{
	light = values;
	static const bool isPossible = ShadowMap::IsPossible();
	hasShadows = casters && isPossible;
	if(!hasShadows)
		return;
	// The casters are seen from the light, so shaders that remember another view must be told
	// again.
	++view;
	// Places on the map run from 0 to 1. Distances count in units from the target, which keeps them small and exact.
	const mat4 toMap =
		glm::scale(glm::translate(mat4(1.f), vec3(.5f, .5f, 0.f)), vec3(.5f, .5f, 2.f * LightValues::SHADOW_REACH));
	const DrawList &list = casters->list;
	// An x of -1 lands at 0 and an x of 1 at 1. Depths of -1..1 spread over four times
	// SHADOW_REACH, the same length that casting shaders get as depthOfView.
	toShadowMap = toMap * list.View().viewProjection;
	casterSpace = casters->space;

	// This replaces the stream, so the light must not be set between Begin and End.
	Upload(list);
	shadowMap.Begin();
	glEnable(GL_DEPTH_TEST);
	glDepthMask(GL_TRUE);
	glDisable(GL_BLEND);
	glDisable(GL_POLYGON_OFFSET_FILL);
	size_t firstIndex = 0;
	ScreenArea area{vec2(1.f), vec2(-1.f)};
	for(const DrawList::Batch &batch : list.Batches()) {
		if(batch.isEdges)
			continue;
		const Shader &shader = UseShader((batch.fill.texture ? Textured : Plain) | Casting, list.View());
		shader.Set("uvPlace", vec4(1.f, 1.f, 0.f, 0.f));
		glBindTexture(GL_TEXTURE_2D, batch.fill.texture ? batch.fill.texture->Number() : 0);
		Draw(batch, shader, firstIndex);
		// Gathers what the casters cover, so that softening can keep to that area.
		area = {glm::min(area.min, batch.covers.min), glm::max(area.max, batch.covers.max)};
	}
	glDisable(GL_DEPTH_TEST);
	glDisable(GL_CULL_FACE);
	softenShader.Use();
	shadowMap.Soften(area);
	glActiveTexture(GL_TEXTURE0 + ShadowUnit);
	glBindTexture(GL_TEXTURE_2D, shadowMap.Number());
	glActiveTexture(GL_TEXTURE0 + DistantShadowUnit);
	glBindTexture(GL_TEXTURE_2D, shadowMap.DistantNumber());
	glActiveTexture(GL_TEXTURE0);
}

void Painter::ApplyRamp(const Texture &ramp, float amount, ivec2 size)
{
	// The bound picture can't be read while it is drawn into, so its pixels are copied first.
	// Storage is made anew just when the size changes.
	glBindTexture(GL_TEXTURE_2D, copy.Number());
	if(copySize != size) {
		glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
		// The default filter expects mipmaps, which this texture lacks; without this it would
		// count as incomplete.
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
		copySize = size;
	}
	glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, size.x, size.y);
	rampShader.Use();
	rampShader.Set("ramp", 1);
	rampShader.Set("amount", amount);
	glActiveTexture(GL_TEXTURE1);
	glBindTexture(GL_TEXTURE_2D, ramp.Number());
	glActiveTexture(GL_TEXTURE0);
	glDisable(GL_BLEND);
	glDisable(GL_DEPTH_TEST);
	glDisable(GL_CULL_FACE);
	glBindVertexArray(0);
	glDrawArrays(GL_TRIANGLES, 0, 3);
	++calls;
}
