#pragma once

#include "playset/core/stacking/SocketBlockerMap.h"
#include "playset/core/stacking/StackCutter.h"

namespace KippoPlayset::Sockets {

// Cuts a stack where it reaches behind a SocketBlocker.
class PruneBlockedStack final : public StackCutter {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  bool IsCutAt(Socket& socket) override { return m_BlockerMap && m_BlockerMap->IsBlocked(&socket); }

  Engine::InParents<SocketBlockerMap> m_BlockerMap{this};
};

}  // namespace KippoPlayset::Sockets
