#pragma once

#include "playset/core/pieces/IPieceTaker.h"
#include "playset/core/snapping/RoomMaker.h"

namespace KippoPlayset::Spots {

// Where a machine takes pieces in, on the object of the socket; templates/playset/mouth.yaml builds one. A
// thing that was left there keeps out nothing that the machine takes: it falls. Characters stay.
class Mouth final : public Sockets::RoomMaker {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Sockets::Socket* FindPlaceFor(const Sockets::ISocketable& piece) const override;
  void OnEnable() override;

 private:
  bool IsTaken(const Sockets::ISocketable* piece) const;
  void OnWillAttachInChildren(Sockets::Socket& socket, Sockets::ISocketable& piece);

  Engine::InParents<Pieces::IPieceTaker> m_Machine{this};
  // The falling socket.
  Engine::Ref<Sockets::Socket> m_Destination;
};

}  // namespace KippoPlayset::Spots
