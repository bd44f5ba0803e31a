/*
 * Handles an arrival in two steps. Before the snap it notes where the piece is and how fast it
 * moves. After the snap it climbs from the piece's own socket to the first one where IsCutAt
 * holds, and sends on what that one contains.
 */
#include "playset/core/stacking/StackCutter.h"

#include "engine/core/Fields.h"
#include "playset/core/detaching/DetacherUtil.h"
#include "playset/core/sockets/ISocket.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void StackCutter::Declare(ClassBuilder& c) {
  c.Field("StackBase", &StackCutter::m_StackBase);
  c.Field("Destination", &StackCutter::m_Destination);
}

void StackCutter::OnEnable() {
  Subscribe<&Socket::OnWillAttachInChildren, &StackCutter::OnWillAttachInChildren>(m_StackBase);
  Subscribe<&Socket::OnDidAttachInChildren, &StackCutter::OnDidAttachInChildren>(m_StackBase);
}

void StackCutter::OnWillAttachInChildren(Socket&, ISocketable& piece) {
  m_PreviousPiecePosition = piece.GetMoveable()->GetPosition();
  m_PreviousPieceVelocity = piece.GetMoveable()->GetVelocity();
}

void StackCutter::OnDidAttachInChildren(Socket& socket, ISocketable& piece) {
  // An earlier listener has sent it on.
  if (!socket.Contains(&piece)) return;
  // How far the snap moved the piece: from (3, 10) to (4, 8) gives (1, -2). A cut piece now at (4,
  // 12) then goes back to (3, 14).
  Vector2 jump = piece.GetMoveable()->GetPosition() - m_PreviousPiecePosition;
  // From the piece, and not from the socket's first content: a floor holds many stacks.
  for (Socket* top = SocketUtil::GetSocket(piece); top; top = top->GetChildSocket())
    if (IsCutAt(*top)) return DetachContents(*top, jump, m_PreviousPieceVelocity);
}

// Jump and velocity come as copies, since attaching to a destination below the same base would
// note new values during the loop.
void StackCutter::DetachContents(Socket& socket, Vector2 jump, Vector2 velocity) {
  socket.ForEachContent([&](ISocketable& piece) {
    piece.GetMoveable()->SetPosition(piece.GetMoveable()->GetPosition() - jump);
    piece.GetMoveable()->SetVelocity(velocity);
    if (m_Destination)
      m_Destination->Attach(&piece);
    else
      DetacherUtil::Detach(&socket, &piece);
  });
}

}  // namespace KippoPlayset::Sockets
