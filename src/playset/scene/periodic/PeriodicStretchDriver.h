#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/scaling/Stretchable.h"
#include "playset/scene/periodic/PeriodicDriver.h"

namespace KippoPlayset::Spots::PeriodicMotion {

// Base of the stretch drivers: the stretchable on its object or above pulses about the stretch that it had at
// the start.
class StretchMotion : public PeriodicDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // From the beginning of the wave, about the stretch that it has now.
  void EnableStretch(bool flipDirection);
  // It stays as it is; Reset takes it back.
  void DisableStretch() { m_IsRunning = false; }
  void Reset();

  void OnEnable() override;

 private:
  void Apply(float wave) override { m_Stretchable->SetStretchScale(m_BaseStretchScale + wave); }

  Engine::InParents<Core::Stretchable> m_Stretchable{this};
  float m_BaseStretchScale = 1;
};

class PeriodicStretchDriver final : public StretchMotion {};

}  // namespace KippoPlayset::Spots::PeriodicMotion
