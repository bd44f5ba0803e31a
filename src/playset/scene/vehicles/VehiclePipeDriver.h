#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/scaling/StretchSpring.h"

namespace KippoPlayset::Spots::Vehicles {

// A pipe that puffs as its vehicle rolls: it winds up the first StretchSpring on its object or below, ever
// faster, and lets it go with a sound. Somebody else steps that spring.
class VehiclePipeDriver final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // One step, with the vehicle's velocity.
  void UpdatePipe(Engine::Vector2 velocity);
  // The sound: after its delay, and at once.
  void Fire();
  void PlayAudio();

 private:
  Engine::Ref<Engine::SceneObject> m_Audio;
  // In seconds.
  float m_AudioDelay = 0;
  // Puffs for each unit of way.
  float m_Freq = 0.6f;
  float m_WindupDist = 0.2f;
  // From 0 up to 1.
  float m_Phase = 0;
  Engine::InChildren<Core::StretchSpring> m_Spring{this};
  float m_TimeUntilAudio = 0;
};

}  // namespace KippoPlayset::Spots::Vehicles
