#pragma once

#include <memory>
#include <vector>

#include "engine/render/Material.h"
#include "engine/scene/World.h"

// Work that the first picture of a scene would otherwise wait for, done bit by bit before the scene comes. See
// World::AddPreparer.

// Bring pictures to the graphics card.
World::Preparation PreparePictures(std::vector<std::shared_ptr<const Texture>> pictures);
// Those that are named in a scene's template, and its surfaces.
World::Preparation PrepareTemplate(const std::string &templateName);
// Try out surfaces, with such a picture on those that are solid.
World::Preparation PrepareMaterials(
	std::vector<std::shared_ptr<const Material>> materials, std::shared_ptr<const Texture> picture = nullptr);
