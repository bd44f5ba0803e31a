/*
 * Fetches the pieces that the mappings name from the PieceManager and puts them into place at
 * rest. Attach hangs a piece on the mapping's own object, or raises an event before and after
 * AttachPiece puts it into the socket. AttachPiece also works by itself: it stacks where there is
 * a snapper, and otherwise looks for a floor to stand on.
 */
#include "playset/scene/stagings/PieceAttacher.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/detaching/DetacherUtil.h"
#include "playset/core/flooring/FloorSegment.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/snapping/SocketSnapper.h"

using namespace Engine;

namespace KippoPlayset::Stagings {

using namespace KippoPlayset::Sockets;

void PieceSocketMapping::Declare(ClassBuilder& c) {
  c.Field("SKU", &PieceSocketMapping::m_SKU);
  c.Field("Socket", &PieceSocketMapping::m_Socket);
}

void PieceAttacher::AttachMappedPieces() {
  for (PieceSocketMapping* mapping : GetComponentsInChildren<PieceSocketMapping>()) Attach(*mapping);
}

void PieceAttacher::Attach(PieceSocketMapping& mapping) {
  Pieces::IPiece* piece =
      Ask<&Pieces::PieceManager::GetPiece>(Pieces::PieceManager::GetInstance(), mapping.GetSKU());
  // A missing piece costs just this mapping; the loop goes on with the next.
  if (!piece) return Log::Warning(&mapping, "Could not attach mapped piece {0}", mapping.GetSKU());
  Core::Moveable& moveable = *piece->GetMoveable();
  // This matters for a socket too, as a piece on a floor keeps its x.
  moveable.SetPosition(mapping.GetTransform().GetPosition().XY());
  moveable.SetVelocity({});
  if (!mapping.GetSocket()) return moveable.SetParent(&mapping.GetSceneObject());
  OnWillAttach.Raise(mapping, *piece);
  AttachPiece(*mapping.GetSocket(), *piece);
  OnDidAttach.Raise(mapping, *piece);
}

void PieceAttacher::AttachPiece(Socket& socket, Pieces::IPiece& piece) {
  if (const SocketSnapper* snapper = SocketSnapper::FindInstance(&socket)) {
    // Climbs to the first socket that holds no piece. With A in the socket and B on A, it ends at
    // the socket on B. Where a piece offers no socket, top becomes null.
    Socket* top = &socket;
    while (top && As<Pieces::IPiece>(top->GetFirstContent())) top = top->GetChildSocket();
    if (!top) {
      Log::Warning(&socket, "Nothing can stand on what is in {0}, so {1} goes elsewhere.", socket.GetName(),
                   piece.GetSKU());
      return DetacherUtil::Detach(nullptr, &piece);
    }
    // It is in place before it arrives, so nothing is pushed.
    SocketSnapper::SnapAnchorToPoint(piece.GetAlignable(), snapper->GetAnchorType(), top->GetPosition());
    return top->Attach(&piece);
  }
  socket.Attach(&piece);
  if (auto* floor = Flooring::FloorSegment::FindInstance(&socket); floor && piece.GetFloorable())
    Ref<Flooring::Floorable>(piece.GetFloorable())->SnapToFloor(floor);
}

}  // namespace KippoPlayset::Stagings

ENGINE_CLASS(KippoPlayset::Stagings::PieceSocketMapping)
ENGINE_CLASS(KippoPlayset::Stagings::PieceAttacher)
