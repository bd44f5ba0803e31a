#pragma once

#include <cstdint>
#include <span>

#include "tools/pictures/Picture.h"

namespace Pictures {

// Fills the shape of some triangles anew, with as many plump ones, by ear clipping with the shortest cut
// first. A software renderer pays for the length of all edges, and a sweep line leaves slivers from side to
// side. A shape with holes or in several pieces stays as it is.
void Retriangulate(std::span<const Vec2> positions, std::span<std::uint32_t> indices);

}  // namespace Pictures
