#pragma once

#include "engine/drawing/Camera.h"

namespace KippoApp {

// Lines its children up from left to right, as large as the screen's width allows.
class DoorRow final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // In each frame, since the screen may change its shape.
  void OnLateFrame() override;

 private:
  Engine::Ref<Engine::Camera> m_Camera;
  // From one door to the next, at their own size.
  float m_Spacing = 1;
  float m_MaxScale = 1;
  // The row grows no wider on a wide screen.
  float m_MaxWidth = 20;
  // What it was laid out for.
  float m_Width = 0;
};

}  // namespace KippoApp
