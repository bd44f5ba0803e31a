#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/spots/ISpotDriver.h"

namespace Glimmet::Spots::Barn {

// Two doors that slide apart and together, each from a local x of 0. A drag away from the grabbable, which
// stands between them, opens both, and one towards it shuts them; a tap sends them to the farther stop.
class BarnDoorsDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  void SetPosition() { m_PreviousTouchPosition = m_Grabbable->GetTouchPosition(); }
  void OnRelease(KippoPlayset::Core::Grabbable&, KippoTouch::Touch& touch);
  void PushApart(float speed);

  Engine::Ref<KippoPlayset::Core::Grabbable> m_Grabbable;
  Engine::Ref<KippoPlayset::Core::Moveable> m_LeftMoveable, m_RightMoveable;
  float m_OpenDistance = 1;
  // The speed gained for each unit that the finger moves, and for each that is left to go after a tap.
  float m_DragStiffness = 0.1f, m_TapForce = 0.15f;
  // The share of the speed that goes in each step.
  float m_Friction = 0.1f;
  // After a tap, and after a drag; each with the speed from which it is at full volume.
  Engine::Ref<Engine::SceneObject> m_ImpactAudio, m_SwipeAudio;
  float m_ImpactVolumeRange = 1, m_SwipeVolumeRange = 1;

  Engine::Vector2 m_PreviousTouchPosition;
};

}  // namespace Glimmet::Spots::Barn
