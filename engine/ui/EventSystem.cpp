/*
 * Turns the fingers and the mouse of each frame into calls on buttons. Begin looks for the
 * foremost graphic under the point, and the button that it belongs to is noted with the finger in
 * m_Presses. Later moves and the end go to that button, wherever the finger is by then. End and
 * Cancel take the note out of the list before the button hears of it.
 */
#include "engine/ui/EventSystem.h"

#include <algorithm>

#include "engine/core/PerWorld.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace Engine {
namespace {

// The mouse shares the list of presses with the fingers under this number, so no finger may have
// it.
constexpr int Mouse = -1;

PerWorld<Ref<EventSystem>> s_Instance;

// The canvases that are shown, those behind first.
std::vector<Canvas*> GetCanvases() {
  std::vector<Canvas*> canvases;
  for (Canvas* canvas : FindComponents<Canvas>())
    if (canvas->IsEnabled() && canvas->IsRoot()) canvases.push_back(canvas);
  std::ranges::stable_sort(canvases, [](const Canvas* a, const Canvas* b) {
    float depthA = a->GetCamera().GetDepth(), depthB = b->GetCamera().GetDepth();
    // On one camera depth the farther canvas comes first: distances 5 and 2 stay in that order,
    // and FindGraphic, which reads backwards, asks the one at 2 first. The sort is stable, so full
    // ties keep the order in which they were found.
    return depthA != depthB ? depthA < depthB : a->GetDistance() > b->GetDistance();
  });
  return canvases;
}

Graphic* FindGraphicIn(const Canvas& canvas, Vector2 screenPoint) {
  Vector3 point = canvas.GetCamera().ScreenToScene({screenPoint, canvas.GetDistance()});
  Graphic* found = nullptr;
  float foundZ = 0;
  canvas.GetSceneObject().VisitComponentsInChildren<Graphic>(false, [&](Graphic& graphic) {
    float z = graphic.GetTransform().GetPosition().Z;
    // A smaller Z is in front, and at the same Z the later graphic replaces the earlier one. With
    // Z of 0, 0 and 5 the second is found. The visitor returns false each time so that the visit
    // goes on to the rest.
    if (found && z > foundZ) return false;
    const Button* button = graphic.GetComponentInParents<Button>();
    if (!graphic.TakesPress(button ? button->WithoutPress(point) : point)) return false;
    found = &graphic;
    foundZ = z;
    return false;
  });
  return found;
}

}  // namespace

EventSystem& EventSystem::Get() {
  if (EventSystem* instance = s_Instance->Get()) return *instance;
  SceneObject& object = SceneObject::Create("EventSystem");
  object.KeepAcrossScenes();
  // OnCreate enters the new component in s_Instance, which is where the next call finds it.
  return object.AddComponent<EventSystem>();
}

void EventSystem::OnCreate() {
  // A second one would click everything twice.
  if (*s_Instance)
    SetEnabled(false);
  else
    s_Instance = this;
}

Graphic* EventSystem::FindGraphic(Vector2 point) const {
  if (m_Blocker.Contains(point)) return nullptr;
  std::vector<Canvas*> canvases = GetCanvases();
  // The list starts with those behind, so it is read from its end. The first canvas with a hit
  // wins, whatever Z the graphics in the others have.
  for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
    if (Graphic* graphic = FindGraphicIn(**canvas, point)) return graphic;
  return nullptr;
}

void EventSystem::OnFrame() {
  for (const Finger& finger : Input::GetFingers()) {
    switch (finger.Phase) {
      case FingerPhase::Began:
        Begin(finger.Identifier, finger.Position);
        break;
      case FingerPhase::Moved:
        Move(finger.Identifier, finger.Position);
        break;
      case FingerPhase::Stationary:
        break;
      case FingerPhase::Ended:
        End(finger.Identifier, finger.Position);
        break;
      case FingerPhase::Cancelled:
        Cancel(finger.Identifier);
        break;
    }
  }
  // While the mouse is up, End runs in every frame. That does nothing once Take has no press left
  // for the mouse.
  Vector2 mouse = Input::GetMousePosition();
  if (Input::IsMousePressed())
    Begin(Mouse, mouse);
  else if (Input::IsMouseHeld())
    Move(Mouse, mouse);
  else if (Input::IsMouseCancelled())
    Cancel(Mouse);
  else
    End(Mouse, mouse);
}

void EventSystem::Begin(int finger, Vector2 point) {
  // A finger that begins again without having ended would otherwise be in the list twice.
  Cancel(finger);
  Graphic* graphic = FindGraphic(point);
  Button* button = graphic ? graphic->GetComponentInParents<Button>() : nullptr;
  // The press ends here if the graphic has no button or the button may not answer. Nothing behind
  // it is tried, so the graphic still shields what it covers.
  if (!button || !button->IsInteractable()) return;
  m_Presses.push_back({finger, button});
  button->Press(finger);
}

void EventSystem::Move(int finger, Vector2 point) {
  // The button may be gone while the finger is still down, hence the test of the reference.
  for (const Press& press : m_Presses)
    if (press.Finger == finger && press.Target) press.Target->Move(finger, point);
}

void EventSystem::End(int finger, Vector2 point) {
  if (Ref<Button> button = Take(finger)) button->Release(finger, point);
}

void EventSystem::Cancel(int finger) {
  if (Ref<Button> button = Take(finger)) button->Cancel(finger);
}

Ref<Button> EventSystem::Take(int finger) {
  auto press = std::ranges::find(m_Presses, finger, &Press::Finger);
  if (press == m_Presses.end()) return nullptr;
  // Copied first, since the erase makes the iterator invalid. As the press leaves the list before
  // the button is told, whatever the button sets off, even a CancelAll, does not meet it again.
  Ref<Button> button = press->Target;
  m_Presses.erase(press);
  return button;
}

// Cancel erases from the list, so the last press is read anew each time instead of iterating. Each
// round removes one, which ends the loop.
void EventSystem::CancelAll() {
  while (!m_Presses.empty()) Cancel(m_Presses.back().Finger);
}

void EventSystem::OnDisable() { CancelAll(); }
void EventSystem::OnPause(bool isPaused) {
  if (isPaused) CancelAll();
}

}  // namespace Engine

ENGINE_CLASS(Engine::EventSystem)
