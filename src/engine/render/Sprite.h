#pragma once

#include "engine/render/Texture.h"

// A part of a texture that is drawn as one picture: where it is, where its centre lies and how large it is in the
// world.
struct Sprite {
	std::string name;
	std::shared_ptr<Texture> texture;
	vec2 uvMin{0.f}, uvMax{1.f};
	vec2 size{0.f};       // units
	vec2 pivot{.5f, .5f}; // 0..1 from the lower left
	vec4 border{0.f};     // units that do not stretch: left, bottom, right, top
	// Where the picture begins and ends, as shares of its width, at lines of equal distance from its lower edge to its
	// upper one. What lies outside is empty and need not be drawn. None for pictures that are small or full.
	std::vector<vec2> outline{};

	// The sprite of that name, or none and an error in the log.
	static std::shared_ptr<const Sprite> Load(const std::string &name);
	static bool Exists(const std::string &name);
	// A whole texture as a sprite.
	static std::shared_ptr<const Sprite> Of(std::shared_ptr<Texture> texture, float pixelsPerUnit = 100.f);

	// Its pixels alone, as a texture of its own.
	std::shared_ptr<Texture> CutOut(bool repeats = false) const;
};
