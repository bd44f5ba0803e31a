#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "touch/ITouchAreaObserver.h"
#include "touch/IUnboundSingleTouchObserver.h"

namespace Engine {
class Camera;
}

namespace KippoTouch {

// Makes an object touchable. While it is enabled, it takes every touch that begins in its rectangle and tells
// the ITouchAreaObservers on its own object what happens to it. It needs a camera.
class TouchArea : public Engine::Component, public virtual IUnboundSingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Through which the child sees the area.
  Engine::Camera* GetCamera() const { return m_Camera.Get(); }
  void SetCamera(Engine::Camera* camera);
  // Areas of a higher priority are asked first.
  int GetPriority() const { return m_Priority; }
  void SetPriority(int priority);
  // Areas behind this one may have the same touches.
  bool GetPassTouchesThrough() const { return m_PassTouchesThrough; }
  void SetPassTouchesThrough(bool passTouchesThrough);
  // Also takes touches that slide into it, if nobody has ever held them.
  bool GetUseUnboundTouches() const { return m_UseUnboundTouches; }
  void SetUseUnboundTouches(bool useUnboundTouches) { m_UseUnboundTouches = useUnboundTouches; }
  // Tells when a finger leaves the area.
  bool GetDetectTouchExit() const { return m_DetectTouchExit; }
  void SetDetectTouchExit(bool detectTouchExit) { m_DetectTouchExit = detectTouchExit; }
  // The whole screen counts as inside.
  bool GetTouchAnywhere() const { return m_TouchAnywhere; }
  void SetTouchAnywhere(bool touchAnywhere) { m_TouchAnywhere = touchAnywhere; }

  // The rectangle: that of all renderers on the object and below, or else Center and Extents (half the size)
  // in the object's own space.
  bool GetUseRendererBounds() const { return m_UseRendererBounds; }
  void SetUseRendererBounds(bool useRendererBounds) { m_UseRendererBounds = useRendererBounds; }
  Engine::Vector2 GetCenter() const { return m_Center; }
  void SetCenter(Engine::Vector2 center) { m_Center = center; }
  Engine::Vector2 GetExtents() const { return m_Extents; }
  void SetExtents(Engine::Vector2 extents) { m_Extents = extents; }

  // The rectangle in the scene, flat in z. Setting it, here or in the object's own space, sets Center and
  // Extents.
  Engine::Bounds GetBounds() const;
  void SetBounds(const Engine::Bounds& bounds);
  Engine::Bounds GetLocalBounds() const;
  void SetLocalBounds(const Engine::Bounds& bounds);
  Engine::Bounds CalculateRendererBounds() const;
  Engine::Bounds CalculateBounds(Engine::Vector3 localCenter, Engine::Vector3 localExtents) const;
  // Copies the rectangle of the renderers into Center and Extents.
  void MatchRendererBounds() { SetBounds(CalculateRendererBounds()); }

  // Whether a screen point lies in the area. Never while the area is off.
  bool HitTest(const Touch& touch) { return HitTest(Engine::Vector3(touch.GetPosition())); }
  virtual bool HitTest(Engine::Vector3 screenPoint);

  void OnEnable() override;

  bool OnUnboundTouchBegan(Touch& touch) override;
  bool OnUnboundTouchMoved(Touch& touch) override;
  bool OnUnboundTouchEnded(Touch& touch) override;
  bool OnUnboundTouchCancelled(Touch& touch) override;
  bool OnTouchBegan(Touch& touch) override;
  void OnTouchMoved(Touch& touch) override;
  void OnTouchEnded(Touch& touch) override;
  void OnTouchCancelled(Touch& touch) override;

 private:
  void Register();
  void Tell(void (ITouchAreaObserver::*event)(TouchArea&, Touch&), Touch& touch);

  Engine::Ref<Engine::Camera> m_Camera;
  int m_Priority = 0;
  bool m_UseUnboundTouches = false;
  bool m_PassTouchesThrough = false;
  bool m_DetectTouchExit = false;
  bool m_TouchAnywhere = false;
  bool m_UseRendererBounds = true;
  Engine::Vector2 m_Center, m_Extents;
};

}  // namespace KippoTouch
