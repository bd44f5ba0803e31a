/*
 * Tells pieces when they come to a spot or leave it. While enabled with the flag set, a spot
 * listens to the InChildren events of its sockets, so it also hears of pieces that land higher up
 * a stack. Send then passes the message to the routers of the moved piece and of all that stands
 * on it, not to those beneath.
 */
#include "playset/core/spots/Spot.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/ISpotMessageRouter.h"

using namespace Engine;

namespace KippoPlayset::Spots {

using Sockets::ISocketable;
using Sockets::Socket;

namespace {

void Send(const SpotMessage& message, ISocketable& piece) {
  // The routers are collected before the first message goes out, so a receiver that moves pieces
  // does not change who is told.
  for (SpotMessageRouter* router : SpotMessageRouterUtil::GetNestedRouters(piece))
    router->RouteMessage(message);
}

}  // namespace

void Spot::Declare(ClassBuilder& c) { c.Field("NotifyAttachedDetached", &Spot::m_NotifyAttachedDetached); }

void Spot::OnEnable() {
  // The flag is read only here; a change while the spot is enabled has no effect until it is
  // enabled again.
  if (!m_NotifyAttachedDetached) return;
  for (Socket& socket : m_Sockets) {
    Subscribe<&Socket::OnDidAttachInChildren, &Spot::OnAttachInChildren>(socket);
    Subscribe<&Socket::OnDidDetachInChildren, &Spot::OnDetachInChildren>(socket);
  }
}

void Spot::OnAttachInChildren(Socket& socket, ISocketable& piece) {
  // A piece that was sent on at once has heard that it left, and would wait for that for ever.
  if (socket.Contains(&piece)) Send(AttachedMessage(*this), piece);
}

void Spot::OnDetachInChildren(Socket&, ISocketable& piece) { Send(DetachedMessage(*this), piece); }

}  // namespace KippoPlayset::Spots

ENGINE_CLASS(KippoPlayset::Spots::Spot)
ENGINE_CLASS(KippoPlayset::Spots::Air::AirSpot)
ENGINE_CLASS(KippoPlayset::Spots::Ground::GroundSpot)
