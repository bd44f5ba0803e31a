#pragma once

#include "engine/core/Curve.h"
#include "engine/scene/Component.h"

namespace KippoUtils {

// Base of the effects that go along a curve and back, for ever: at a speed of 1 in two seconds.
class PingPongEffect : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnCreate() override { m_Timer = m_Offset; }

 protected:
  // Lets a frame pass, and answers with a value within the range, whose end is multiplied by the factor.
  float Advance(float endFactor = 1);

 private:
  // The values where the curve is 0 and 1.
  Engine::Vector2 m_Range{0, 1};
  float m_Speed = 1;
  Engine::Curve m_Curve = Engine::Curve::EaseInOut(0, 0, 1, 1);
  float m_Offset = 0;
  float m_Timer = 0;
};

}  // namespace KippoUtils
