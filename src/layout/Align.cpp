/*
 * Moves an object so that its padded bounds meet the chosen edges of the artboard, or its middle.
 * Apply turns the safe area from pixels into insets in scene units, picks a target for each axis
 * by itself, and then shifts the object there.
 */
#include "layout/Align.h"

#include "engine/device/Device.h"
#include "engine/scene/Transform.h"
#include "layout/Artboard.h"
#include "layout/Scale.h"
#include "layout/ScreenUtility.h"

using namespace Engine;

namespace KippoLayout {

void Align::Declare(ClassBuilder& c) {
  ArtboardElement::Declare(c);
  c.Field("Mode", &Align::m_Mode);
  c.Field("Padding", &Align::m_Padding);
  c.Field("IgnoreSafeAreaInsets", &Align::m_IgnoreSafeAreaInsets);
}

Bounds Align::GetBounds() const {
  Bounds bounds = ArtboardElement::GetBounds();
  const Scale* scale = GetComponent<Scale>();
  // Extents are half sizes, so the padding is added at each side.
  bounds.Extents += m_Padding * (scale ? scale->GetFactor() : 1);
  return bounds;
}

void Align::Apply() {
  if (m_Mode == AlignMode::None) return;
  Bounds screen = GetArtboard().GetBounds(), own = GetBounds();

  // What notches and round corners take, in scene units.
  float left = 0, right = 0, top = 0, bottom = 0;
  if (!m_IgnoreSafeAreaInsets) {
    Vector2 pixels = ScreenUtility::GetSize();
    // On a screen 1000 pixels and 10 units wide, an inset of 50 pixels becomes 0.5 units.
    Vector2 unitsPerPixel(screen.Size().X / pixels.X, screen.Size().Y / pixels.Y);
    Rect safe = Screen::GetSafeArea();
    left = safe.X * unitsPerPixel.X;
    right = (pixels.X - safe.Right()) * unitsPerPixel.X;
    top = (pixels.Y - safe.Top()) * unitsPerPixel.Y;
    bottom = safe.Y * unitsPerPixel.Y;
  }

  // Where the middle of the object goes.
  Vector2 target = screen.Center.XY();
  // The first switch settles X, the second Y; a mode that a switch does not name keeps the
  // screen's middle on that axis.
  switch (m_Mode) {
    case AlignMode::TopLeft:
    case AlignMode::MiddleLeft:
    case AlignMode::BottomLeft:
      target.X = screen.Min().X + own.Extents.X + left;
      break;
    case AlignMode::TopRight:
    case AlignMode::MiddleRight:
    case AlignMode::BottomRight:
      target.X = screen.Max().X - own.Extents.X - right;
      break;
    default:
      break;
  }
  switch (m_Mode) {
    case AlignMode::TopLeft:
    case AlignMode::TopCenter:
    case AlignMode::TopRight:
      target.Y = screen.Max().Y - own.Extents.Y - top;
      break;
    case AlignMode::BottomCenter:
      target.Y = screen.Min().Y + own.Extents.Y + bottom;
      break;
    // In the corners nothing lies in the way below.
    case AlignMode::BottomLeft:
    case AlignMode::BottomRight:
      target.Y = screen.Min().Y + own.Extents.Y;
      break;
    default:
      break;
  }
  Transform& transform = GetTransform();
  // Moves by a difference, as the position need not be the middle of the bounds: at 2 with its
  // middle at 3, a target of 5 puts it at 4.
  transform.SetPosition(transform.GetPosition() + (target - own.Center.XY()));
}

}  // namespace KippoLayout

ENGINE_CLASS(KippoLayout::Align)
