#include "playset/core/snapping/FingerArea.h"

#include "engine/core/Fields.h"

namespace KippoPlayset::Sockets {

void FingerArea::Declare(Engine::ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("Center", &FingerArea::m_Center);
  c.Field("Extents", &FingerArea::m_Extents);
  c.Field("Machine", &FingerArea::m_Machine);
}

bool FingerArea::IsFor(const ISocketable& piece) const {
  if (!m_Machine) return true;
  const auto* known = Engine::As<Pieces::IPiece>(piece);
  return known && m_Machine->Takes(*known);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::FingerArea)
