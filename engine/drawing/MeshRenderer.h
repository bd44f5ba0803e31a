#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"

namespace Engine {

// Shows a mesh.
class MeshRenderer final : public Renderer {
 public:
  static void Declare(ClassBuilder& c);

  Mesh* GetMesh() const { return m_Mesh.Get(); }
  void SetMesh(AssetHandle<Mesh> mesh);
  // A copy that belongs to this renderer alone and goes with it; made at the first call.
  Mesh& GetOwnMesh();

  Bounds GetBounds() const override;
  const Mesh* GetDrawnMesh() const override { return m_Mesh.Get(); }
  uint64_t GetShapeVersion() const override;

 private:
  bool IsBent() const;

  OwnedAsset m_OwnMesh;
  AssetHandle<Mesh> m_Mesh;
};

}  // namespace Engine
