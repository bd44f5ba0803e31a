#pragma once

#include "playset/core/rotation/Rotatable.h"
#include "playsets/glimmet/audio/RideAudio.h"

namespace Glimmet::Spots::RocketRider {

// The roar of the rocket, by the angular velocity of its arm: a swing back counts as less than none.
class RocketRiderAudio final : public Audio::GatedRideLoop {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  float GetSpeed() const override { return m_Rotatable->GetAngularVelocity(); }

  Engine::Ref<KippoPlayset::Core::Rotatable> m_Rotatable;
};

}  // namespace Glimmet::Spots::RocketRider
