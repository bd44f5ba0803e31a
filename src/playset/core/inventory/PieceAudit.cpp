/*
 * Searches the loaded pieces and sockets for a broken rule and describes the first one found.
 * FindFault goes through the sockets and counts how many list each piece, then judges each piece
 * by that count, and at last compares the inventory's supply with the pieces in play. An empty
 * string means that a check found nothing, so each stage goes on only after empty answers.
 */
#include "playset/core/inventory/PieceAudit.h"

#include <algorithm>
#include <unordered_map>

#include "engine/app/play/PlayFunction.h"
#include "engine/core/Format.h"
#include "playset/core/carrying/PieceDragger.h"
#include "playset/core/inventory/IPieceMover.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/snapping/SocketSnapper.h"

using namespace Engine;

namespace KippoPlayset::Pieces::PieceAudit {
namespace {

using Sockets::ISocketable;
using Sockets::Socket;

// Above or below the camera. What is farther has missed the floor.
constexpr float LostHeight = 100;

bool IsMoving(const IPiece& piece) {
  return std::ranges::any_of(FindComponents<IPieceMover>(),
                             [&](const IPieceMover* mover) { return mover->IsMoving(piece); });
}

// The socketCount says how many sockets list the piece, while the holder is the piece's own view.
// The two are compared, since either can be out of step with the other.
std::string FindFaultOf(IPiece& piece, int socketCount) {
  const SceneObject& object = piece.GetMoveable()->GetSceneObject();
  const Socket* holder = Sockets::SocketableUtil::GetHolder(piece);
  if (object.GetComponentInParents<PiecePool>())
    return socketCount > 0 || holder ? "is in a pool and in a socket" : "";
  // One that a scene has switched off is not in play yet.
  if (socketCount == 0 && !object.IsActive()) return "";
  // Only a piece with no socket and no holder can be excused by a mover. With a count of 0 but a
  // holder still set, it is reported as in 0 sockets.
  if (socketCount != 0 || holder || !IsMoving(piece)) {
    if (socketCount != 1) return Format("is in {0} sockets", socketCount);
    if (!holder || !holder->Contains(&piece) || object.GetParent() != &holder->GetSceneObject())
      return "is not where its socket has it";
  }

  Vector2 position = piece.GetMoveable()->GetPosition(), velocity = piece.GetMoveable()->GetVelocity();
  // One sum tests all four numbers, as a single NaN or infinity makes it not finite.
  if (!std::isfinite(position.X + position.Y + velocity.X + velocity.Y) || std::abs(position.Y) > LostHeight)
    return Format("is lost at {0}, {1}", position.X, position.Y);
  if (object.IsActive() && holder && holder->GetComponent<Sockets::PieceDragger>() &&
      !Core::GrabbableUtil::IsGrabbed(piece))
    return "hangs in the drag socket, though nobody holds it";
  return "";
}

std::string FindSupplyFault(PieceManager& manager, const std::vector<IPiece*>& pieces) {
  PieceInventory* inventory = manager.GetInventory();
  if (!inventory) return "";
  std::unordered_map<const PieceInventoryEntry*, int> handedOut;
  // A kind that the inventory lacks is counted under null, which the loop over the entries never
  // reads.
  for (const IPiece* piece : pieces)
    if (manager.IsActivePiece(*piece)) ++handedOut[inventory->FindEntry(piece->GetSKU())];
  // With a stock of 3 and two pieces in play, the supply must be 1.
  for (const auto* entry : inventory->GetComponentsInChildren<PieceInventoryEntry>())
    if (entry->GetSupply() + handedOut[entry] != entry->GetStock())
      return Format("{0} has {1} left and {2} in play, of {3}", entry->GetName(), entry->GetSupply(),
                    handedOut[entry], entry->GetStock());
  return "";
}

const PlayFunction s_Pieces("pieces", [](PlayFunction::Arguments) { return FindFault(); });

}  // namespace

std::string FindFault() {
  std::unordered_map<const ISocketable*, int> socketCounts;
  for (Socket* socket : FindComponents<Socket>(WithInactive)) {
    int nested = 0;
    for (const ISocketable* piece : socket->GetContents()) {
      ++socketCounts[piece];
      // The piece itself and all that it carries: one with two riders adds 3.
      nested += 1 + Sockets::SocketUtil::GetNestedChildCount(piece);
    }
    if (socket->GetContents().size() > 1 && Sockets::SocketSnapper::FindInstance(socket))
      return socket->GetSceneObject().GetPath() + " has several pieces, one inside the other";
    if (nested != socket->GetNestedChildCount())
      return Format("{0} counts {1} pieces, but has {2}", socket->GetSceneObject().GetPath(),
                    socket->GetNestedChildCount(), nested);
  }

  const std::vector<IPiece*> pieces = FindComponents<IPiece>(WithInactive);
  // A piece that no socket lists gets the count 0 from the map's default.
  for (IPiece* piece : pieces)
    if (std::string fault = FindFaultOf(*piece, socketCounts[piece]); !fault.empty())
      return piece->GetMoveable()->GetSceneObject().GetPath() + " " + fault;

  PieceManager* manager = PieceManager::GetInstance();
  return manager ? FindSupplyFault(*manager, pieces) : "";
}

}  // namespace KippoPlayset::Pieces::PieceAudit
