/*
 * Builds a stack at the start of the scene: each piece is attached to the socket of the piece
 * before it, the first one to the socket of this part.
 */
#include "demo/pieces/FirstPieces.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/inventory/PieceManager.h"

using namespace KippoPlayset;

namespace Demo {

void FirstPieces::Declare(Engine::ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("SKUs", &FirstPieces::m_SKUs);
}

void FirstPieces::OnStart() {
  Sockets::Socket* socket = GetSocket();
  for (const std::string& sku : m_SKUs) {
    Pieces::IPiece* piece = Pieces::PieceManager::GetInstance()->GetPiece(sku);
    // The pieces placed so far stay, and the rest of the list is skipped.
    if (!piece) return Engine::Log::Error(this, "There is no {0} left.", sku);
    piece->GetMoveable()->SetPosition(GetTransform().GetPosition().XY());
    socket->Attach(piece);
    piece->GetFloorable()->SnapToFloor(Flooring::FloorSegment::FindInstance(socket));
    socket = piece->GetSocket();
  }
}

}  // namespace Demo

ENGINE_CLASS(Demo::FirstPieces)
