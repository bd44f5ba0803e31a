#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Engine {

// Makes the graphics on its object and below it a button. It shrinks a little under the finger, springs back,
// and clicks when the finger is lifted on it or close by. One finger holds it at a time; a new one takes over
// from one that rests there.
class Button final : public Component {
 public:
  static void Declare(ClassBuilder& c);

  Event<> OnClick;

  // It is switched on, and no canvas group keeps it from answering.
  bool IsInteractable() const;
  // A finger is on it.
  bool IsPressed() const { return m_Finger && m_IsInside; }
  // Where a point of the scene would lie if the button had its own size now. A touch must not miss it because
  // it is still small from the touch before.
  Vector3 WithoutPress(Vector3 point) const;

  void OnFrame() override;
  void OnDisable() override;

 private:
  friend class EventSystem;

  // The event system tells what a finger does that came down on the button, in pixels of the screen.
  void Press(int finger);
  void Move(int finger, Vector2 point);
  void Release(int finger, Vector2 point);
  void Cancel(int finger);

  bool IsNear(Vector2 point) const;
  void ShowPress(float amount);

  // Its size while it is held, as a part of its own size.
  float m_PressedScale = 0.9f;
  std::optional<int> m_Finger;
  bool m_IsInside = false;
  // How far it is pressed, from 0 to 1 and a little beyond, and how fast that changes.
  float m_Press = 0, m_PressSpeed = 0;
  // The scale that belongs to the button, and the one that it was given for the press.
  Vector3 m_OwnScale, m_ShownScale;
};

}  // namespace Engine
