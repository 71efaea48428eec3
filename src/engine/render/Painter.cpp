#include "engine/render/Painter.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/render/GlyphSheet.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace {

Painter *running = nullptr;

constexpr int ShadowMapSide = 1024;
constexpr float ShadowSoftness = 2.2f / ShadowMapSide;

// The pictures a shader reads, by the place where they are bound.
enum Unit { PictureUnit, NormalUnit, FireUnit, MaskUnit, ShadowUnit };

constexpr std::pair<unsigned, const char *> AbilityNames[] = {{1, "TEXTURE"}, {2, "TEXT"}, {4, "LIT"},
	{8, "NORMAL_MAP"}, {16, "SHADOWED"}, {32, "SHADOWS"}, {64, "FIRE"}, {128, "MASKED"}, {256, "CASTING"}};

std::vector<std::string> NamesOf(unsigned abilities)
{
	std::vector<std::string> names;
	for(const auto &[ability, name] : AbilityNames)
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

void BindPicture(Unit unit, const std::shared_ptr<Texture> &texture)
{
	if(!texture)
		return;
	glActiveTexture(GL_TEXTURE0 + unit);
	glBindTexture(GL_TEXTURE_2D, texture->Number());
	glActiveTexture(GL_TEXTURE0);
}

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
	const vec2 from = glm::round((clip.min + 1.f) * .5f * vec2(size));
	const vec2 to = glm::round((clip.max + 1.f) * .5f * vec2(size));
	glScissor(int(from.x), int(from.y), std::max(int(to.x - from.x), 0), std::max(int(to.y - from.y), 0));
}

void SetDepth(const DrawList::Batch &batch)
{
	if(batch.startsOrder) {
		glDisable(GL_SCISSOR_TEST);
		glDepthMask(GL_TRUE);
		glClear(GL_DEPTH_BUFFER_BIT);
	}
	(batch.isSolid || batch.isAmongSolids ? glEnable : glDisable)(GL_DEPTH_TEST);
	glDepthMask(batch.isSolid);
	// Pictures lie flat on solid surfaces without sinking in.
	(batch.isAmongSolids ? glEnable : glDisable)(GL_POLYGON_OFFSET_FILL);
}

}

Painter::Painter()
{
	running = this;
	glFrontFace(GL_CW);
	glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
	glDepthFunc(GL_LEQUAL);
	glPolygonOffset(-1.f, -8.f);
	// What meshes have that do not bring their own.
	glVertexAttrib4f(Shader::Paint, 1.f, 1.f, 1.f, 1.f);
	glVertexAttrib4f(Shader::Normal, 0.f, 0.f, -1.f, 0.f);

	using Vertex = DrawList::Vertex;
	glBindVertexArray(streamLayout.Number());
	glBindBuffer(GL_ARRAY_BUFFER, streamVertices.Number());
	glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, streamIndexes.Number());
	auto input = [](Shader::Input place, int count, GLenum type, size_t offset) {
		glEnableVertexAttribArray(place);
		glVertexAttribPointer(place, count, type, type != GL_FLOAT, sizeof(Vertex), reinterpret_cast<void *>(offset));
	};
	input(Shader::Position, 3, GL_FLOAT, offsetof(Vertex, position));
	input(Shader::Paint, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
	input(Shader::TexturePlace, 2, GL_FLOAT, offsetof(Vertex, uv));
	input(Shader::Edge, 2, GL_FLOAT, offsetof(Vertex, edge));
}

Painter::~Painter()
{
	running = nullptr;
}

Painter *Painter::Running()
{
	return running;
}

unsigned Painter::AbilitiesOf(const DrawList::Fill &fill) const
{
	unsigned abilities = fill.isText ? Text : fill.texture ? Textured : Plain;
	if(!fill.material)
		return abilities;
	const unsigned shadows = hasShadows ? Shadows : Plain;
	switch(fill.material->shading) {
	case Shading::Lit:
	case Shading::LitBlended:
		return abilities | Lit | shadows | (fill.material->normalMap ? NormalMapped : Plain);
	case Shading::Shadowed:
		return abilities | (shadows ? Shadowed | Shadows : unsigned(Plain));
	case Shading::FireBlend:
		return abilities | Fire;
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
		it = programs.emplace(abilities, Program{Shader("surface", NamesOf(abilities))}).first;
		it->second.shader.Use();
		for(const auto &[name, unit] : {std::pair{"picture", PictureUnit}, {"normalMap", NormalUnit},
				{"fireTexture", FireUnit}, {"mask", MaskUnit}, {"shadowMap", ShadowUnit}})
			it->second.shader.Set(name, int(unit));
	}
	auto &[shader, knownView] = it->second;
	shader.Use();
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
		shader.Set("shadowSoftness", vec2(ShadowSoftness));
	}
	return shader;
}

void Painter::SetFill(const Shader &shader, const DrawList::Fill &fill) const
{
	glBindTexture(GL_TEXTURE_2D, fill.isText    ? GlyphSheet::Shared().Number()
								 : fill.texture ? fill.texture->Number()
												: 0);
	shader.Set("uvPlace", vec4(1.f, 1.f, 0.f, 0.f));
	if(!fill.material)
		return;
	const Material &material = *fill.material;
	shader.Set("uvPlace", vec4(material.textureScale, material.textureOffset));
	switch(material.shading) {
	case Shading::Lit:
	case Shading::LitBlended:
		BindPicture(NormalUnit, material.normalMap);
		shader.Set("shininess", material.shininess);
		shader.Set("relief", material.relief);
		break;
	case Shading::FireBlend:
		BindPicture(FireUnit, ValueOf(material.textures, "fireTexture", {}));
		shader.Set("fire", ValueOf(material.floats, "fire", 0.f));
		shader.Set("time", float(std::fmod(Clock::Time(), 1000.)));
		break;
	case Shading::Masked:
		BindPicture(MaskUnit, ValueOf(material.textures, "maskTexture", {}));
		shader.Set("maskRect", ValueOf(material.vectors, "maskRect", vec4(0.f, 0.f, 1.f, 1.f)));
		shader.Set("maskInverted", ValueOf(material.floats, "maskInverted", 0.f));
		break;
	default:
		break;
	}
}

void Painter::Upload(const DrawList &list)
{
	const std::vector<DrawList::Vertex> &vertices = list.Vertices();
	if(vertices.empty())
		return;
	glBindVertexArray(streamLayout.Number());
	glBindBuffer(GL_ARRAY_BUFFER, streamVertices.Number());
	glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof vertices[0], vertices.data(), GL_STREAM_DRAW);
	size_t count = 0;
	for(const DrawList::Batch &batch : list.Batches())
		count += batch.indexes.size();
	glBufferData(GL_ELEMENT_ARRAY_BUFFER, count * sizeof(uint32_t), nullptr, GL_STREAM_DRAW);
	size_t start = 0;
	for(const DrawList::Batch &batch : list.Batches()) {
		const size_t size = batch.indexes.size() * sizeof(uint32_t);
		glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, start, size, batch.indexes.data());
		start += size;
	}
}

void Painter::Draw(const DrawList::Batch &batch, const Shader &shader, size_t &firstIndex)
{
	++calls;
	const Material *material = batch.fill.material;
	if(!batch.mesh) {
		glDisable(GL_CULL_FACE);
		glBindVertexArray(streamLayout.Number());
		shader.Set("toWorld", mat4(1.f));
		shader.Set("tint", vec4(1.f));
		glDrawElements(GL_TRIANGLES, batch.indexes.size(), GL_UNSIGNED_INT, reinterpret_cast<void *>(firstIndex));
		firstIndex += batch.indexes.size() * sizeof(uint32_t);
		return;
	}
	const bool isLit = material->shading == Shading::Lit || material->shading == Shading::LitBlended;
	(isLit ? glEnable : glDisable)(GL_CULL_FACE);
	glCullFace(glm::determinant(batch.toWorld) < 0.f ? GL_FRONT : GL_BACK);
	shader.Set("toWorld", batch.toWorld);
	shader.Set("tint", Premultiplied(material->color * batch.tint, material->shading == Shading::Additive));
	batch.mesh->Draw(batch.part);
}

void Painter::Draw(const DrawList &list, ivec2 size)
{
	++view;
	Upload(list);
	glViewport(0, 0, size.x, size.y);
	size_t firstIndex = 0;
	for(const DrawList::Batch &batch : list.Batches()) {
		SetDepth(batch);
		SetClip(batch.clip, size);
		(batch.isSolid ? glDisable : glEnable)(GL_BLEND);
		const Shader &shader = UseShader(AbilitiesOf(batch.fill), list.View());
		SetFill(shader, batch.fill);
		Draw(batch, shader, firstIndex);
	}
	glDisable(GL_SCISSOR_TEST);
	glDepthMask(GL_TRUE);
}

void Painter::SetLight(const LightValues &values, const DrawList *casters)
{
	light = values;
	hasShadows = casters;
	if(!casters)
		return;
	++view;
	const bool isNew = !shadowMap.Exists();
	glActiveTexture(GL_TEXTURE0 + ShadowUnit);
	glBindTexture(GL_TEXTURE_2D, shadowMap.Number());
	if(isNew) {
		glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, ShadowMapSide, ShadowMapSide);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
	}
	glActiveTexture(GL_TEXTURE0);
	glBindFramebuffer(GL_FRAMEBUFFER, shadowFrame.Number());
	if(isNew)
		glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadowMap.Number(), 0);
	glClear(GL_DEPTH_BUFFER_BIT);
	const mat4 &toLight = casters->View().viewProjection;
	toShadowMap = glm::translate(mat4(1.f), vec3(.5f)) * glm::scale(mat4(1.f), vec3(.5f)) * toLight;

	Upload(*casters);
	glViewport(0, 0, ShadowMapSide, ShadowMapSide);
	glEnable(GL_DEPTH_TEST);
	glDisable(GL_BLEND);
	glEnable(GL_POLYGON_OFFSET_FILL);
	glPolygonOffset(2.f, 8.f);
	size_t firstIndex = 0;
	for(const DrawList::Batch &batch : casters->Batches()) {
		const Shader &shader = UseShader((batch.fill.texture ? Textured : Plain) | Casting, casters->View());
		shader.Set("uvPlace", vec4(1.f, 1.f, 0.f, 0.f));
		glBindTexture(GL_TEXTURE_2D, batch.fill.texture ? batch.fill.texture->Number() : 0);
		Draw(batch, shader, firstIndex);
	}
	glPolygonOffset(-1.f, -8.f);
}

void Painter::ApplyRamp(const Texture &ramp, float amount, ivec2 size)
{
	glBindTexture(GL_TEXTURE_2D, copy.Number());
	if(copySize != size) {
		glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
		copySize = size;
	}
	glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, size.x, size.y);
	static constexpr unsigned Ramp = ~0u;
	auto it = programs.find(Ramp);
	if(it == programs.end())
		it = programs.emplace(Ramp, Program{Shader("ramp", {})}).first;
	const Shader &shader = it->second.shader;
	shader.Use();
	shader.Set("picture", 0);
	shader.Set("ramp", 1);
	shader.Set("amount", amount);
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
