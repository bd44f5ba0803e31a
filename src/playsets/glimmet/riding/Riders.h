#pragma once

#include "playset/core/sockets/Socket.h"

namespace Glimmet::Spots {

// All who sit or stand in a socket: its first piece, and the stack on that.
namespace Riders {

// Each pulls a face with that probability, the top of the stack first. Null has no riders.
void TriggerFaceReactions(const KippoPlayset::Sockets::Socket* socket, float probability);

}  // namespace Riders

}  // namespace Glimmet::Spots
