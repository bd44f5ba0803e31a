#pragma once

#include "depth/Layer.h"
#include "engine/core/Event.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Lookup.h"
#include "touch/ISingleTouchObserver.h"

namespace KippoPlayset::Core {

// Notices touches that begin on the colliders of its object or below, and leaves them to whoever lies behind.
// It is asked at the rank of its depth layer. It switches the colliders off: they are its shape and nothing
// else.
class PassiveTouchSensor final : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // A touch began on it.
  Engine::Event<> OnTrigger;
  // Such a touch ended as a tap; only with IsTapEnabled.
  Engine::Event<> OnTap;

  void OnEnable() override;

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch&) override {}
  void OnTouchCancelled(KippoTouch::Touch&) override {}

 private:
  void Register();
  bool HitTest(const KippoTouch::Touch& touch);
  Engine::FrameTask WatchForTap(KippoTouch::TouchRef touch);

  // The main camera unless the scene names one.
  Engine::Ref<Engine::Camera> m_Camera;
  Engine::InParents<KippoUtils::Depth::Layer> m_Layer{this};
  bool m_IsTapEnabled = false;
  Engine::AllInChildren<Engine::Collider> m_Colliders{this};
};

}  // namespace KippoPlayset::Core
