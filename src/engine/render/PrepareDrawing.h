#pragma once

#include <memory>
#include <vector>

#include "engine/render/Texture.h"
#include "engine/scene/World.h"

// Bring pictures to the graphics card before a scene shows them, at most one a frame. See World::AddPreparer.
World::Preparation PreparePictures(std::vector<std::shared_ptr<const Texture>> pictures);

// Those that are named in a scene's template.
World::Preparation PreparePicturesOfTemplate(const std::string &templateName);
