#include "engine/gui/GuiPointer.h"

#include <optional>

#include "engine/device/Device.h"
#include "engine/input/Input.h"

namespace Engine {
namespace {

constexpr float TapInches = 0.08f, SmallestTapPixels = 8;

}  // namespace

void GuiPointer::Follow() {
  const bool wasDown = IsDown;
  IsDown = IsPressed = IsReleased = false;
  std::optional<Vector2> place;
  for (const Finger& finger : Input::GetFingers()) {
    if (wasDown ? finger.Identifier != m_Finger : finger.Phase != FingerPhase::Began) continue;
    m_Finger = finger.Identifier;
    place = finger.Position;
    IsReleased = finger.Phase == FingerPhase::Ended;
    IsDown = !IsReleased && finger.Phase != FingerPhase::Cancelled;
    break;
  }
  if (!place && (wasDown ? m_Finger == Mouse : Input::IsMousePressed())) {
    m_Finger = Mouse;
    place = Input::GetMousePosition();
    IsDown = Input::IsMouseHeld();
    IsReleased = !IsDown;
  }
  if (!place) return;

  Vector2 position{place->X, static_cast<float>(Screen::GetHeight()) - place->Y};
  IsPressed = !wasDown;
  if (IsPressed) {
    Start = Position = position;
    IsDragging = false;
  }
  Step = position - Position;
  Position = position;
  IsDragging |=
      Vector2::Distance(Position, Start) > std::max(Screen::GetDotsPerInch() * TapInches, SmallestTapPixels);
}

}  // namespace Engine
