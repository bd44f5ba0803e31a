#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/core/spots/ISpotDriver.h"

namespace Glimmet::Spots {

// Base of the levers that a finger turns. The finger moves the rest angle of a spring, which pulls the lever
// after it. Without a spring, a lever does not move. Angles are in degrees.
class Lever : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 protected:
  virtual void AdjustLeverOnRelease(KippoTouch::Touch& touch) = 0;

  bool IsGrabbed() const { return m_Grabbable && m_Grabbable->IsGrabbed(); }
  // Where the spring pulls it to.
  float GetTargetAngle() const { return m_RotationSpring ? m_RotationSpring->GetRestAngle() : m_RestAngle; }
  void SetTargetAngle(float angle);
  // Only while it is grabbed. Turns the target as far as the finger has gone round the pivot in this frame,
  // within the limits, and answers the finger's way in the scene.
  Engine::Vector2 DragLever(float least, float greatest);

  Engine::Ref<KippoPlayset::Core::Grabbable> m_Grabbable;
  Engine::Ref<KippoPlayset::Core::RotationSpring> m_RotationSpring;
  float m_RestAngle = 0;

 private:
  void OnRelease(KippoPlayset::Core::Grabbable&, KippoTouch::Touch& touch) { AdjustLeverOnRelease(touch); }
};

}  // namespace Glimmet::Spots
