#pragma once

#include "playset/scene/common/Slider.h"

namespace KippoPlayset::Spots::Common {

// A slider that swishes when it is let go, and knocks against its stops. A SlidingPanelDriver steps it.
class SlidingPanel final : public Slider {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  void OnHitStop() override;
  void OnLetGo() override;
  float GetVolumeFactor(float range) const;

  Engine::Ref<Engine::SceneObject> m_ImpactAudio, m_SwipeAudio;
  // The speeds at which they have their full volume.
  float m_ImpactVolumeRange = 0.1f, m_SwipeVolumeRange = 0.2f;
};

}  // namespace KippoPlayset::Spots::Common
