#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/ILoadObserver.h"

namespace Kestrow {

// Gives the polygon collider on its object the outline of a ramp, when the template is loaded: a Bezier curve
// from the bottom left of a box to its top right. The box stands on the origin.
class StuntRampCollider final : public Engine::Component, public virtual Engine::ILoadObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateCollider();
  void OnLoaded() override { UpdateCollider(); }

 private:
  Engine::Vector2 m_Size{1, 1};
  // In shares of the box.
  Engine::Vector2 m_ControlA, m_ControlB{1, 1};
};

}  // namespace Kestrow
