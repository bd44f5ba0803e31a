#pragma once

#include <cstdint>
#include <span>

#include "engine/core/Math.h"

namespace Engine {

enum class FingerPhase { Began = 0, Moved = 1, Stationary = 2, Ended = 3, Cancelled = 4 };

// A finger on the screen, as this frame sees it.
struct Finger {
  // A small number from 0. It is free again when the finger has been missing in one snapshot, so that nobody
  // takes the next finger for it.
  int Identifier = 0;
  FingerPhase Phase = FingerPhase::Began;
  // Pixels of the device's screen from the bottom left.
  Vector2 Position;
};

// What the child does, as a snapshot that stays the same for a whole frame. A tap shorter than a frame still
// begins in one frame and ends in the next; so does a click. Fingers make no mouse events, the mouse makes no
// fingers.
namespace Input {

std::span<const Finger> GetFingers();

Vector2 GetMousePosition();
bool IsMouseHeld();
// It went down in this frame.
bool IsMousePressed();
// It is not held any more, but nobody let go: another window got the focus.
bool IsMouseCancelled();

// The back key, which is Escape here, went down in this frame.
bool IsBackPressed();

// In units of gravity; (0, -1, 0) for a device that is held upright.
Vector3 GetAcceleration();

}  // namespace Input
}  // namespace Engine
