#pragma once

#include "engine/drawing/Camera.h"

namespace Quendle {

// Keeps its object at the x of the mouse pointer.
class CameraController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  Engine::Ref<Engine::Camera> m_Camera;
};

}  // namespace Quendle
