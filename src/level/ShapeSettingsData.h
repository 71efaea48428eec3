#pragma once

#include <string>

#include "engine/base/Vectors.h"

namespace pugi {
class xml_node;
}

// What a board is made of.
struct ShapeSettingsData {
	ShapeSettingsData() = default;
	explicit ShapeSettingsData(pugi::xml_node element);

	std::string name;
	// The surface; the cut faces; the board on the home screen.
	std::string materialName;
	std::string insideMaterialName;
	std::string menuMaterialName;
	// Found under "Textures/".
	std::string textureName;
	// The splinters that a slash throws up.
	Color slashParticleColor1{};
	Color slashParticleColor2{};
	// The paths of moving objects are painted in it.
	Color decalColor{};
};

// A picture for decals or for borders: found under "Decals/" or "Borders/".
struct DecalData {
	DecalData() = default;
	explicit DecalData(pugi::xml_node element);

	std::string name;
	std::string textureFilename;
	std::string normalFilename;
};
