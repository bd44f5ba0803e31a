/*
 * Compares a piece with the camera's view: the x of its moveable with the two sides, which the
 * padding moves outwards, and the y of its foot with the top, which has no padding.
 */
#include "playset/core/carrying/TossedPieceDiscarder.h"

#include "engine/core/Fields.h"
#include "playset/core/aligning/IAlignable.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void TossedPieceDiscarder::Declare(ClassBuilder& c) {
  c.Field("Camera", &TossedPieceDiscarder::m_Camera);
  c.Field("ScreenRectPadding", &TossedPieceDiscarder::m_ScreenRectPadding);
}

Rect TossedPieceDiscarder::GetScreenRect() const {
  Rect view = m_Camera ? m_Camera->GetSceneRect() : Rect();
  // The width grows by twice the padding because the left edge has moved too: a view from -5 to 5
  // with a padding of 1 starts at -6, is 12 wide and ends at 6.
  return {view.X - m_ScreenRectPadding, view.Y, view.Width + 2 * m_ScreenRectPadding, view.Height};
}

// Only for a piece that has a moveable.
bool TossedPieceDiscarder::IsOffscreenSide(ISocketable& piece) const {
  Rect screen = GetScreenRect();
  float x = piece.GetMoveable()->GetPosition().X;
  return x < screen.X || x > screen.Right();
}

bool TossedPieceDiscarder::IsOffscreenTop(ISocketable& piece) const {
  const Core::AlignableAnchor* foot =
      Core::AlignableUtil::GetAnchor(piece, &ClassInfo::Of<Core::FootAnchor>());
  // A piece without a foot anchor never counts as above the view.
  return foot && foot->GetPosition().Y > GetScreenRect().Top();
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::TossedPieceDiscarder)
