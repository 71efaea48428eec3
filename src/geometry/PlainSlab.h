#pragma once

#include "geometry/MeshCreator.h"

// The rings of a slab that shows an outline whatever it is like. Its corners are sharp, and its rim becomes narrower
// where the slab has no room for it. A cut that keeps away from corners can run beside the board, so that the outline
// crosses itself: parts that hang together by nothing else then do so by a hair, and other loops are left out.
MeshSnapShot BuildPlainSlab(std::span<const ShapePoint> outline, const MeshCreatorSettings &settings);
