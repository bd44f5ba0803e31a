/*
 * Calls the subclass's Follow each time the dock reports an update, and moves that subscription
 * along when the dock is exchanged.
 */
#include "playset/characters/rigs/DockFollowers.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void DockFollower::Declare(ClassBuilder& c) { c.Field("Dock", &DockFollower::m_Dock); }

void DockFollower::OnEnable() { Subscribe<&IDock::OnDidUpdate, &DockFollower::Follow>(m_Dock); }

void DockFollower::SetDock(PartDock* dock) {
  // Has to come before m_Dock changes, while the old dock is still known; otherwise its updates
  // would go on driving this object.
  Unsubscribe<&IDock::OnDidUpdate, &DockFollower::Follow>(m_Dock);
  m_Dock = dock;
  // While disabled, only the reference changes, and the next OnEnable subscribes to it.
  if (IsActiveAndEnabled()) OnEnable();
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::AlignWithDock)
ENGINE_CLASS(KippoPlayset::Rigs::ScaleWithDock)
