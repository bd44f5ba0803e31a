#pragma once

#include "playsets/glimmet/effects/ForceUtil.h"
#include "playsets/glimmet/levers/Lever.h"

namespace Glimmet::Spots::StrongMan {

// The strongman's hammer, which points to the left and strikes anticlockwise. A tap, a drag downwards, or a
// release from behind its rest arms it; when it then reaches the trigger angle, its targets get a force that
// grows with its speed.
class ArmLever final : public Lever {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

  // For a scene's own events. Disarmed, it swings down without a strike; not active, it can strike at once.
  void Disarm() { m_IsArmed = false; }
  void Deactivate() { m_IsActive = false; }

 private:
  void AdjustLeverOnRelease(KippoTouch::Touch& touch) override;
  float GetAngle() const { return m_RotationSpring->GetRotatable()->GetDegrees(); }
  void Arm(bool isTap);
  void Activate();

  // How far it can be pulled back behind its rest, and where it hits.
  float m_BleedAngle = 0, m_TriggerAngle = 0;
  // The second one for a release from as far back as it goes.
  float m_TapTorque = 0, m_SlingshotTorque = 0;
  // A tap counts as a random speed up to this, in degrees per second.
  float m_TapMaxForce = 0;
  // From speed to force, and the greatest force.
  float m_ForceScale = 0, m_DragMaxForce = 1;
  Engine::Ref<Engine::SceneObject> m_ActivateAudio;
  std::vector<Effects::ForceUtil::ForceTarget> m_Targets;

  float m_ArmedAngle = 0, m_ArmedSince = 0;
  bool m_IsArmed = false, m_IsTap = false;
  // It has hit, and not come back up since.
  bool m_IsActive = false;
};

}  // namespace Glimmet::Spots::StrongMan
