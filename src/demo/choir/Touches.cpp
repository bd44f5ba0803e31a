/*
 * Gathers the fingers and the mouse into one list of scene positions, which is empty when there is
 * no main camera.
 */
#include "demo/choir/Touches.h"

#include "engine/drawing/Camera.h"
#include "engine/input/Input.h"

using namespace Engine;

namespace Demo {

std::vector<SceneTouch> GetTouches() {
  std::vector<SceneTouch> touches;
  const Camera* camera = Camera::GetMain();
  if (!camera) return touches;
  // Ended and cancelled fingers are left out, so a lifted finger is gone from the list in that
  // same frame.
  for (const Finger& finger : Input::GetFingers())
    if (finger.Phase != FingerPhase::Ended && finger.Phase != FingerPhase::Cancelled)
      touches.push_back({camera->ScreenToScene(finger.Position).XY(), finger.Phase == FingerPhase::Began});
  if (Input::IsMouseHeld() || Input::IsMousePressed())
    touches.push_back({camera->ScreenToScene(Input::GetMousePosition()).XY(), Input::IsMousePressed()});
  return touches;
}

}  // namespace Demo
