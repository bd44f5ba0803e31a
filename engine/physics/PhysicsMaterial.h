#pragma once

#include "engine/assets/Asset.h"

namespace Engine {

// How a surface takes a collision.
class PhysicsMaterial final : public Asset {
 public:
  static void Declare(ClassBuilder& c);

  float GetFriction() const { return m_Friction; }
  float GetBounciness() const { return m_Bounciness; }

 private:
  float m_Friction = 0.4f;
  float m_Bounciness = 0;
};

}  // namespace Engine
