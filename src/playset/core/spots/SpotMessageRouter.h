#pragma once

#include "playset/core/spots/SpotMessageRouting.h"

namespace KippoPlayset::Spots {

// Delivers the messages of spots within a piece. Its rules are the routings on its object and below at the
// first message, in their order, but for those of the pieces that it carries.
class SpotMessageRouter final : public Engine::Component {
 public:
  void RouteMessage(const SpotMessage& message);

 private:
  std::vector<Engine::Ref<SpotMessageRouting>> m_Routings;
  bool m_HasRoutings = false;
};

}  // namespace KippoPlayset::Spots
