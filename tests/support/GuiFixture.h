#pragma once

#include "engine/device/Device.h"
#include "engine/input/InputSystem.h"
#include "tests/support/SceneFixture.h"

namespace Engine::Testing {

// For tests of the developer's GUI: a screen of 1000 by 600 pixels with one to a point, and a finger.
// Positions are pixels from the top left.
struct GuiFixture : SceneFixture {
  GuiFixture() {
    DeviceProfile profile;
    profile.Width = 1000;
    profile.Height = 600;
    profile.DotsPerInch = 100;
    Device::SetProfile(profile);
  }

  static Vector2 Upward(Vector2 position) {
    return {position.X, static_cast<float>(Screen::GetHeight()) - position.Y};
  }
  // Each takes a frame.
  void Down(Vector2 position) {
    InputSystem::Get().FingerDown(1, Upward(position));
    RunFrames();
  }
  void Move(Vector2 position) {
    InputSystem::Get().FingerMove(1, Upward(position));
    RunFrames();
  }
  void Up(Vector2 position) {
    InputSystem::Get().FingerUp(1, Upward(position));
    RunFrames();
  }
  // These wait until the layout has settled, before and after.
  void Drag(Vector2 from, Vector2 to) {
    RunFrames(3);
    Down(from);
    for (float way : {0.25f, 0.5f, 0.75f, 1.0f}) Move(Vector2::Lerp(from, to, way));
    Up(to);
    RunFrames(3);
  }
  void Tap(Vector2 position) { Drag(position, position); }
};

}  // namespace Engine::Testing
