#pragma once

#include "engine/render/MeshRenderer.h"

// A copy of a thing's sprites as they stand, as one flat mesh in the same place, so that it can be broken. At most
// three sprites are taken.
MeshRenderer &MakeFlatPicture(const Object &thing, Object *parent);
