#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/drawing/Mesh.h"

namespace KippoMesh {

// One layer of an animation through all its frames. The frames hold the same meshes.
struct MeshAnimationLayer {
  static void Declare(Engine::ClassBuilder& c);
  bool operator==(const MeshAnimationLayer&) const = default;

  // Null for a frame that the layer does not have.
  Engine::Mesh* GetMesh(int frameIndex) const;

  // One for each frame.
  std::vector<Engine::AssetHandle<Engine::Mesh>> Meshes;
};

}  // namespace KippoMesh
