#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "playset/core/flooring/IFloorable.h"

namespace KippoPlayset::Flooring {

// Lays a shadow on the floor above it, behind all that stands there, under each piece in that floor's socket
// and each one that falls towards it or is carried over it. The shadow stays down while the piece is in the
// air, and grows as it comes nearer. Pieces on a shelf or on another piece have none.
class GroundShadows final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnLateFrame() override;

 private:
  // False when it casts none.
  bool Cast(Sockets::ISocketable& piece, size_t index);
  Engine::SceneObject& GetShadow(size_t index);

  Engine::InParents<FloorSegment> m_Floor{this};
  // The falling socket and the drag socket.
  std::vector<Engine::Ref<Sockets::Socket>> m_Above;
  // Two metres wide.
  Engine::AssetHandle<Engine::SceneObject> m_Template;
  // A pool: those that are not wanted are switched off.
  std::vector<Engine::Ref<Engine::SceneObject>> m_Shadows;
};

}  // namespace KippoPlayset::Flooring
