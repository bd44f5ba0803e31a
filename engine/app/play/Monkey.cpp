/*
 * Drives five fingers by chance, one step for each call of Play. A finger that is up waits until
 * its frames run out, then gets a plan from PlanAimed or PlanAnywhere and goes down; it moves, may
 * rest, goes up and waits again. Positions are shares of the screen and become pixels only when
 * sent to InputSystem. All choices draw from one generator, so adding, dropping or reordering a
 * draw changes everything a seed plays after it.
 */
#include "engine/app/play/Monkey.h"

#include <algorithm>

#include "engine/app/play/Whereabouts.h"
#include "engine/input/InputSystem.h"

namespace Engine {

// The library's own distributions may differ from machine to machine.
int Monkey::Pick(int from, int to) {
  // Both ends are included: Pick(1, 4) adds 0 to 3 to 1. An empty range would divide by zero, so
  // callers check for empty lists first.
  return from + static_cast<int>(m_Random() % static_cast<uint64_t>(to - from + 1));
}
float Monkey::PickShare() { return static_cast<float>(Pick(0, 10000)) / 10000; }

std::optional<Vector2> Monkey::PickPosition(std::vector<Vector2> pixels) {
  std::erase_if(pixels, [](Vector2 point) { return !Whereabouts::IsOnScreen(point); });
  if (pixels.empty()) return std::nullopt;
  const Vector2 point = pixels[static_cast<size_t>(Pick(1, static_cast<int>(pixels.size())) - 1)];
  const Vector2 screen = Whereabouts::GetScreenSize();
  return Vector2(point.X / screen.X, point.Y / screen.Y);
}

// Far from the numbers of other fingers.
int64_t Monkey::GetKey(const Finger& finger) const { return 1'000'000 + (&finger - m_Fingers); }

bool Monkey::PlanAimed(Finger& finger) {
  std::vector<Vector2> areas, destinations;
  for (const IPlayGuide::Target& target : m_Guide->GetTargets())
    if (target.IsEnabled) areas.push_back(target.OnScreen.Center());
  const std::optional<Vector2> start = PickPosition(areas);
  // Nothing has been written to the finger yet, so Play can plan it anywhere instead.
  if (!start) return false;
  finger.Position = finger.Target = *start;
  finger.FramesLeft = Pick(1, 10);
  // One in four stays a short tap, its target being its start.
  if (Pick(1, 4) == 1) return true;
  // A little above, since things are held by their middle and stand on their feet.
  for (const SceneObject* object : m_Guide->GetDestinations())
    destinations.push_back(Whereabouts::GetScreenPoint(*object, {0, PickShare()}));
  // Falls back to the start when no candidate is on the screen, which makes it a hold.
  finger.Target =
      PickPosition(destinations.empty() || Pick(1, 3) == 1 ? areas : destinations).value_or(*start);
  finger.RestFrames = Pick(8, 20);
  // With 12 frames of rest and 30 of movement it is down for 42: Play moves it while more than 12
  // are left, then holds it still.
  finger.FramesLeft = finger.RestFrames + Pick(10, 50);
  return true;
}

void Monkey::PlanAnywhere(Finger& finger) {
  finger.Position = Pick(1, 4) == 1 ? m_LastPosition : Vector2(PickShare(), PickShare());
  finger.Target = finger.Position;
  m_LastPosition = finger.Position;
  // A quarter are long holds, a quarter drags, and half short taps.
  switch (Pick(1, 4)) {
    case 1:
      finger.FramesLeft = Pick(30, 180);
      break;
    case 2:
      finger.Target = {PickShare(), PickShare()};
      finger.FramesLeft = Pick(10, 90);
      break;
    default:
      finger.FramesLeft = Pick(1, 10);
  }
}

void Monkey::Play() {
  InputSystem& input = InputSystem::Get();
  const Vector2 screen = Whereabouts::GetScreenSize();
  for (Finger& finger : m_Fingers) {
    if (finger.FramesLeft > 0) {
      if (finger.IsDown && finger.FramesLeft > finger.RestFrames && !(finger.Position == finger.Target)) {
        finger.Position +=
            (finger.Target - finger.Position) / static_cast<float>(finger.FramesLeft - finger.RestFrames);
        input.FingerMove(GetKey(finger), finger.Position * screen);
      }
      --finger.FramesLeft;
    } else if (finger.IsDown) {
      input.FingerUp(GetKey(finger), finger.Position * screen);
      // Cleared only after the event, which needs the position. The frames set next are the pause
      // before it goes down again.
      finger = {};
      finger.FramesLeft = Pick(1, 120);
    } else {
      // Only the first two fingers aim, and only with a guide.
      if (!m_Guide || &finger - m_Fingers >= 2 || !PlanAimed(finger)) PlanAnywhere(finger);
      if (Avoids && std::ranges::any_of(m_Guide->FindTouched(finger.Position * screen),
                                        [&](const SceneObject* touched) { return Avoids(*touched); })) {
        // No frames are left to wait, so the next call plans this finger afresh.
        finger = {};
        continue;
      }
      finger.IsDown = true;
      input.FingerDown(GetKey(finger), finger.Position * screen);
    }
  }
}

void Monkey::LetGo() {
  for (Finger& finger : m_Fingers) {
    if (finger.IsDown)
      InputSystem::Get().FingerUp(GetKey(finger), finger.Position * Whereabouts::GetScreenSize());
    finger = {};
  }
}

}  // namespace Engine
