#include "playset/scene/water/PondSocketDriver.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/proximity/SocketProximityPoint.h"
#include "playset/scene/trash/SwallowingSlot.h"

using namespace Engine;

namespace KippoPlayset::Spots::Water {

using namespace KippoPlayset::Sockets;
using Core::Moveable;

static ISocketable* GetRider(ISocketable& piece) {
  return Ask<&Socket::GetFirstContent>(SocketUtil::GetSocket(piece));
}

static void AllowRiders(ISocketable& piece, bool isAllowed) {
  if (auto* point = SocketProximityPoint::FindInstance(SocketUtil::GetSocket(piece)))
    point->SetEnabled(isAllowed);
}

void PondSocketDriver::Declare(ClassBuilder& c) {
  c.Field("Mass", &PondSocketDriver::m_Mass);
  c.Field("Gravity", &PondSocketDriver::m_Gravity);
  c.Field("FloatWeightLimit", &PondSocketDriver::m_FloatWeightLimit);
  c.Field("FloatStiffness", &PondSocketDriver::m_FloatStiffness);
  c.Field("FloatDamping", &PondSocketDriver::m_FloatDamping);
  c.Field("SinkDelay", &PondSocketDriver::m_SinkDelay);
  c.Field("SinkWeightLimit", &PondSocketDriver::m_SinkWeightLimit);
  c.Field("SinkDamping", &PondSocketDriver::m_SinkDamping);
  c.Field("SubmergedSocket", &PondSocketDriver::m_SubmergedSocket);
  c.Field("SubmergedDepth", &PondSocketDriver::m_SubmergedDepth);
  c.Field("ClonablePondSocket", &PondSocketDriver::m_ClonablePondSocket);
}

void PondSocketDriver::OnEnable() {
  if (!m_SnappingForce) return;
  Subscribe<&SnappingForce::OnForceAtSocket, &PondSocketDriver::OnForceAtSocket>(m_SnappingForce);
  for (Socket& socket : m_SnappingForce->GetSockets()) {
    Subscribe<&Socket::OnDidAttach, &PondSocketDriver::OnAttach>(socket);
    Subscribe<&Socket::OnDidDetach, &PondSocketDriver::OnDetach>(socket);
  }
}

void PondSocketDriver::TemporarilySocketPiece(Pieces::IPiece& piece) {
  SceneObject& copy = Clone(*m_ClonablePondSocket, &GetSceneObject());
  copy.GetTransform().SetPosition(
      {piece.GetMoveable()->GetPosition().X, GetTransform().GetPosition().Y, GetTransform().GetPosition().Z});
  copy.SetActive(true);
  GetSceneObject().GetOrAddComponent<KippoUtils::Depth::Layer>().Add(
      copy.GetOrAddComponent<KippoUtils::Depth::Layer>());

  Socket& socket = *Ref<Socket>(copy.GetComponentInChildren<Socket>());
  // For the socket's life: nobody would subscribe again after a time of being disabled.
  socket.OnDidAttach.Add<&PondSocketDriver::OnAttach>(*this);
  socket.OnDidDetach.Add<&PondSocketDriver::OnDetach>(*this);
  socket.OnDidDetach.Add<&PondSocketDriver::OnTemporaryDetach>(*this);
  socket.Attach(&piece);
}

FrameTask PondSocketDriver::DestroyIfEmpty(Ref<Socket> socket) {
  co_await NextFrame();
  if (socket && socket->IsEmpty()) Destroy(socket->GetSceneObject().GetParent());
}

void PondSocketDriver::OnAttach(Socket& socket, ISocketable& piece) {
  if (socket.GetComponent<Moveable>()) m_Floating.Add(socket);
  if (CanSink(&piece))
    m_SinkingSince.try_emplace(&socket, Engine::Time::GetPhysicsTime());
  else
    m_SinkingSince.erase(&socket);
}

void PondSocketDriver::OnDetach(Socket& socket, ISocketable& piece) {
  // Its rider is about to take over the float, and, if it is litter too, the time.
  if (IsSinking(socket) && GetDepth(piece) >= 0 && GetRider(piece)) return;
  m_SinkingSince.erase(&socket);
  m_Floating.Remove(socket);
  if (auto* buoy = socket.GetComponent<Moveable>()) {
    buoy->SetLocalPosition({buoy->GetLocalPosition().X, 0});
    buoy->SetLocalVelocity({});
  }
}

void PondSocketDriver::OnForceAtSocket(Vector2 force, Socket& socket) {
  if (m_Floating.Contains(socket)) Push(*socket.GetComponent<Moveable>(), force.Y);
}

bool PondSocketDriver::CanSink(ISocketable* piece) const {
  return m_SubmergedSocket && Trashing::TrashableUtil::IsTrashable(piece) && !m_Refused.Contains(*piece);
}

bool PondSocketDriver::IsSinking(Socket& socket) const {
  auto since = m_SinkingSince.find(&socket);
  return since != m_SinkingSince.end() && Engine::Time::GetPhysicsTime() - since->second > m_SinkDelay &&
         socket.GetTransform().GetLocalPosition().Y < 0;
}

float PondSocketDriver::GetDepth(ISocketable& piece) const {
  const Socket* top = SocketUtil::GetSocket(piece);
  return m_SubmergedSocket->GetPosition().Y -
         (top ? top->GetPosition() : piece.GetMoveable()->GetPosition()).Y;
}

void PondSocketDriver::Push(Moveable& moveable, float force) const {
  moveable.SetVelocity(moveable.GetVelocity() + Vector2(0, force / m_Mass));
}

void PondSocketDriver::ApplyWeight(Moveable& moveable, float mass, float limit, float damping) const {
  moveable.SetVelocity(moveable.GetVelocity() * (1 - damping));
  float weight = m_Gravity * mass;
  Push(moveable, -(limit > 0 ? std::clamp(weight, -limit, limit) : weight));
}

void PondSocketDriver::UpdateSockets() {
  if (m_SubmergedSocket)
    m_SubmergedSocket->ForEachContent([&](ISocketable& piece) { UpdateSubmerged(piece); });
  m_Floating.ForEach([&](Socket& socket) { UpdateFloat(socket); });
}

void PondSocketDriver::UpdateFloat(Socket& socket) {
  Moveable& buoy = *socket.GetComponent<Moveable>();
  if (!IsSinking(socket)) {
    ApplyWeight(buoy, socket.GetNestedChildMass(), m_FloatWeightLimit, m_FloatDamping);
    Push(buoy, -m_FloatStiffness * buoy.GetLocalPosition().Y);
    return buoy.ApplyVelocity();
  }
  ApplyWeight(buoy, socket.GetNestedChildMass(), m_SinkWeightLimit, m_SinkDamping);
  buoy.ApplyVelocity();
  if (ISocketable* piece = socket.GetFirstContent(); piece && GetDepth(*piece) >= 0) Submerge(socket, *piece);
}

void PondSocketDriver::Submerge(Socket& socket, ISocketable& piece) {
  piece.GetMoveable()->SetVelocity(socket.GetComponent<Moveable>()->GetVelocity());
  m_SubmergedSocket->Attach(&piece);
  if (ISocketable* rider = GetRider(piece)) {
    MeetPiece(socket, *rider);
    socket.Attach(rider);
  }
  // Last, since a stack that loses a piece allows riders again.
  AllowRiders(piece, false);
}

void PondSocketDriver::UpdateSubmerged(ISocketable& sinker) {
  ApplyWeight(*sinker.GetMoveable(), sinker.GetMass(), m_SinkWeightLimit, m_SinkDamping);
  sinker.GetMoveable()->ApplyVelocity();
  auto* piece = As<Pieces::IPiece>(sinker);
  if (!piece || GetDepth(sinker) < m_SubmergedDepth) return;
  if (!Ask<&Pieces::PieceManager::StashPiece>(Pieces::PieceManager::GetInstance(), piece)) {
    m_Refused.Add(sinker);
    TemporarilySocketPiece(*piece);
  }
  AllowRiders(sinker, true);
}

}  // namespace KippoPlayset::Spots::Water

ENGINE_CLASS(KippoPlayset::Spots::Water::PondSocketDriver)
