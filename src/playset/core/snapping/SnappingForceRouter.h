#pragma once

#include "playset/core/motion/IForceable.h"
#include "playset/core/snapping/SnappingForce.h"

namespace KippoPlayset::Sockets {

// Passes the forces of a SnappingForce on to a target; on an object with a spring, to the spring.
class SnappingForceRouter final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnForceAt(Engine::Vector2 force, Engine::Vector2);

  Engine::Ref<SnappingForce> m_SnappingForce;
  Engine::Ref<Core::IForceable> m_Target;
};

}  // namespace KippoPlayset::Sockets
