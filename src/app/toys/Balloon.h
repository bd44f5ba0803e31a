#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/sound/AudioClip.h"
#include "touch/TouchAreaObserver.h"

namespace KippoApp::Toys {

// Bursts into confetti when it is touched, and is whole again each time its object is switched on. The
// multiplexer on its object has the animators "Whole" and "Burst".
class Balloon final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void OnTouchDown(KippoTouch::TouchArea& touchArea, KippoTouch::Touch&) override;

 private:
  void Play(std::string_view key);

  Engine::AssetHandle<Engine::AudioClip> m_Sound;
};

}  // namespace KippoApp::Toys
