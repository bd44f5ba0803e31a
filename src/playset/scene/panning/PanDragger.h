#pragma once

#include "playset/core/motion/IMoveable.h"
#include "playset/scene/panning/PanGrabber.h"
#include "playset/scene/panning/PanTargetTracker.h"

namespace KippoPlayset::Panning {

// Makes the scene follow the finger that holds the PanGrabber, sideways, up to the bleed limit past either
// end. A finger that does not drag, such as a thumb that rests on the ground, leaves the view to what another
// hand carries.
class PanDragger final : public Engine::Component, public virtual Core::IMoveable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The pan moveable: the first one below its object.
  Core::Moveable* GetMoveable() const override { return m_Moveable.Get(); }
  bool IsGrabbed() const { return m_Grabber && m_Grabber->IsGrabbed(); }
  // The pan's velocity for each unit of way. Leave it at 1: the tracker and the limiter do not know of it.
  float GetMotionScale() const { return m_MotionScale > 0 ? m_MotionScale : 1; }

  // While it is grabbed, this replaces the velocity.
  void ApplyDragForce();

  void OnEnable() override;

 private:
  void OnGrab(Core::Grabbable& grabbable, KippoTouch::Touch&);
  void OnRelease();
  bool IsPulledByTargets() const { return m_TargetTracker && m_TargetTracker->IsPulling(); }
  void SetTargetPosition(Engine::Vector2 position);

  Engine::OnSelf<PanBounds> m_Bounds{this};
  Engine::OnSelf<PanGrabber> m_Grabber{this};
  Engine::InChildren<Core::Moveable> m_Moveable{this};
  // If set, its targets are anchored anew after each drag.
  Engine::Ref<PanTargetTracker> m_TargetTracker;
  float m_MotionScale = 1;
  // The share of the way to the target that each step covers.
  float m_Stiffness = 0.5f;

  // Where the drag wants the pan moveable, and where the finger was at the last step.
  Engine::Vector2 m_TargetPosition, m_TouchPosition;
  // To what another hand carries, and until the view has glided out after that.
  bool m_IsYielding = false;
};

}  // namespace KippoPlayset::Panning
