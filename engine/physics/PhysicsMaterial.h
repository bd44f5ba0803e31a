/*
 * An asset of two numbers with getters but no setters; the values come from the defaults or
 * through the declared fields.
 */
#pragma once

#include "engine/assets/Asset.h"

namespace Engine {

// How a surface takes a collision.
class PhysicsMaterial final : public Asset {
 public:
  static constexpr float DefaultFriction = 0.4f;
  static void Declare(ClassBuilder& c);

  float GetFriction() const { return m_Friction; }
  float GetBounciness() const { return m_Bounciness; }

 private:
  float m_Friction = DefaultFriction;
  float m_Bounciness = 0;
};

}  // namespace Engine
