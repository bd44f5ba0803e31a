/*
 * Makes a piece's data and some of its component links settable by name. The moveable and the
 * socketable are left out, as Piece looks for them on its own object.
 */
#include "playset/core/pieces/Piece.h"

#include "engine/core/Fields.h"

namespace KippoPlayset::Pieces {

void Piece::Declare(Engine::ClassBuilder& c) {
  c.Field("SKU", &Piece::m_SKU);
  c.Field("Mass", &Piece::m_Mass);
  c.Field("IsEdible", &Piece::m_IsEdible);
  c.Field("EdibleColors", &Piece::m_EdibleColors);
  c.Field("IsTrashable", &Piece::m_IsTrashable);
  c.Field("Alignable", &Piece::m_Alignable);
  c.Field("Floorable", &Piece::m_Floorable);
  c.Field("Grabbable", &Piece::m_Grabbable);
  c.Field("Socket", &Piece::m_Socket);
  c.Field("SpotMessageRouter", &Piece::m_SpotMessageRouter);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::Piece)
