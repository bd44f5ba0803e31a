#pragma once

#include "engine/drawing/Mesh.h"

namespace Engine {

// A white square with sides of 1 around the origin, which shows the whole of a texture. All share it, so
// leave it as it is.
Mesh& GetQuad();

}  // namespace Engine
