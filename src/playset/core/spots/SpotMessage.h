#pragma once

#include "playset/core/spots/Spot.h"

namespace KippoPlayset::Spots {

// What a spot tells a piece. Its exact class is its kind.
class SpotMessage {
 public:
  virtual ~SpotMessage() = default;
  // Null once the spot is gone.
  Spot* GetSender() const { return m_Sender.Get(); }

 protected:
  explicit SpotMessage(Spot& sender) : m_Sender(&sender) {}

 private:
  Engine::Ref<Spot> m_Sender;
};

class AttachedMessage final : public SpotMessage {
 public:
  explicit AttachedMessage(Spot& sender) : SpotMessage(sender) {}
};

class DetachedMessage final : public SpotMessage {
 public:
  explicit DetachedMessage(Spot& sender) : SpotMessage(sender) {}
};

}  // namespace KippoPlayset::Spots
