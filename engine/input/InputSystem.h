#pragma once

#include <vector>

#include "engine/frame/WorldSystem.h"
#include "engine/input/Input.h"

namespace Engine {

// What a frame sees of the input.
struct InputSnapshot {
  std::vector<Finger> Fingers;
  Vector2 MousePosition;
  bool IsMouseHeld = false, IsMousePressed = false, IsMouseCancelled = false, IsBackPressed = false;
  Vector3 Acceleration{0, -1, 0};
};

// Gathers what fingers, mouse and keys do between two frames and makes the snapshot of it. The window, the
// scripted fingers of a play without window, and tests all feed it in the same way. Positions are pixels from
// the bottom left.
//
// No tap gets lost: when fingers or the mouse button go down and up several times between two frames, the
// taps follow each other in the next frames. Pausing the app cancels them all.
class InputSystem final : public WorldSystem {
 public:
  static InputSystem& Get();

  // What comes from now on happened while so many frames fell due, as they do during a late picture. The ways
  // of fingers and mouse are spread over these frames, so that what is thrown keeps its speed.
  void SetDueFrames(int count) { m_DueFrames = count; }

  // The key names a finger for as long as it is down; any number will do.
  void FingerDown(int64_t key, Vector2 position);
  void FingerMove(int64_t key, Vector2 position);
  void FingerUp(int64_t key, Vector2 position);
  // The system took the touch away.
  void FingerCancel(int64_t key);
  // The system took all fingers and the mouse away, as when another window gets the focus.
  void CancelAll();
  void MouseMove(Vector2 position);
  void MouseButton(bool isDown);
  void BackKey() { m_WasBackPressed = true; }
  void SetAcceleration(Vector3 acceleration) { m_Acceleration = acceleration; }

  const InputSnapshot& GetSnapshot() const { return m_Snapshot; }

  void OnInput() override;
  void OnPause(bool isPaused) override;

 private:
  // How what is held follows the newest position.
  struct Glide {
    // The frame in which it is to be there.
    int Arrival = 0;
    // Its last step.
    float Speed = 0;
    // The step of a frame. True once it is there.
    bool Follow(int frame, Vector2& position, Vector2 goal, bool isLetGo);
  };
  // One finger from going down to going up.
  struct Contact {
    int64_t Key;
    // As the last snapshot showed it.
    Finger Shown;
    // The newest position.
    Vector2 Position;
    // Which of all fingers' changes these were. 0 until it goes up.
    int Down, Up = 0;
    enum { Waiting, Touching, Over, Gone } State = Waiting;
    bool IsCancelled = false;
    Glide Way = {};
  };
  struct Click {
    bool IsDown;
    Vector2 Position;
    bool IsCancelled = false;
  };
  Contact* FindDown(int64_t key);
  bool CanBegin(const Contact& contact) const;
  int FindFreeIdentifier() const;

  // The frame of the next snapshot.
  int m_Frame = 0;
  int m_DueFrames = 1;
  std::vector<Contact> m_Contacts;
  int m_ChangeCount = 0;
  // Changes of the mouse button that no frame has seen yet.
  std::vector<Click> m_Clicks;
  Vector2 m_MousePosition;
  Glide m_MouseWay;
  bool m_WasBackPressed = false;
  Vector3 m_Acceleration{0, -1, 0};
  InputSnapshot m_Snapshot;
};

}  // namespace Engine
