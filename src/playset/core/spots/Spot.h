#pragma once

#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Spots {

// One attraction of a scene, with the sockets that are on its object and below when it is first enabled. It
// can tell a piece, and all that stands on it, that it has arrived or left: see SpotMessageRouter. Its exact
// class is its kind, by which pieces choose how they react.
class Spot : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 protected:
  virtual void OnAttachInChildren(Sockets::Socket& socket, Sockets::ISocketable& piece);
  virtual void OnDetachInChildren(Sockets::Socket& socket, Sockets::ISocketable& piece);

 private:
  bool m_NotifyAttachedDetached = false;
  Engine::AllInChildren<Sockets::Socket> m_Sockets{this};
};

namespace Air {
// On the object of a socket that holds pieces in flight.
class AirSpot final : public Spot {};
}  // namespace Air

namespace Ground {
class GroundSpot final : public Spot {};
}  // namespace Ground

}  // namespace KippoPlayset::Spots
