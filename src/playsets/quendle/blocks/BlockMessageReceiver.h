#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "playsets/quendle/blocks/BlockMessage.h"

namespace Quendle::Blocks {

// Turns three of its block's messages into "on", "off" and "toggle" for its responders. A message that is
// named more than once raises them in this order. It hears them also while its object is switched off.
class BlockMessageReceiver final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<BlockMessageReceiver&> OnMessageReceived, OffMessageReceived, ToggleMessageReceived;

  void ReceiveMessage(BlockMessage message);

 private:
  BlockMessage m_OnMessage = BlockMessage::None, m_OffMessage = BlockMessage::None,
               m_ToggleMessage = BlockMessage::None;
};

}  // namespace Quendle::Blocks
