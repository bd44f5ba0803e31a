#pragma once

#include <unordered_map>

#include "playset/scene/water/FloatDriver.h"

namespace KippoPlayset::Spots::Water {

// Lets pieces float and litter sink. A trashable piece goes down with its float after a delay, moves into the
// submerged socket, and is stashed further down; what stood on it takes over the float. The sockets that are
// there from the start last.
class PondSocketDriver final : public FloatDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateSockets() override;

 private:
  void OnAttach(Sockets::Socket& socket, Sockets::ISocketable& piece) override;
  void OnDetach(Sockets::Socket& socket, Sockets::ISocketable& piece) override;
  void OnSplash(Sockets::Socket& socket, Engine::Vector2 force) override;

  bool CanSink(Sockets::ISocketable* piece) const;
  bool IsSinking(Sockets::Socket& socket) const;
  // Of its top, below the submerged socket.
  float GetDepth(Sockets::ISocketable& piece) const;
  // One step.
  void Sink(Core::Moveable& moveable, float mass) const;
  void UpdateFloat(Sockets::Socket& socket);
  void Submerge(Sockets::Socket& socket, Sockets::ISocketable& piece);
  void UpdateSubmerged(Sockets::ISocketable& piece);

  // A weight limit of 0 is none. Damping is the share of the speed that goes in each step.
  float m_SinkWeightLimit = 0.004f, m_SinkDamping = 0.2f;
  // In seconds.
  float m_SinkDelay = 1.5f;
  Engine::Ref<Sockets::Socket> m_SubmergedSocket;
  float m_SubmergedDepth = 0.3f;

  // Since when the sockets with litter hold it.
  std::unordered_map<Engine::Ref<Sockets::Socket>, float> m_SinkingSince;
  // The inventory would not take them, so they float like toys.
  KippoPlayset::Utils::Collections::RefSet<Sockets::ISocketable> m_Refused;
};

}  // namespace KippoPlayset::Spots::Water
