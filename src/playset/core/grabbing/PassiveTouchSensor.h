#pragma once

#include "depth/Layer.h"
#include "engine/core/Event.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/scene/BoundEvent.h"
#include "engine/scene/Lookup.h"
#include "touch/ISingleTouchObserver.h"

namespace KippoPlayset::Core {

// Base of the sensors that notice touches that begin on the colliders of their object or below, and leave
// them to whoever lies behind. It is asked at the rank of its depth layer. It switches the colliders off:
// they are its shape and nothing else. A scene file can bind calls to the touch:
//
//   KippoPlayset.Core.PassiveTouchSensor: {Touched: [{Target: ../Bell, Method: Play}]}
class TouchSensor : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // A touch began on it.
  Engine::Event<> OnTrigger;
  // Such a touch ended as a tap; only with IsTapEnabled.
  Engine::Event<> OnTap;

  // Whether the touch, the last one here, began on it.
  bool HasFelt(const KippoTouch::Touch& touch) const { return m_LastTouch == &touch; }
  // A point of the scene.
  virtual bool Contains(Engine::Vector2 point) const;

  void OnEnable() override;

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch&) override {}
  void OnTouchCancelled(KippoTouch::Touch&) override {}

 protected:
  // With the point of the scene.
  virtual void OnHit(KippoTouch::Touch&, Engine::Vector2) {}
  // May be null.
  Engine::Camera* GetCamera() const { return m_Camera ? m_Camera.Get() : Engine::Camera::GetMain(); }

  Engine::AllInChildren<Engine::Collider> m_Colliders{this};

 private:
  void Register();
  Engine::FrameTask WatchForTap(KippoTouch::TouchRef touch);

  // The main camera unless the scene names one.
  Engine::Ref<Engine::Camera> m_Camera;
  Engine::InParents<KippoUtils::Depth::Layer> m_Layer{this};
  bool m_IsTapEnabled = false;
  Engine::BoundEvent m_Touched;
  KippoTouch::TouchRef m_LastTouch;
};

class PassiveTouchSensor final : public TouchSensor {};

}  // namespace KippoPlayset::Core
