/*
 * Finds a layer's mesh by frame number, with null both for no entry and for an entry with an empty
 * handle.
 */
#include "mesh/animations/MeshAnimationLayer.h"

#include "mesh/ArrayUtil.h"

namespace KippoMesh {

void MeshAnimationLayer::Declare(Engine::ClassBuilder& c) { c.Field("Meshes", &MeshAnimationLayer::Meshes); }

Engine::Mesh* MeshAnimationLayer::GetMesh(int frameIndex) const {
  const Engine::AssetHandle<Engine::Mesh>* mesh = Internal::ArrayUtil::Find(Meshes, frameIndex);
  return mesh ? mesh->Get() : nullptr;
}

}  // namespace KippoMesh
