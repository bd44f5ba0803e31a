#pragma once

#include "engine/assets/Asset.h"

namespace KippoMesh {

// A mark for those who make animations. Nothing reads it while the app runs.
class MeshAnimationAtlas final : public Engine::Asset {};

}  // namespace KippoMesh
