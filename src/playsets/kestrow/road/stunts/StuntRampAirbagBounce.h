#pragma once

#include "audio/AudioSet.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Terrain {

// Plays the sound "Bounce" when a wheel lands hard on its collider.
class StuntRampAirbagBounce final : public Engine::Component, public virtual Engine::ICollisionObserver {
 public:
  void OnCollisionBegan(const Engine::Collision& collision) override;

 private:
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
};

}  // namespace Kestrow::Terrain
