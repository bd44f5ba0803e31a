#pragma once

#include <string>

// The invariants of the pieces in all active scenes. A play keeps an eye on them with "always check pieces".
namespace KippoPlayset::Pieces::PieceAudit {

// What is wrong, or nothing:
// - every piece is in its pool, in exactly one socket and below that socket's object, or moved by an
//   IPieceMover;
// - a socket that snaps pieces to its place has one at most;
// - a piece in play is at a finite place near the scene, and in the drag socket only while it is held;
// - the nested counts of the sockets are right;
// - for each entry of the inventory, the supply and the pieces handed out add up to its stock.
// Call it between two frames.
std::string FindFault();

}  // namespace KippoPlayset::Pieces::PieceAudit
