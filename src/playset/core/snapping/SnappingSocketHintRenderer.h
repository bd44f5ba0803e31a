#pragma once

#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "playset/core/snapping/SnappingPieceAcceptor.h"

namespace KippoPlayset::Sockets {

// Shows a mesh on every socket in view that the acceptor could offer, at the depth of its own object. The
// hints are a pool of child objects.
class SnappingSocketHintRenderer final : public Engine::Component {
 public:
  // After the scene's controller has moved everything.
  static constexpr int CallbackOrder = 1;
  static void Declare(Engine::ClassBuilder& c);

  void OnLateFrame() override { RenderHints(); }
  void OnDisable() override { HideHints(0); }

 private:
  void RenderHints();
  Engine::MeshRenderer& GetHint(size_t index);
  void HideHints(size_t first);

  Engine::AssetHandle<Engine::Mesh> m_Mesh;
  // Without one the mesh has its own colours.
  Engine::AssetHandle<Engine::Material> m_Material;
  Engine::Ref<SnappingPieceAcceptor> m_SnappingPieceAcceptor;
  Engine::OnSelf<Engine::Camera> m_Camera{this};
  std::vector<Engine::Ref<Engine::MeshRenderer>> m_Hints;
};

}  // namespace KippoPlayset::Sockets
