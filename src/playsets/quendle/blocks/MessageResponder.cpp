/*
 * Ties the three events of a receiver to On, Off and Toggle, which act through the SetOn and IsOn
 * of the derived class.
 */
#include "playsets/quendle/blocks/MessageResponder.h"

using namespace Engine;

namespace Quendle::Blocks {

void MessageResponder::Declare(ClassBuilder& c) {
  c.Field("BlockMessageReceiver", &MessageResponder::m_BlockMessageReceiver);
}

void MessageResponder::SubscribeToDispatcher() {
  // Without a receiver, the responder stays as Initialize left it.
  if (!m_BlockMessageReceiver) return;
  m_BlockMessageReceiver->OnMessageReceived.Add<&MessageResponder::On>(*this);
  m_BlockMessageReceiver->OffMessageReceived.Add<&MessageResponder::Off>(*this);
  m_BlockMessageReceiver->ToggleMessageReceived.Add<&MessageResponder::Toggle>(*this);
}

}  // namespace Quendle::Blocks
