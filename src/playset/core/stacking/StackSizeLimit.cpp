/*
 * Climbs from the base after an arrival to the socket on the last allowed piece, empties it and
 * stops snapping from there up. When a piece is about to leave, snapping is allowed again in the
 * sockets above the one it leaves.
 */
#include "playset/core/stacking/StackSizeLimit.h"

#include "engine/core/Fields.h"
#include "playset/core/proximity/SocketProximityPoint.h"

using namespace Engine;

namespace KippoPlayset::Sockets {
namespace {

// For that socket and all that stand on it.
void SetSnappingEnabled(Socket* socket, bool isEnabled) {
  for (; socket; socket = socket->GetChildSocket())
    if (auto* point = SocketProximityPoint::FindInstance(socket)) point->SetEnabled(isEnabled);
}

}  // namespace

void StackSizeLimit::Declare(ClassBuilder& c) {
  c.Field("Destination", &StackSizeLimit::m_Destination);
  c.Field("StackBase", &StackSizeLimit::m_StackBase);
  c.Field("MaxSize", &StackSizeLimit::m_MaxSize);
}

void StackSizeLimit::OnEnable() {
  Subscribe<&Socket::OnDidAttachInChildren, &StackSizeLimit::OnDidAttachInChildren>(m_StackBase);
  Subscribe<&Socket::OnWillDetachInChildren, &StackSizeLimit::OnWillDetachInChildren>(m_StackBase);
}

void StackSizeLimit::OnDidAttachInChildren() {
  // The socket on the first piece. With a MaxSize of 3 the loop climbs twice, to the socket on the
  // third piece, and top is null if the stack is lower. A MaxSize of 0 works like 1.
  Socket* top = m_StackBase->GetChildSocket();
  for (int size = 1; top && size < m_MaxSize; ++size) top = top->GetChildSocket();
  if (!top) return;
  // Emptied before snapping is switched off, so that the climb from top no longer reaches the
  // sockets of pieces that were sent on.
  DetachContents(*top);
  SetSnappingEnabled(top, false);
}

void StackSizeLimit::OnWillDetachInChildren(Socket& socket, ISocketable&) {
  SetSnappingEnabled(socket.GetChildSocket(), true);
}

void StackSizeLimit::DetachContents(Socket& socket) {
  socket.ForEachContent([&](ISocketable& piece) {
    if (!m_Destination) m_Destination = FindDestination();
    if (m_Destination)
      m_Destination->Attach(&piece);
    else
      Log::Error(&GetSceneObject(), "PruneStackSize: Missing destination socket");
  });
}

}  // namespace KippoPlayset::Sockets
