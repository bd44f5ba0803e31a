#pragma once

#include "playset/core/parallax/ParallaxProjector.h"

namespace Quendle {

// Lets the view sink from the sky to the town, and then switches itself off.
class CameraIntroMover final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Once a frame.
  void UpdateCameraIntroMover();

  void OnCreate() override { SetPosition(m_StartingHeight); }

 private:
  void SetPosition(float height);

  // In parallax space.
  float m_StartingHeight = 0;
  Engine::Ref<KippoPlayset::Parallax::ParallaxProjector> m_ParallaxProjector;
  // Progress a second; it is down at 1.
  float m_Speed = 0.5f;
  float m_Progress = 0;
};

}  // namespace Quendle
