#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/rotation/Rotatable.h"
#include "playset/core/scaling/Stretchable.h"

namespace KippoPlayset::Spots::Common {

// Lets a finger rock and press a toy on a spring. A SpringRideDriver steps it; the springs that bring the toy
// back are stepped by somebody else, such as a PartDriver.
class SpringRideDragger final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  bool IsGrabbed() const { return m_Grabbable && m_Grabbable->IsGrabbed(); }
  // Where the finger took hold, in the scene.
  Engine::Vector2 GetGrabOrigin() const { return m_GrabOrigin; }
  void SetGrabOrigin(Engine::Vector2 position) { m_GrabOrigin = position; }
  // One step.
  void UpdateDragger();
  void OnEnable() override;

 private:
  void OnGrab() { m_GrabOrigin = m_Grabbable->GetTouchPosition(); }

  // Either may be missing.
  Engine::Ref<Core::Rotatable> m_Rotatable;
  Engine::Ref<Core::Stretchable> m_Stretchable;
  Engine::Ref<Core::Grabbable> m_Grabbable;
  // The force for each unit of pull, and the share of the speed that goes in each step while it is held.
  float m_Strength = 0.2f, m_Damping = 0.2f;
  // How far the pull counts from where the finger took hold.
  float m_Limit = 0.5f;
  Engine::Vector2 m_GrabOrigin;
};

}  // namespace KippoPlayset::Spots::Common
