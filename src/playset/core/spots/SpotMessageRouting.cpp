/*
 * Compares a message with one rule by two full class names, that of the spot that sent it and that
 * of the message itself.
 */
#include "playset/core/spots/SpotMessageRouting.h"

#include "engine/core/Fields.h"
#include "engine/core/TypeName.h"

using namespace Engine;

namespace KippoPlayset::Spots {

void SpotMessageRouting::Declare(ClassBuilder& c) {
  c.Field("SpotType", &SpotMessageRouting::m_SpotType);
  c.Field("MessageType", &SpotMessageRouting::m_MessageType);
  c.Field("Receiver", &SpotMessageRouting::m_Receiver);
}

// False once the sender is gone, since its class can't be read any more.
bool SpotMessageRouting::Matches(const SpotMessage& message) const {
  const Spot* sender = message.GetSender();
  return sender && sender->GetClass()->GetFullName() == m_SpotType &&
         FullTypeName(typeid(message)) == m_MessageType;
}

}  // namespace KippoPlayset::Spots

ENGINE_CLASS(KippoPlayset::Spots::SpotMessageRouting)
