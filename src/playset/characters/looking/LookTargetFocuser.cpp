/*
 * Searches the map above it once per interval and sends the closest target as a message. It keeps
 * no record of what it sent, so the same target is announced again on each turn while it stays the
 * closest. When nothing is found no message is sent; losing a target is not reported here.
 */
#include "playset/characters/looking/LookTargetFocuser.h"

#include "engine/core/Fields.h"
#include "playset/characters/behaviours/RigBehaviourMessage.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void LookTargetFocuser::Declare(ClassBuilder& c) {
  c.Field("Face", &LookTargetFocuser::m_Face);
  c.Field("ExcludeTarget", &LookTargetFocuser::m_ExcludeTarget);
  c.Field("Interval", &LookTargetFocuser::m_Interval);
  c.Field("ViewExtent", &LookTargetFocuser::m_ViewExtent);
  c.Field("Map", &LookTargetFocuser::m_Map);
}

void LookTargetFocuser::UpdateBehaviour() {
  // The timer comes before the search because each search makes the map update all its points.
  if (!m_Timer.TakeTurn(m_Interval)) return;
  if (Looking::ILookTarget* target = FindClosestTarget())
    RigBehaviourMessage::Dispatch(*this, LookTargetFocusMessage(target));
}

Looking::ILookTarget* LookTargetFocuser::FindClosestTarget() const {
  if (!m_Face || !m_Map) return nullptr;
  Vector2 centre = m_Face->GetPosition(), extent(m_ViewExtent, 0);
  Looking::ILookTarget* closest = nullptr;
  float least = INFINITY;
  // The search area reaches ViewExtent to either side of the face, but the distances compared
  // below include height.
  for (const Ref<Looking::ILookTarget>& target : m_Map->GetTargets(centre - extent, centre + extent)) {
    float distance = Vector2::Distance(target->GetPosition(), centre);
    // Of two targets equally far the first one stays. Skipping the excluded target before it sets
    // the least distance keeps it from hiding those behind it.
    if (target == m_ExcludeTarget || distance >= least) continue;
    closest = target.Get();
    least = distance;
  }
  return closest;
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::LookTargetFocuser)
