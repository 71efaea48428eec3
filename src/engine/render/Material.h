#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/base/NamedEnum.h"
#include "engine/render/Texture.h"

// The ways of shading a surface:
// Unlit: colour × picture, blended. Shadowed: the same, darker where shadows fall on it.
// Lit: the same in the key light, with shadows; opaque. LitBlended: blended.
// Additive: brightens what is behind it.
// FireBlend: as Lit, and "fire" 0..1 sets it ablaze with a moving "fireTexture".
// Masked: drawn only where "maskTexture", placed by vec4 "maskRect" (x, y, width, height in the world), is opaque.
NAMED_ENUM(Shading, Unlit, Shadowed, Lit, LitBlended, Additive, FireBlend, Masked)

constexpr bool IsLit(Shading shading)
{
	return shading == Shading::Lit || shading == Shading::LitBlended || shading == Shading::FireBlend;
}

// How a surface is drawn: a way of shading, its pictures, its colour and its numbers. Renderers share materials;
// one that changes its own asks for a copy with Renderer::OwnMaterial.
class Material {
public:
	using Shading = ::Shading;

	Shading shading = Shading::Unlit;
	Color color{1.f};
	std::shared_ptr<Texture> texture;
	vec2 textureScale{1.f};
	vec2 textureOffset{0.f};
	std::shared_ptr<Texture> normalMap;
	std::map<std::string, std::shared_ptr<Texture>, std::less<>> textures;
	std::map<std::string, float, std::less<>> floats;
	std::map<std::string, vec4, std::less<>> vectors;
	float shininess = 0.f; // 0 is matt, 1 like lacquer
	float relief = 0.f;    // how deep the dark parts of the picture lie
	bool castsShadow = false;

	// The material of that name from resources/templates/materials.xml, shared by all who ask, or a plain one and an
	// error in the log.
	static std::shared_ptr<Material> Load(const std::string &name);
	static bool Exists(const std::string &name);
};
