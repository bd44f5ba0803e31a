#pragma once

#include "engine/core/Registration.h"
#include "engine/scene/Component.h"
#include "playset/characters/rigs/IPartDriver.h"
#include "playset/collections/SortedSet.h"

namespace KippoPlayset::Rigs {

// The top of a rig: a tree of parts that springs, docks and anchors move. It runs the part drivers below it,
// highest priority first, while it is enabled in a scene with a RigManager.
class RigDriver final : public Engine::Component {
 public:
  void Add(IPartDriver& driver) { m_PartDrivers.Add(driver, driver.GetDriverPriority()); }
  void Remove(IPartDriver& driver) { m_PartDrivers.Remove(driver); }
  using Registration = Engine::AddAndRemove<&RigDriver::Add, &RigDriver::Remove>;

  void UpdateRig();
  void OnEnable() override;

 private:
  Utils::Collections::SortedSet<IPartDriver> m_PartDrivers;
};

}  // namespace KippoPlayset::Rigs
