#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Demo {

// Moves its object gently to and fro around the place where it was put.
class Sway final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnCreate() override;
  void OnFrame() override;

 private:
  Engine::Vector2 m_Move;
  // Degrees.
  float m_Turn = 0;
  // Seconds to and fro, and the part of it that has gone by at the start.
  float m_Period = 4, m_Start = 0;

  Engine::Vector3 m_Position;
  float m_Angle = 0;
};

}  // namespace Demo
