/*
 * Lets five fingers touch the screen at random. Each call of Play takes every finger one frame
 * further: FramesLeft counts down, and at 0 the finger changes between down and up, with GoDown
 * choosing the next gesture.
 */
#include "engine/app/Monkey.h"

#include "engine/device/Device.h"
#include "engine/input/InputSystem.h"

namespace Engine {

// The library's own distributions may differ from machine to machine.
int Monkey::Pick(int from, int to) {
  // Both ends are included: Pick(1, 4) adds a remainder from 0 to 3 to 1.
  return from + static_cast<int>(m_Random() % static_cast<uint64_t>(to - from + 1));
}
float Monkey::PickShare() { return static_cast<float>(Pick(0, 10000)) / 10000; }

void Monkey::GoDown(Finger& finger) {
  finger.IsDown = true;
  finger.Place = Pick(1, 4) == 1 ? m_LastPlace : Vector2(PickShare(), PickShare());
  finger.Target = finger.Place;
  m_LastPlace = finger.Place;
  // A quarter are holds, a quarter drags, and half are short taps.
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
  Vector2 screen{static_cast<float>(Screen::GetWidth()), static_cast<float>(Screen::GetHeight())};
  for (Finger& finger : m_Fingers) {
    // Far from the numbers of other fingers.
    int64_t key = 1'000'000 + (&finger - m_Fingers);
    if (finger.FramesLeft > 0) {
      if (finger.IsDown && !(finger.Place == finger.Target)) {
        // Dividing by the frames left makes even steps that end on the target: 0.8 in 4 frames is
        // 0.2, then 0.6 in 3 is 0.2 again.
        finger.Place += (finger.Target - finger.Place) / static_cast<float>(finger.FramesLeft);
        input.FingerMove(key, finger.Place * screen);
      }
      --finger.FramesLeft;
    } else if (finger.IsDown) {
      input.FingerUp(key, finger.Place * screen);
      finger.IsDown = false;
      finger.FramesLeft = Pick(1, 120);
    } else {
      GoDown(finger);
      input.FingerDown(key, finger.Place * screen);
    }
  }
}

}  // namespace Engine
