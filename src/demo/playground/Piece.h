#pragma once

#include "depth/Layer.h"
#include "engine/assets/AssetHandle.h"
#include "engine/core/Math.h"
#include "engine/scene/BoundEvent.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioClip.h"
#include "touch/ITouchAreaObserver.h"
#include "utils/motion/BounceScaleBehaviour.h"

namespace Demo {

// A thing to play with: it comes to the front when it is touched, follows the finger that took it first, and
// bounces when it was only tapped. It logs what happens to it, for the plays. It needs a touch area and a
// layer on its own object.
class Piece final : public Engine::Component, public virtual KippoTouch::ITouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

  void OnTouchDown(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch) override;
  void OnTouchUp(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch) override;
  void OnTouchEnter(KippoTouch::TouchArea&, KippoTouch::Touch&) override {}
  void OnTouchExit(KippoTouch::TouchArea&, KippoTouch::Touch&) override {}

 private:
  Engine::Vector3 GetScenePosition(const KippoTouch::Touch& touch) const;

  Engine::OnSelf<KippoUtils::Depth::Layer> m_Layer{this};
  Engine::OnSelf<KippoUtils::BounceScaleBehaviour> m_Bounce{this};
  Engine::AssetHandle<Engine::AudioClip> m_Sound;
  Engine::BoundEvent m_Tapped;
  KippoTouch::TouchRef m_Touch;
  // From the finger to the object.
  Engine::Vector3 m_Offset;
};

}  // namespace Demo
