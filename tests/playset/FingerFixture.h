#pragma once

#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/input/InputSystem.h"
#include "playset/core/grabbing/IDraggable.h"
#include "tests/support/SceneFixture.h"

namespace KippoPlayset::Testing {

// The least that can be dragged: the Moveable and the Grabbable of its object.
class TestDraggable final : public Engine::Component, public virtual Core::IDraggable {
 public:
  Core::Moveable* GetMoveable() const override { return GetComponent<Core::Moveable>(); }
  Core::Grabbable* GetGrabbable() const override { return GetComponent<Core::Grabbable>(); }
};

MATCHER_P2(IsAt, x, y, "") {
  *result_listener << arg.X << ", " << arg.Y;
  return std::abs(arg.X - x) < 2e-3 && std::abs(arg.Y - y) < 2e-3;
}

// Fingers at places of the scene, as the main camera shows it on a screen of 16 : 10. Each call runs a frame.
struct FingerFixture : Engine::Testing::SceneFixture {
  FingerFixture() {
    Engine::DeviceProfile profile;
    profile.Width = 1600;
    profile.Height = 1000;
    profile.DotsPerInch = 100;
    Engine::Device::SetProfile(profile);
  }

  void Down(int finger, Engine::Vector2 position) {
    Engine::InputSystem::Get().FingerDown(finger, ToScreen(position));
    RunFrames();
  }
  void Move(int finger, Engine::Vector2 position) {
    Engine::InputSystem::Get().FingerMove(finger, ToScreen(position));
    RunFrames();
  }
  void Up(int finger, Engine::Vector2 position) {
    Engine::InputSystem::Get().FingerUp(finger, ToScreen(position));
    RunFrames();
  }
  static Engine::Vector2 ToScreen(Engine::Vector2 position) {
    return Engine::Camera::GetMain()->SceneToScreen(position).XY();
  }
};

}  // namespace KippoPlayset::Testing
