#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/grabbing/IGrabbable.h"
#include "touch/IUnboundSingleTouchObserver.h"

namespace KippoPlayset::Panning {

// Lets fingers take hold of the scene itself. A touch grabs the Grabbable on its object, but stays free for
// others: the pan lets go if somebody takes the touch, and claims it only after it has moved
// DragOverAllowance sideways. The newest finger that nobody else takes holds the pan; once it has let go, the
// one before it has the pan back if it drags.
class PanGrabber final : public Engine::Component,
                         public virtual Core::IGrabbable,
                         public virtual KippoTouch::IUnboundSingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Core::Grabbable* GetGrabbable() const override { return m_Grabbable.Get(); }
  bool IsGrabbed() const { return Core::GrabbableUtil::IsGrabbed(this); }
  // For touches that begin from now on.
  void SetGrabEnabled(bool isEnabled) { m_IsGrabEnabled = isEnabled; }
  // How much of the allowance the finger has covered, from 0 to 1.
  float GetAllowanceCovered() const;
  // The finger has gone on by the allowance within the last second: it does not just rest.
  bool IsDragging() const;

  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch& touch) override { OnUnboundTouchMoved(touch); }
  void OnTouchEnded(KippoTouch::Touch& touch) override { Release(touch); }
  void OnTouchCancelled(KippoTouch::Touch& touch) override { Release(touch); }
  bool OnUnboundTouchBegan(KippoTouch::Touch& touch) override;
  bool OnUnboundTouchMoved(KippoTouch::Touch& touch) override;
  bool OnUnboundTouchEnded(KippoTouch::Touch& touch) override;
  bool OnUnboundTouchCancelled(KippoTouch::Touch& touch) override { return OnUnboundTouchEnded(touch); }

 private:
  KippoTouch::Touch* GetHoldingTouch() const { return m_Grabbable ? m_Grabbable->GetTouch() : nullptr; }
  // How far sideways the finger is from m_Start, in scene units.
  float CalculateWay(const KippoTouch::Touch& touch) const;
  bool IsClaimed() const { return m_DistanceDragged > m_DragOverAllowance; }
  void Release(KippoTouch::Touch& touch);
  void OnGrab(Core::Grabbable&, KippoTouch::Touch& touch);
  void OnRelease();

  Engine::InChildren<Engine::Camera> m_Camera{this};
  Engine::OnSelf<Core::Grabbable> m_Grabbable{this};
  bool m_IsGrabEnabled = true;
  // In scene units.
  float m_DragOverAllowance = 0.2f;
  // Before all layers, whose ranks are in the thousands, so that a finger that takes a piece stops a glide.
  int m_Priority = 100000;

  // The farthest from the start, not the length of the way: a thumb that rests rolls to and fro.
  float m_DistanceDragged = 0;
  float m_LastDragTime = 0;
  // It held the pan when a newer one came. One that just rests does not push out one that is still down.
  KippoTouch::TouchRef m_ReplacedTouch;
  // From where the next allowance counts, on the screen: for the holder or, while the pan is free, for the
  // replaced one.
  Engine::Vector2 m_Start;
};

}  // namespace KippoPlayset::Panning
