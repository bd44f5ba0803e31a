#pragma once

#include <string>

#include "playset/core/spots/ISpotMessageReceiver.h"

namespace KippoPlayset::Spots {

// One rule of the SpotMessageRouter on its object or above: who receives which message of which kind of spot.
//
//   KippoPlayset.Spots.SpotMessageRouting:
//     {SpotType: KippoPlayset.Spots.Air.AirSpot, MessageType: KippoPlayset.Spots.AttachedMessage, Receiver:
//     Wings}
//
// Both are full names of exact classes: a rule for Spot hears nothing of an AirSpot.
class SpotMessageRouting final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  bool Matches(const SpotMessage& message) const;
  ISpotMessageReceiver* GetReceiver() const { return m_Receiver.Get(); }

 private:
  std::string m_SpotType, m_MessageType;
  Engine::Ref<ISpotMessageReceiver> m_Receiver;
};

}  // namespace KippoPlayset::Spots
