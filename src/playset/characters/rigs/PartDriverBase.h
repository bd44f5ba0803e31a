#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/rigs/RigDriver.h"

namespace KippoPlayset::Rigs {

// Base of part drivers: registered with the RigDriver on its object or above while it is enabled.
class PartDriverBase : public Engine::Component, public virtual IPartDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  int GetDriverPriority() const override { return m_DriverPriority; }
  // It takes its new place at once.
  void SetDriverPriority(int priority);

  void OnEnable() override { RegisterWith(m_RigDriver); }

 private:
  Engine::InParents<RigDriver> m_RigDriver{this};
  int m_DriverPriority = 0;
};

}  // namespace KippoPlayset::Rigs
