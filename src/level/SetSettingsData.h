#pragma once

#include <string>

#include "engine/base/Vectors.h"
#include "geometry/MeshCreatorSettings.h"

namespace pugi {
class xml_node;
}

// A level set's own world: its background, what drifts through the air, and how its boards look.
struct SetSettingsData {
	SetSettingsData() = default;
	explicit SetSettingsData(pugi::xml_node element);

	std::string name;
	// Found under "Bg/" and "Particles/"; empty for none.
	std::string backgroundName;
	std::string ambianceParticleName;
	// For boards without a preset of their own.
	int shapePresetId = -1;
	MeshCreatorSettings meshSettings;
	// Marks the set's levels in the tools.
	Color editorColor{};
};
