/*
 * Binds the middle and the half sizes of the area that FingerPieceAcceptor measures the finger's
 * offset against.
 */
#include "playset/core/snapping/FingerArea.h"

#include "engine/core/Fields.h"

namespace KippoPlayset::Sockets {

void FingerArea::Declare(Engine::ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("Center", &FingerArea::m_Center);
  c.Field("Extents", &FingerArea::m_Extents);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::FingerArea)
