/*
 * Passes the scene's rig step on to each registered RigDriver, in order of registration.
 */
#include "playset/characters/rigs/RigManager.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void RigManager::UpdateRigs() {
  m_RigDrivers.ForEach([](RigDriver& rig) { rig.UpdateRig(); });
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::RigManager)
