/*
 * Hands a message to the receivers of the rules that match it, with the rules looked up once and
 * then kept.
 */
#include "playset/core/spots/SpotMessageRouter.h"

using namespace Engine;

namespace KippoPlayset::Spots {

void SpotMessageRouter::RouteMessage(const SpotMessage& message) {
  // A routing below a carried piece finds that piece's router first, so it is left out.
  if (!std::exchange(m_HasRoutings, true))
    for (auto* routing : GetComponentsInChildren<SpotMessageRouting>())
      if (routing->GetComponentInParents<SpotMessageRouter>() == this) m_Routings.push_back(routing);

  for (const Ref<SpotMessageRouting>& routing : m_Routings)
    if (routing && routing->GetReceiver() && routing->Matches(message))
      routing->GetReceiver()->ReceiveMessage(message);
}

}  // namespace KippoPlayset::Spots

ENGINE_CLASS(KippoPlayset::Spots::SpotMessageRouter)
