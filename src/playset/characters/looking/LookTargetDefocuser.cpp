/*
 * Looks at the current target once per interval and adds up how long it has been inactive. One
 * look at an active target sets the sum back to zero. Activate must run first, to clear the sum
 * and start the timer.
 */
#include "playset/characters/looking/LookTargetDefocuser.h"

#include "engine/core/Fields.h"
#include "playset/characters/behaviours/RigBehaviourMessage.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void LookTargetDefocuser::Declare(ClassBuilder& c) {
  c.Field("Face", &LookTargetDefocuser::m_Face);
  c.Field("AttentionSpan", &LookTargetDefocuser::m_AttentionSpan);
  c.Field("Interval", &LookTargetDefocuser::m_Interval);
  c.Field("ViewExtent", &LookTargetDefocuser::m_ViewExtent);
  c.Field("LookBehaviour", &LookTargetDefocuser::m_LookBehaviour);
}

void LookTargetDefocuser::Activate() {
  m_AttentionTime = 0;
  m_Timer.Start(m_Interval);
}

void LookTargetDefocuser::UpdateBehaviour() {
  if (!m_Timer.TakeTurn(m_Interval)) return;
  const Looking::ILookTarget* target = Ask<&ILookBehaviour::GetTarget>(m_LookBehaviour);
  // The sum is tested before this turn is added. With a span of 0.5 and an interval of 0.2 it
  // reaches 0.6 on the third idle turn, and the message goes out on the fourth. The sum is not
  // cleared then, so the message is repeated each turn while the target stays idle.
  if (!target || m_AttentionTime > m_AttentionSpan)
    return RigBehaviourMessage::Dispatch(*this, LookTargetDefocusMessage());
  m_AttentionTime = IsTargetActive(*target) ? 0 : m_AttentionTime + m_Interval;
}

bool LookTargetDefocuser::IsTargetActive(const Looking::ILookTarget& target) const {
  // Only the distance to the side counts, not the height. Without a face every target is inactive,
  // so attention runs out.
  return m_Face && target.IsActive() &&
         std::abs(target.GetPosition().X - m_Face->GetPosition().X) < m_ViewExtent;
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::LookTargetDefocuser)
