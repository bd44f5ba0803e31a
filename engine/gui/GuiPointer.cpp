/*
 * Turns fingers and mouse into one pointer, which stays with the finger or mouse that went down
 * until that ends. Fingers are looked at first, the mouse only if none fits. Follow clears the
 * flags of the last frame, so it belongs once in each.
 */
#include "engine/gui/GuiPointer.h"

#include <optional>

#include "engine/device/Device.h"
#include "engine/input/Input.h"

namespace Engine {
namespace {

constexpr float TapInches = 0.08f, MinTapPixels = 8;

}  // namespace

void GuiPointer::Follow() {
  const bool wasDown = IsDown;
  IsDown = IsPressed = IsReleased = false;
  std::optional<Vector2> screenPoint;
  for (const Finger& finger : Input::GetFingers()) {
    if (wasDown ? finger.Identifier != m_Finger : finger.Phase != FingerPhase::Began) continue;
    m_Finger = finger.Identifier;
    screenPoint = finger.Position;
    IsReleased = finger.Phase == FingerPhase::Ended;
    IsDown = !IsReleased && finger.Phase != FingerPhase::Cancelled;
    break;
  }
  if (!screenPoint && (wasDown ? m_Finger == Mouse : Input::IsMousePressed())) {
    m_Finger = Mouse;
    screenPoint = Input::GetMousePosition();
    IsDown = Input::IsMouseHeld();
    IsReleased = !IsDown;
  }
  if (!screenPoint) return;

  // Input counts Y from the bottom: at a height of 1080, 1000 becomes 80.
  Vector2 position{screenPoint->X, static_cast<float>(Screen::GetHeight()) - screenPoint->Y};
  IsPressed = !wasDown;
  if (IsPressed) {
    Start = Position = position;
    IsDragging = false;
  }
  Step = position - Position;
  Position = position;
  // At 160 dots per inch the limit is 12.8 pixels, at 96 it is 8. Once set, it holds until the
  // next press, so a release can still be told from a tap.
  IsDragging |=
      Vector2::Distance(Position, Start) > std::max(Screen::GetDotsPerInch() * TapInches, MinTapPixels);
}

}  // namespace Engine
