#pragma once

#include "engine/scene/Component.h"

namespace Quendle {

class RotateOverTime final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  // Degrees a second, counter-clockwise.
  float m_Speed = 0;
};

}  // namespace Quendle
