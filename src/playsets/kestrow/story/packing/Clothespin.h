#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Kestrow::Packing {

// A peg, with a body that is kinematic while it sits on a piece of clothing.
class Clothespin final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // It springs off, spinning, and is destroyed when it has fallen out of view.
  void Detach() { StartTask(DoLife()); }

 private:
  Engine::FrameTask DoLife();

  // Impulses, each with how far it varies either way.
  Engine::Vector2 m_BaseVelocity{0, 5}, m_VelocityOffset{0.25f, 1};
  float m_BaseAngularSpeed = 0, m_AngularSpeedOffset = 20;
};

}  // namespace Kestrow::Packing
