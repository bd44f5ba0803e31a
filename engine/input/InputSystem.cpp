/*
 * Turns events that arrive at any time into one steady snapshot a frame. The event functions only
 * note contacts and clicks; OnInput then moves the contacts through their states, lets the shown
 * positions glide after the newest ones and fills the snapshot that the functions of Input read. A
 * contact that gets shown goes from Waiting through Touching and Over to Gone, and is then erased.
 * An event must come before a frame's OnInput to count in it.
 */
#include "engine/input/InputSystem.h"

#include <algorithm>
#include <utility>

#include "engine/frame/World.h"

namespace Engine {

InputSystem& InputSystem::Get() { return World::Current().GetSystem<InputSystem>(); }

// Contacts that are up or cancelled are passed over, since they may still be playing out while
// their key names a new finger.
InputSystem::Contact* InputSystem::FindDown(int64_t key) {
  for (Contact& contact : m_Contacts)
    if (contact.Key == key && !contact.Up && !contact.IsCancelled) return &contact;
  return nullptr;
}

void InputSystem::FingerDown(int64_t key, Vector2 position) {
  // Its going up got lost.
  FingerCancel(key);
  // The identifier stays -1 until the touch is shown, so that a waiting one blocks no number.
  // Counting starts at 1, because an Up of 0 means still down.
  m_Contacts.push_back({key, {-1, FingerPhase::Began, position}, position, ++m_ChangeCount});
}

void InputSystem::FingerMove(int64_t key, Vector2 position) {
  Contact* contact = FindDown(key);
  if (!contact) return;
  contact->Position = position;
  // With m_Frame at 20 and 3 due frames the finger arrives in frame 22, after three steps.
  contact->Way.Arrival = m_Frame + m_DueFrames - 1;
}

void InputSystem::FingerUp(int64_t key, Vector2 position) {
  // The move has to come first: once Up is set, FindDown does not find the contact any more.
  FingerMove(key, position);
  if (Contact* contact = FindDown(key)) contact->Up = ++m_ChangeCount;
}

void InputSystem::FingerCancel(int64_t key) {
  Contact* contact = FindDown(key);
  if (!contact) return;
  // No snapshot has shown it yet, so it can vanish. One that was shown must still be seen as
  // Cancelled.
  if (contact->State == Contact::Waiting)
    m_Contacts.erase(m_Contacts.begin() + (contact - m_Contacts.data()));
  else
    contact->IsCancelled = true;
}

void InputSystem::MouseMove(Vector2 position) {
  m_MousePosition = position;
  m_MouseWay.Arrival = m_Frame + m_DueFrames - 1;
}

void InputSystem::MouseButton(bool isDown) {
  // Compared with the newest queued change, not with what the frame sees, so that a quick second
  // press is kept. Repeats are dropped, and the queue alternates between down and up.
  bool isDownNow = m_Clicks.empty() ? m_Snapshot.IsMouseHeld : m_Clicks.back().IsDown;
  if (isDown != isDownNow) m_Clicks.push_back({isDown, m_MousePosition});
}

// A touch waits until those that were over before it are seen to end. They may be the same finger's, also if
// they have other keys.
bool InputSystem::CanBegin(const Contact& contact) const {
  // Contacts lie in the order in which they went down. If A went up as change 2 and B down as
  // change 3, B waits for A; had B gone down before A went up, both would show together.
  for (const Contact* earlier = m_Contacts.data(); earlier != &contact; ++earlier)
    if (earlier->Up && earlier->Up < contact.Down && earlier->State <= Contact::Touching) return false;
  return true;
}

int InputSystem::FindFreeIdentifier() const {
  int identifier = 0;
  // A contact that is over still holds its number here, until it is erased at the end of OnInput.
  while (std::any_of(m_Contacts.begin(), m_Contacts.end(),
                     [&](const Contact& contact) { return contact.Shown.Identifier == identifier; }))
    ++identifier;
  return identifier;
}

bool InputSystem::Glide::Follow(int frame, Vector2& position, Vector2 goal, bool isLetGo) {
  // Pixels by which a finger trembles. That is no way, so a tap ends at once.
  constexpr float tremble = 10;
  const Vector2 way = goal - position;
  const float distance = way.Length();
  // Spreads the rest of the way evenly over the frames left, this one included: 30 pixels with
  // arrival two frames ahead make three steps of 10. A missed arrival counts as now.
  float step = distance / static_cast<float>(std::max(Arrival - frame, 0) + 1);
  // Nobody knows at which of the frames it was let go. It will not have slowed down before.
  if (isLetGo) step = std::max({step, Speed, tremble});
  const bool isThere = distance <= step;
  // Short of the goal the distance is greater than the step, so it is not zero in the division.
  position = isThere ? goal : position + way * (step / distance);
  Speed = std::min(step, distance);
  return isThere;
}

void InputSystem::OnInput() {
  m_Snapshot.Fingers.clear();
  for (Contact& contact : m_Contacts) {
    Finger& finger = contact.Shown;
    switch (contact.State) {
      case Contact::Waiting:
        // Began shows the place where the finger went down, even if it has moved since; the glide
        // starts in the next frame.
        if (!CanBegin(contact)) continue;
        contact.State = Contact::Touching;
        finger.Identifier = FindFreeIdentifier();
        break;
      case Contact::Touching:
        if (contact.IsCancelled) {
          finger.Phase = FingerPhase::Cancelled;
          finger.Position = contact.Position;
        } else {
          const Vector2 before = finger.Position;
          // A finger that is up goes on as Moved until it reaches the place where it was let go,
          // and only then ends.
          const bool isThere = contact.Way.Follow(m_Frame, finger.Position, contact.Position, contact.Up);
          finger.Phase = contact.Up && isThere       ? FingerPhase::Ended
                         : finger.Position == before ? FingerPhase::Stationary
                                                     : FingerPhase::Moved;
        }
        // Relies on Ended and Cancelled being the last phases.
        if (finger.Phase >= FingerPhase::Ended) contact.State = Contact::Over;
        break;
      case Contact::Over:
        // Missing in this snapshot, but its identifier is still taken.
        contact.State = Contact::Gone;
        continue;
      case Contact::Gone:
        continue;
    }
    m_Snapshot.Fingers.push_back(finger);
  }
  // Only after the loop, which walks this vector and whose helpers search it.
  std::erase_if(m_Contacts, [](const Contact& contact) { return contact.State == Contact::Gone; });

  // One change of the button a frame, seen where it happened.
  m_Snapshot.IsMousePressed = m_Snapshot.IsMouseCancelled = false;
  // While a click waits, the pointer heads for the click's own place and not for the newest one.
  const Vector2 position = m_Clicks.empty() ? m_MousePosition : m_Clicks.front().Position;
  bool isThere = true;
  if (m_Snapshot.IsMouseHeld)
    isThere = m_MouseWay.Follow(m_Frame, m_Snapshot.MousePosition, position, !m_Clicks.empty());
  else
    m_Snapshot.MousePosition = position;
  // A release waits until the held pointer has arrived, so a drag ends where the button went up.
  // Down and up between two frames take two snapshots.
  if (!m_Clicks.empty() && isThere) {
    m_Snapshot.IsMouseHeld = m_Snapshot.IsMousePressed = m_Clicks.front().IsDown;
    m_Snapshot.IsMouseCancelled = m_Clicks.front().IsCancelled;
    m_Clicks.erase(m_Clicks.begin());
  }
  ++m_Frame;
  m_Snapshot.IsBackPressed = std::exchange(m_WasBackPressed, false);
  m_Snapshot.Acceleration = m_Acceleration;
}

void InputSystem::CancelAll() {
  std::erase_if(m_Contacts, [](const Contact& contact) { return contact.State == Contact::Waiting; });
  // A shown finger that is already up still finishes as Ended.
  for (Contact& contact : m_Contacts)
    if (!contact.Up) contact.IsCancelled = true;
  m_Clicks.clear();
  // Takes the place of all queued clicks. The real release that may follow is then a repeat, which
  // MouseButton drops.
  if (m_Snapshot.IsMouseHeld) m_Clicks.push_back({false, m_MousePosition, true});
}

void InputSystem::OnPause(bool isPaused) {
  if (!isPaused) return;
  CancelAll();
  m_WasBackPressed = false;
}

namespace Input {

// The span looks into the snapshot and holds only until the next OnInput.
std::span<const Finger> GetFingers() { return InputSystem::Get().GetSnapshot().Fingers; }
Vector2 GetMousePosition() { return InputSystem::Get().GetSnapshot().MousePosition; }
bool IsMouseHeld() { return InputSystem::Get().GetSnapshot().IsMouseHeld; }
bool IsMousePressed() { return InputSystem::Get().GetSnapshot().IsMousePressed; }
bool IsMouseCancelled() { return InputSystem::Get().GetSnapshot().IsMouseCancelled; }
bool IsBackPressed() { return InputSystem::Get().GetSnapshot().IsBackPressed; }
Vector3 GetAcceleration() { return InputSystem::Get().GetSnapshot().Acceleration; }

}  // namespace Input

}  // namespace Engine
