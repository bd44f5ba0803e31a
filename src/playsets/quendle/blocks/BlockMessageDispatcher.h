#pragma once

#include "engine/scene/Lookup.h"
#include "playsets/quendle/blocks/BlockMessageReceiver.h"

namespace Quendle::Blocks {

// Hands a block's messages to all receivers on its object and below.
class BlockMessageDispatcher final : public Engine::Component {
 public:
  void DispatchMessage(BlockMessage message);

 private:
  Engine::AllInChildren<BlockMessageReceiver, Engine::WithInactive> m_MessageReceivers{this};
};

}  // namespace Quendle::Blocks
