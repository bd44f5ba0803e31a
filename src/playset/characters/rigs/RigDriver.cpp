/*
 * Joins the RigManager on enabling and passes each rig step on to the part drivers, in the order
 * their SortedSet keeps.
 */
#include "playset/characters/rigs/RigDriver.h"

#include "engine/core/Fields.h"
#include "playset/characters/rigs/RigManager.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void RigDriver::OnEnable() { RegisterWith(RigManager::GetInstance()); }

void RigDriver::UpdateRig() {
  m_PartDrivers.ForEach([](IPartDriver& driver) { driver.UpdateDriver(); });
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::RigDriver)
