#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/rotation/Rotatable.h"
#include "playset/scene/periodic/PeriodicDriver.h"

namespace KippoPlayset::Spots::PeriodicMotion {

// Base of the rotation drivers: the rotatable on its object or above swings about 0, by the amplitude in
// degrees. It always goes on from where it stopped.
class RotationMotion : public PeriodicDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Core::Rotatable* GetRotatable() const { return m_Rotatable.Get(); }
  bool IsRotationEnabled() const { return m_IsRunning; }
  void EnableRotation(bool flipDirection) { Run(flipDirection); }
  void DisableRotation() { m_IsRunning = false; }
  void Reset() { SetFrameCount(0); }

  void OnEnable() override;

 private:
  void Apply(float wave) override { m_Rotatable->SetDegrees(wave); }

  Engine::InParents<Core::Rotatable> m_Rotatable{this};
};

class PeriodicRotationDriver final : public RotationMotion {};

}  // namespace KippoPlayset::Spots::PeriodicMotion
