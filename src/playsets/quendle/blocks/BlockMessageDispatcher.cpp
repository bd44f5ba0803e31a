/*
 * Calls the receivers one after another within DispatchMessage, without a queue, so messages are
 * answered in the order sent.
 */
#include "playsets/quendle/blocks/BlockMessageDispatcher.h"

using namespace Engine;

namespace Quendle::Blocks {

void BlockMessageDispatcher::DispatchMessage(BlockMessage message) {
  for (BlockMessageReceiver& receiver : m_MessageReceivers) receiver.ReceiveMessage(message);
}

}  // namespace Quendle::Blocks

ENGINE_CLASS(Quendle::Blocks::BlockMessageDispatcher)
