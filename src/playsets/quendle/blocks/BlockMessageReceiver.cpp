/*
 * Compares an incoming message with three configured ones and raises the matching events at once,
 * for the subscribed responders.
 */
#include "playsets/quendle/blocks/BlockMessageReceiver.h"

using namespace Engine;

namespace Quendle::Blocks {

void BlockMessageReceiver::Declare(ClassBuilder& c) {
  c.Field("OnMessage", &BlockMessageReceiver::m_OnMessage);
  c.Field("OffMessage", &BlockMessageReceiver::m_OffMessage);
  c.Field("ToggleMessage", &BlockMessageReceiver::m_ToggleMessage);
}

void BlockMessageReceiver::ReceiveMessage(BlockMessage message) {
  // The tests are independent: with Tapped as both on and toggle, a tap switches a responder on
  // and then off again.
  if (message == m_OnMessage) OnMessageReceived.Raise(*this);
  if (message == m_OffMessage) OffMessageReceived.Raise(*this);
  if (message == m_ToggleMessage) ToggleMessageReceived.Raise(*this);
}

}  // namespace Quendle::Blocks

ENGINE_CLASS(Quendle::Blocks::BlockMessageReceiver)
