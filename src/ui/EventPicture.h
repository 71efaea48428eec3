#pragma once

#include <memory>
#include <string>

#include "engine/render/Sprite.h"

// A picture that a special event brings along, so many units wide. None when there is no such event or picture.
std::shared_ptr<const Sprite> LoadEventPicture(const std::string &eventName, const std::string &picture, float width);
