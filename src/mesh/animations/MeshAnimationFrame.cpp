/*
 * Finds a frame's mesh by layer number.
 */
#include "mesh/animations/MeshAnimationFrame.h"

#include "mesh/ArrayUtil.h"

namespace KippoMesh {

void MeshAnimationFrame::Declare(Engine::ClassBuilder& c) {
  c.Field("AudioClips", &MeshAnimationFrame::AudioClips);
  c.Field("Meshes", &MeshAnimationFrame::Meshes);
}

Engine::Mesh* MeshAnimationFrame::GetMesh(int layerIndex) const {
  // Two things end in null here: no entry at this index, or an entry whose handle is empty.
  const Engine::AssetHandle<Engine::Mesh>* mesh = Internal::ArrayUtil::Find(Meshes, layerIndex);
  return mesh ? mesh->Get() : nullptr;
}

}  // namespace KippoMesh
