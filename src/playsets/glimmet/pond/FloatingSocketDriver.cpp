/*
 * Adds sideways drift, weaker damping and rocking to the base's floats. A piece dropped in gets a
 * push, UpdateSockets then damps and buoys each float in every step, and a splash pushes it and
 * starts the rocking, which ends when the piece leaves.
 */
#include "playsets/glimmet/pond/FloatingSocketDriver.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "playsets/glimmet/periodic/PeriodicDrivers.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Glimmet::Spots::Floating {

void FloatingSocketDriver::Declare(ClassBuilder& c) {
  FloatDriver::Declare(c);
  c.Field("RestForceAmplitude", &FloatingSocketDriver::m_RestForceAmplitude);
  c.Field("VerticalForce", &FloatingSocketDriver::m_VerticalForce);
  c.Field("HorizontalForce", &FloatingSocketDriver::m_HorizontalForce);
}

void FloatingSocketDriver::OnEnable() {
  FloatDriver::OnEnable();
  // The snapper is optional; without it there are no sockets from the start to watch.
  if (!m_SnappingForce) return;
  for (Socket& socket : m_SnappingForce->GetSockets())
    Subscribe<&Socket::OnDidDetach, &FloatingSocketDriver::Dissolve>(socket);
}

Sockets::Socket& FloatingSocketDriver::TemporarilySocketPiece(Pieces::IPiece& piece) {
  Socket& socket = FloatDriver::TemporarilySocketPiece(piece);
  if (auto* buoy = socket.GetComponent<Core::Moveable>())
    Push(*buoy, {Random::Range(-m_HorizontalForce, m_HorizontalForce), -m_VerticalForce});
  return socket;
}

void FloatingSocketDriver::UpdateSockets() {
  m_Floating.ForEach([&](Socket& socket) {
    Core::Moveable& buoy = Require<Core::Moveable>(socket);
    float kept = 1 - m_FloatDamping;
    bool isCalm = std::abs(buoy.GetVelocity().Y) < m_RestForceAmplitude;
    // Sideways speed is always damped, vertical speed only when it is large. With a damping of 0.1
    // and an amplitude of 0.5, (1, 2) becomes (0.9, 1.8), but (1, 0.4) becomes (0.9, 0.4).
    buoy.SetVelocity(buoy.GetVelocity() * Vector2(kept, isCalm ? 1 : kept));
    Buoy(socket);
  });
}

void FloatingSocketDriver::OnSplash(Socket& socket, Vector2 force) {
  Push(Require<Core::Moveable>(socket), force);
  // The sign of the push picks the direction of the rocking; a push straight down counts as one to
  // the left.
  if (auto* rocking = socket.GetComponent<PeriodicMotion::PeriodicRotationDriver>())
    rocking->EnableRotation(force.X > 0);
}

void FloatingSocketDriver::OnDetach(Socket& socket, Sockets::ISocketable& piece) {
  FloatDriver::OnDetach(socket, piece);
  if (auto* rocking = socket.GetComponent<PeriodicMotion::PeriodicRotationDriver>()) {
    rocking->DisableRotation();
    rocking->Reset();
  }
}

}  // namespace Glimmet::Spots::Floating

ENGINE_CLASS(Glimmet::Spots::Floating::FloatingSocketDriver)
