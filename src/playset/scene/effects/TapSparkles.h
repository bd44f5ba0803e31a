#pragma once

#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioClip.h"
#include "playset/core/grabbing/Grabbable.h"

namespace KippoPlayset::Effects {

// Answers the taps that nobody else wanted, no TouchSensor either, with the particles on its object and a
// note. It hears of them from the grabbable of the pan, so the same touches can still pan.
class TapSparkles final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;

 private:
  void OnGrab(Core::Grabbable&, KippoTouch::Touch& touch) { m_IsWanted = touch.HasEverBeenBound(); }
  void OnRelease(Core::Grabbable&, KippoTouch::Touch& touch);

  Engine::InParents<Core::Grabbable> m_Grabbable{this};
  Engine::OnSelf<Engine::ParticleEmitter> m_Emitter{this};
  int m_Count = 8;
  Engine::AssetHandle<Engine::AudioClip> m_Sound;
  // Somebody else took the pan's touch as it began. The pan itself claims it later, when the finger slides.
  bool m_IsWanted = false;
};

}  // namespace KippoPlayset::Effects
