/*
 * Exposes the socket as a field; a subclass with its own Declare has to call this one too, as
 * SocketSnapper does.
 */
#include "playset/core/sockets/SocketPart.h"

#include "engine/core/Fields.h"

namespace KippoPlayset::Sockets {

void SocketPart::Declare(Engine::ClassBuilder& c) { c.Field("Socket", &SocketPart::m_Socket); }

}  // namespace KippoPlayset::Sockets
