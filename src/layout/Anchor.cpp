/*
 * Shifts an object so that a chosen corner or edge point of its bounds meets the matching point of
 * the area that the artboard's camera shows, less a margin. Apply turns the alignment into a
 * direction and the margin from points into scene units, then moves the transform by the distance
 * left. It measures the bounds anew in each call, so whatever resizes the object has to run first.
 */
#include "layout/Anchor.h"

#include "engine/scene/Transform.h"
#include "layout/Artboard.h"
#include "layout/ScreenUtility.h"

using namespace Engine;

namespace KippoLayout {

void Anchor::Declare(ClassBuilder& c) {
  ArtboardElement::Declare(c);
  c.Field("Alignment", &Anchor::m_Alignment);
  c.Field("IsDeviceSpecific", &Anchor::m_IsDeviceSpecific);
  c.Field("MarginInPointsPhone", &Anchor::m_MarginInPointsPhone);
  c.Field("MarginInPointsPad", &Anchor::m_MarginInPointsPad);
  c.Field("MarginInPointsKindle", &Anchor::m_MarginInPointsKindle);
}

Vector2 Anchor::GetMarginInPoints() const {
  if (!m_IsDeviceSpecific || ScreenUtility::IsPhone()) return m_MarginInPointsPhone;
  return ScreenUtility::IsKindle() ? m_MarginInPointsKindle : m_MarginInPointsPad;
}

void Anchor::Apply() {
  // The way from the middle of a rectangle to the anchored side, in halves of its size.
  Vector2 side;
  switch (m_Alignment) {
    case Alignments::TopLeft:
      side = {-1, 1};
      break;
    case Alignments::TopCenter:
      side = {0, 1};
      break;
    case Alignments::TopRight:
      side = {1, 1};
      break;
    case Alignments::BottomLeft:
      side = {-1, -1};
      break;
    case Alignments::BottomCenter:
      side = {0, -1};
      break;
    case Alignments::BottomRight:
      side = {1, -1};
      break;
  }
  Bounds screen = GetArtboard().GetBounds(), own = GetBounds();
  // Scene units per point: when 640 units fill a screen 320 points high, a margin of 10 points
  // becomes 20 units.
  Vector2 margin = GetMarginInPoints() * (screen.Size().Y / ScreenUtility::GetHeightInPoints());
  // The margin is taken off the extents before the sign is applied, so a positive one points
  // inwards on each side. For the two centered alignments side.X is 0 and the horizontal margin
  // has no effect.
  Vector2 target = screen.Center.XY() + side * (screen.Extents.XY() - margin);
  Vector2 point = own.Center.XY() + side * own.Extents.XY();
  GetTransform().SetPosition(GetTransform().GetPosition() + (target - point));
}

}  // namespace KippoLayout

ENGINE_CLASS(KippoLayout::Anchor)
