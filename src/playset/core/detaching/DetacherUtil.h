#pragma once

#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets::DetacherUtil {

// Re-homes a piece: takes it out of the socket, which may be null, and puts it where the scene's acceptors
// say. That may be the same socket again. Without an offer it stays where it is, in no socket.
void Detach(Socket* socket, ISocketable* piece);

}  // namespace KippoPlayset::Sockets::DetacherUtil
