#pragma once

#include "engine/drawing/Mesh.h"

namespace Engine {

// A white disc with a diameter of 1 around the origin, round enough for small things. All share it, so leave
// it as it is.
Mesh& GetDisc();
// The same with few corners, for what is no more than some 30 pixels across.
Mesh& GetDot();

}  // namespace Engine
