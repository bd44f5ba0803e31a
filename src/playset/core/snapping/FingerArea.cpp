#include "playset/core/snapping/FingerArea.h"

#include "engine/core/Fields.h"
#include "playset/core/pieces/IPiece.h"

namespace KippoPlayset::Sockets {

void FingerArea::Declare(Engine::ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("Center", &FingerArea::m_Center);
  c.Field("Extents", &FingerArea::m_Extents);
  c.Field("Kinds", &FingerArea::m_Kinds);
}

bool FingerArea::IsFor(const ISocketable& piece) const {
  if (!m_Kinds) return true;
  const auto* known = Engine::As<Pieces::IPiece>(piece);
  return known && m_Kinds->Contains(known->GetSKU());
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::FingerArea)
