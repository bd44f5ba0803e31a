#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/drawing/Mesh.h"
#include "engine/sound/AudioClip.h"

namespace KippoMesh {

// One picture of an animation.
struct MeshAnimationFrame {
  static void Declare(Engine::ClassBuilder& c);
  bool operator==(const MeshAnimationFrame&) const = default;

  // Null for a layer that the frame does not have.
  Engine::Mesh* GetMesh(int layerIndex) const;

  // Started when the frame is shown.
  std::vector<Engine::AssetHandle<Engine::AudioClip>> AudioClips;
  // One for each layer.
  std::vector<Engine::AssetHandle<Engine::Mesh>> Meshes;
};

}  // namespace KippoMesh
