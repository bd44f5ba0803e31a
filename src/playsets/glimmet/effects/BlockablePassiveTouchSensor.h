#pragma once

#include "playset/core/grabbing/PassiveTouchSensor.h"

namespace Glimmet::Effects {

// A touch sensor that notices nothing inside a box, such as the part of a mole that is down in its hole.
class BlockablePassiveTouchSensor final : public KippoPlayset::Core::TouchSensor {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  bool Contains(Engine::Vector2 point) const override;

  Engine::Ref<Engine::BoxCollider> m_Blocker;
};

}  // namespace Glimmet::Effects
