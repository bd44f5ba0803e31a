#pragma once

#include <vector>

#include "engine/frame/WorldSystem.h"
#include "engine/input/Input.h"

namespace Engine {

// Gathers what fingers, mouse and keys do between two frames and makes the snapshot of it. The window, the
// scripted fingers of a play without window, and tests all feed it in the same way. Positions are pixels from
// the bottom left.
class InputSystem final : public WorldSystem {
 public:
  static InputSystem& Get();

  // The key names a finger for as long as it is down; any number will do.
  void FingerDown(int64_t key, Vector2 position);
  void FingerMove(int64_t key, Vector2 position);
  void FingerUp(int64_t key, Vector2 position);
  // The system took the touch away.
  void FingerCancel(int64_t key);
  void MouseMove(Vector2 position);
  void MouseButton(bool isDown);
  void BackKey();
  void SetAcceleration(Vector3 acceleration) { m_Acceleration = acceleration; }

  void OnInput() override;
  void OnPause(bool isPaused) override;

 private:
  friend struct InputReader;

  struct Tracked {
    int64_t Key;
    Finger Current;
    // What comes in the next snapshot.
    Vector2 NextPosition;
    bool HasBegun = false, WillEnd = false, WillCancel = false;
  };
  std::vector<Tracked> m_Tracked;
  std::vector<Finger> m_Fingers;
  Vector2 m_MousePosition;
  bool m_IsMouseHeld = false, m_IsMousePressed = false, m_IsMouseDown = false, m_WasMouseClicked = false;
  bool m_IsBackPressed = false, m_WasBackPressed = false;
  Vector3 m_Acceleration{0, -1, 0};
};

}  // namespace Engine
