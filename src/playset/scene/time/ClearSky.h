#pragma once

#include "engine/drawing/Camera.h"
#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"

namespace KippoPlayset::Time {

// Keeps the sun and the moon below its object in sight. When something in front hides much of their place in
// the sky, the object glides sideways to the nearest clear one.
class ClearSky final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnFrame() override;

 private:
  void FindClearPosition();

  Engine::Ref<Engine::Camera> m_Camera;
  // Where whichever of them is up stands.
  Engine::Ref<Engine::Transform> m_Target;
  float m_Radius = 1;
  // How far its middle keeps from the ends of the view, where buttons are, as a share of the view's height.
  float m_Margin = 0.27f;

  float m_SecondsToLook = 0;
  // Its x in the scene, counted from its parent: where it goes, and how fast.
  float m_Goal = 0, m_Velocity = 0;
};

}  // namespace KippoPlayset::Time
