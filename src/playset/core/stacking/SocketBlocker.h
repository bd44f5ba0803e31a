#pragma once

#include "depth/Layer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Lookup.h"

namespace KippoPlayset::Sockets {

class SocketBlockerMap;

// Something that hides sockets, such as a door: nothing snaps to a point that lies in one of its colliders
// and on a farther layer. The colliders are switched off, so that they serve nothing else.
class SocketBlocker final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  bool AllowsEating() const { return m_AllowsEating; }
  // The rank is that of the layer on which the point lies.
  bool IsBlocking(Engine::Vector2 point, int rank) const;

  void OnEnable() override;

 private:
  // A mouth behind it can still be fed.
  bool m_AllowsEating = false;
  Engine::AllInChildren<Engine::Collider> m_Colliders{this};
  Engine::InParents<KippoUtils::Depth::Layer> m_Layer{this};
  Engine::InParents<SocketBlockerMap> m_Map{this};
};

}  // namespace KippoPlayset::Sockets
