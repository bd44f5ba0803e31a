#include "engine/input/InputSystem.h"

#include <algorithm>
#include <utility>

#include "engine/frame/World.h"

namespace Engine {

InputSystem& InputSystem::Get() { return World::Current().GetSystem<InputSystem>(); }

InputSystem::Contact* InputSystem::FindDown(int64_t key) {
  for (Contact& contact : m_Contacts)
    if (contact.Key == key && !contact.IsUp && !contact.IsCancelled) return &contact;
  return nullptr;
}

void InputSystem::FingerDown(int64_t key, Vector2 position) {
  // Its going up got lost.
  FingerCancel(key);
  Contact contact{key, {-1, FingerPhase::Began, position}, position};
  m_Contacts.push_back(contact);
}

void InputSystem::FingerMove(int64_t key, Vector2 position) {
  if (Contact* contact = FindDown(key)) contact->Position = position;
}

void InputSystem::FingerUp(int64_t key, Vector2 position) {
  Contact* contact = FindDown(key);
  if (!contact) return;
  contact->Position = position;
  contact->IsUp = true;
}

void InputSystem::FingerCancel(int64_t key) {
  Contact* contact = FindDown(key);
  if (!contact) return;
  if (contact->State == Contact::Waiting)
    m_Contacts.erase(m_Contacts.begin() + (contact - m_Contacts.data()));
  else
    contact->IsCancelled = true;
}

void InputSystem::MouseButton(bool isDown) {
  bool isDownNow = m_Clicks.empty() ? m_Snapshot.IsMouseHeld : m_Clicks.back().IsDown;
  if (isDown != isDownNow) m_Clicks.push_back({isDown, m_MousePosition});
}

// A finger's next touch waits until the one before it is seen to end.
bool InputSystem::CanBegin(const Contact& contact) const {
  for (const Contact* earlier = m_Contacts.data(); earlier != &contact; ++earlier)
    if (earlier->Key == contact.Key && earlier->State <= Contact::Touching) return false;
  return true;
}

int InputSystem::FindFreeIdentifier() const {
  int identifier = 0;
  while (std::any_of(m_Contacts.begin(), m_Contacts.end(),
                     [&](const Contact& contact) { return contact.Shown.Identifier == identifier; }))
    ++identifier;
  return identifier;
}

void InputSystem::OnInput() {
  m_Snapshot.Fingers.clear();
  for (Contact& contact : m_Contacts) {
    Finger& finger = contact.Shown;
    switch (contact.State) {
      case Contact::Waiting:
        if (!CanBegin(contact)) continue;
        contact.State = Contact::Touching;
        finger.Identifier = FindFreeIdentifier();
        break;
      case Contact::Touching:
        if (contact.IsCancelled || contact.IsUp) {
          finger.Phase = contact.IsCancelled ? FingerPhase::Cancelled : FingerPhase::Ended;
          contact.State = Contact::Over;
        } else {
          finger.Phase = finger.Position == contact.Position ? FingerPhase::Stationary : FingerPhase::Moved;
        }
        finger.Position = contact.Position;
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
  std::erase_if(m_Contacts, [](const Contact& contact) { return contact.State == Contact::Gone; });

  // One change of the button a frame, seen where it happened.
  m_Snapshot.IsMousePressed = m_Snapshot.IsMouseCancelled = false;
  m_Snapshot.MousePosition = m_MousePosition;
  if (!m_Clicks.empty()) {
    m_Snapshot.MousePosition = m_Clicks.front().Position;
    m_Snapshot.IsMouseHeld = m_Snapshot.IsMousePressed = m_Clicks.front().IsDown;
    m_Snapshot.IsMouseCancelled = m_Clicks.front().IsCancelled;
    m_Clicks.erase(m_Clicks.begin());
  }
  m_Snapshot.IsBackPressed = std::exchange(m_WasBackPressed, false);
  m_Snapshot.Acceleration = m_Acceleration;
}

void InputSystem::CancelAll() {
  std::erase_if(m_Contacts, [](const Contact& contact) { return contact.State == Contact::Waiting; });
  for (Contact& contact : m_Contacts)
    if (!contact.IsUp) contact.IsCancelled = true;
  m_Clicks.clear();
  if (m_Snapshot.IsMouseHeld) m_Clicks.push_back({false, m_MousePosition, true});
}

void InputSystem::OnPause(bool isPaused) {
  if (!isPaused) return;
  CancelAll();
  m_WasBackPressed = false;
}

namespace Input {

std::span<const Finger> GetFingers() { return InputSystem::Get().GetSnapshot().Fingers; }
Vector2 GetMousePosition() { return InputSystem::Get().GetSnapshot().MousePosition; }
bool IsMouseHeld() { return InputSystem::Get().GetSnapshot().IsMouseHeld; }
bool IsMousePressed() { return InputSystem::Get().GetSnapshot().IsMousePressed; }
bool IsMouseCancelled() { return InputSystem::Get().GetSnapshot().IsMouseCancelled; }
bool IsBackPressed() { return InputSystem::Get().GetSnapshot().IsBackPressed; }
Vector3 GetAcceleration() { return InputSystem::Get().GetSnapshot().Acceleration; }

}  // namespace Input

}  // namespace Engine
