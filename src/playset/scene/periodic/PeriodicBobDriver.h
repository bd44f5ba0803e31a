#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/motion/Moveable.h"
#include "playset/scene/periodic/PeriodicDriver.h"

namespace KippoPlayset::Spots::PeriodicMotion {

// Base of the bob drivers: the moveable on its object or above goes up and down about where it was when this
// was enabled.
class BobMotion : public PeriodicDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Vector2 GetBasePosition() const { return m_BasePosition; }
  void SetBasePosition(Engine::Vector2 position) { m_BasePosition = position; }

  // From the beginning of the wave.
  virtual void EnableBob(bool flipDirection);
  // It stays where it is.
  void DisableBob() { m_IsRunning = false; }
  void Reset(bool resetBasePosition = false);

  void OnEnable() override;

 private:
  void Apply(float wave) override;

  Engine::InParents<Core::Moveable> m_Moveable{this};
  Engine::Vector2 m_BasePosition;
};

class PeriodicBobDriver final : public BobMotion {};

}  // namespace KippoPlayset::Spots::PeriodicMotion
