#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"
#include "utils/math/RandomArrayIndex.h"

namespace Kestrow::Driving {

// The clips and the gain of one of a vehicle's sounds.
class VehicleAudioClipSet final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  float GetGain() const { return m_Gain; }
  // From a shuffle bag: never the same twice in a row, unless it is the only one. None without clips.
  Engine::AssetHandle<Engine::AudioClip> GetRandomClip();

 private:
  std::vector<Engine::AssetHandle<Engine::AudioClip>> m_AudioClips;
  float m_Gain = 0;
  KippoUtils::RandomArrayIndex m_Order;
};

}  // namespace Kestrow::Driving
