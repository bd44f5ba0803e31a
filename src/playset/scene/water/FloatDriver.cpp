/*
 * Keeps stacks afloat on sockets, both those of its SnappingForce, if there is one, and copies
 * made for single pieces that come into the water. Attaching and detaching keep m_Floating up to
 * date, which holds the sockets that have a Moveable and a piece; it decides who reacts to a force
 * and whom others must keep clear of. A new copy or a changed stack is sorted among the layers by
 * height and then sent drifting to a free place. Weight, lift and pushes only change velocities,
 * which Buoy then applies.
 */
#include "playset/scene/water/FloatDriver.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/carrying/Room.h"
#include "playset/scene/water/PondDriver.h"

using namespace Engine;

namespace KippoPlayset::Spots::Water {

using namespace KippoPlayset::Sockets;
using Core::Moveable;
using KippoUtils::Depth::Layer;

namespace {

// Of the whole stack in it, to the place where another piece would stand.
float GetHeight(const Socket& socket) {
  // Climbs from socket to socket up to the free one on top; an empty socket gives 0.
  const Socket* top = &socket;
  while (const Socket* next = top->GetChildSocket()) top = next;
  return top->GetPosition().Y - socket.GetPosition().Y;
}

// Of the largest piece in the stack.
float GetSize(const Socket& socket) {
  // For sockets at heights 0, 1 and 1.5 the steps are 1 and 0.5, so the size is 1, where GetHeight
  // gives 1.5.
  float size = 0;
  for (const Socket *below = &socket, *top; (top = below->GetChildSocket()); below = top)
    size = std::max(size, top->GetPosition().Y - below->GetPosition().Y);
  return size;
}

}  // namespace

void FloatDriver::Declare(ClassBuilder& c) {
  c.Field("Mass", &FloatDriver::m_Mass);
  c.Field("Gravity", &FloatDriver::m_Gravity);
  c.Field("FloatWeightLimit", &FloatDriver::m_FloatWeightLimit);
  c.Field("FloatStiffness", &FloatDriver::m_FloatStiffness);
  c.Field("FloatDamping", &FloatDriver::m_FloatDamping);
  c.Field("Spacing", &FloatDriver::m_Spacing);
  c.Field("ClonablePondSocket", &FloatDriver::m_ClonablePondSocket);
}

void FloatDriver::OnEnable() {
  // Without a SnappingForce there are no sockets from the start, only the copies, which get their
  // handlers when they are made.
  if (!m_SnappingForce) return;
  Subscribe<&SnappingForce::OnForceAtSocket, &FloatDriver::OnForceAtSocket>(m_SnappingForce);
  for (Socket& socket : m_SnappingForce->GetSockets()) {
    Subscribe<&Socket::OnDidAttach, &FloatDriver::OnAttach>(socket);
    Subscribe<&Socket::OnDidDetach, &FloatDriver::OnDetach>(socket);
    Subscribe<&Socket::OnDidAttachInChildren, &FloatDriver::OnStackChange>(socket);
    Subscribe<&Socket::OnDidDetachInChildren, &FloatDriver::OnStackChange>(socket);
  }
}

Socket& FloatDriver::TemporarilySocketPiece(Pieces::IPiece& piece) {
  SceneObject& copy = Clone(*m_ClonablePondSocket, &GetSceneObject());
  // Across, the copy stands where the piece is; its height and depth are those of this object.
  copy.GetTransform().SetPosition(
      {piece.GetMoveable()->GetPosition().X, GetTransform().GetPosition().Y, GetTransform().GetPosition().Z});
  copy.SetActive(true);
  GetSceneObject().GetOrAddComponent<Layer>().Add(copy.GetOrAddComponent<Layer>());
  Socket& socket = Require<Socket, SearchIn::Children>(copy);
  // For the socket's life: nobody would subscribe again after a time of being disabled.
  socket.OnDidAttach.Add<&FloatDriver::OnAttach>(*this);
  socket.OnDidDetach.Add<&FloatDriver::OnDetach>(*this);
  socket.OnDidDetach.Add<&FloatDriver::Dissolve>(*this);
  socket.OnDidAttachInChildren.Add<&FloatDriver::OnStackChange>(*this);
  socket.OnDidDetachInChildren.Add<&FloatDriver::OnStackChange>(*this);
  // Must come after the handlers are added, or OnAttach would miss the piece and the socket would
  // not be in m_Floating.
  socket.Attach(&piece);
  // Called here because OnAttach does not sort the stack, and OnStackChange passes over a root
  // socket.
  MakeVisible(socket);
  return socket;
}

void FloatDriver::OnStackChange(Socket& socket, ISocketable&) {
  // A piece that comes to a float of its own, such as a duck as the scene opens, stays where that is.
  if (Socket& base = socket.GetRootSocket(); &base != &socket && !base.IsEmpty()) MakeVisible(base);
}

// Taller stacks come first among the layers. Among heights 3, 2 and 1, another stack of 2 gets
// index 2, after its equal and before the first lower one.
void FloatDriver::MakeVisible(Socket& socket) {
  auto& water = Require<Layer>(*this);
  Layer* own = socket.GetLayer()->GetParent();
  int index = 0;
  for (const Layer* layer : water.GetChildren()) {
    // Its own layer is not counted, so the index is the one it has once it is taken out of the
    // row.
    if (layer == own) continue;
    const auto* other = layer->GetComponentInChildren<Socket>();
    if (other && !other->IsEmpty() && GetHeight(*other) < GetHeight(socket)) break;
    ++index;
  }
  // Nothing is moved if the layer already has its place.
  if (own && water.IndexOf(*own) != index) water.Insert(index, *own);
  DriftClear(socket);
}

// Changes the speed rather than the place, so that the float glides to its room instead of
// jumping. The damping must lie between 0 and 1, both excluded, as drift is divided by it and then
// divides in turn.
void FloatDriver::DriftClear(Socket& socket) {
  auto* buoy = socket.GetComponent<Moveable>();
  if (!buoy) return;
  // How far a float with a speed of 1 drifts.
  const float drift = (1 - m_FloatDamping) / m_FloatDamping;
  // The place where a float would come to rest: with a damping of 0.1 the drift is 9, so one at 2
  // with a speed of 0.1 ends at 2.9.
  auto getRest = [&](const Moveable& one) { return one.GetPosition().X + one.GetVelocity().X * drift; };
  const float size = GetSize(socket);
  std::vector<float> others;
  m_Floating.ForEach([&](Socket& other) {
    // Only stacks of like size are avoided: for a size of 3, those above 2 and below 4.
    if (&other != &socket && !other.IsEmpty() && std::abs(GetSize(other) - size) < size / 3)
      others.push_back(getRest(Require<Moveable>(other)));
  });
  // Compares resting places, not present ones, since the others may still be drifting too. Without
  // a pond every x is allowed.
  const float room =
      FindRoom(getRest(*buoy), m_Spacing, others, [&](float x) { return !m_Pond || m_Pond->HasWaterAt(x); });
  // Solves getRest for the speed: from 2 to a room at 3.8 with a drift of 9 takes 0.2. The bobbing
  // is left as it is.
  buoy->SetVelocity({(room - buoy->GetPosition().X) / drift, buoy->GetVelocity().Y});
}

FrameTask FloatDriver::DestroyIfEmpty(Ref<Socket> socket) {
  // The wait gives a socket that is filled again within the frame the chance to stay. By then it
  // may be gone, so the Ref is tested first.
  co_await NextFrame();
  // Removes the parent of the socket's object, and with it all that is below.
  if (socket && socket->IsEmpty()) Destroy(socket->GetSceneObject().GetParent());
}

void FloatDriver::OnAttach(Socket& socket, ISocketable&) {
  // DriftClear requires a Moveable of every other socket in this set, so one without must stay
  // out.
  if (socket.GetComponent<Moveable>()) m_Floating.Add(socket);
}

void FloatDriver::OnDetach(Socket& socket, ISocketable&) {
  m_Floating.Remove(socket);
  if (auto* buoy = socket.GetComponent<Moveable>()) {
    // The next piece then starts at the resting height and without speed; the sideways place is
    // kept.
    buoy->SetLocalPosition({buoy->GetLocalPosition().X, 0});
    buoy->SetLocalVelocity({});
  }
}

void FloatDriver::OnForceAtSocket(Vector2 force, Socket& socket) {
  // A force at an empty socket, or at one without a Moveable, is dropped.
  if (m_Floating.Contains(socket)) OnSplash(socket, force);
}

// Does not move anything yet, so several pushes add up until the velocity is applied.
void FloatDriver::Push(Moveable& moveable, Vector2 force) const {
  moveable.SetVelocity(moveable.GetVelocity() + force / m_Mass);
}

void FloatDriver::ApplyWeight(Moveable& moveable, float mass, float limit) const {
  float weight = m_Gravity * mass;
  // A weight of 0.5 with a limit of 0.3 counts as 0.3. A limit of 0 or less means none, which also
  // keeps the range for clamp in order.
  Push(moveable, {0, -(limit > 0 ? std::clamp(weight, -limit, limit) : weight)});
}

// One step of bobbing. The lift grows with the depth below local height 0, so a weight of 0.2 with
// a stiffness of 0.5 balances at -0.4; the weight limit therefore also limits how deep a heavy
// stack settles.
void FloatDriver::Buoy(Socket& socket) const {
  Moveable& buoy = Require<Moveable>(socket);
  ApplyWeight(buoy, socket.GetNestedChildMass(), m_FloatWeightLimit);
  Push(buoy, {0, -m_FloatStiffness * buoy.GetLocalPosition().Y});
  buoy.ApplyVelocity();
}

}  // namespace KippoPlayset::Spots::Water
