#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"

namespace KippoBiz {

class Button;

// The way in which it slides when it turns on.
enum class ContentAnimationDirection { None = 0, Right = 1, Down = 2, Left = 3, Up = 4 };
enum class ContentState { Unknown = 0, TurnOn = 1, On = 2, TurnOff = 3, Off = 4 };

// Slides the Button below it in from beyond the screen's edge, and out again. While it is off, its object is
// inactive; the button takes touches only while it is on.
class Content final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  ContentState GetState() const { return m_State; }
  Button& GetButton() const;

  void TurnOn(bool animated);
  void TurnOff(bool animated);
  // Off at once, and in the state Unknown.
  void Clear();
  // The button stays where it is on its way in or out, in the state Unknown.
  void StopAllAsyncTasks();

 private:
  void StartSlide(bool isTurningOn, bool animated);
  Engine::FrameTask Slide(bool isTurningOn, float duration);
  void Layout();

  ContentAnimationDirection m_AnimationDirection = ContentAnimationDirection::None;
  // In seconds.
  float m_AnimationDuration = 0;
  Engine::InChildren<Button, Engine::WithInactive> m_Button{this};
  ContentState m_State = ContentState::Unknown;
  // The button's local positions.
  Engine::Vector3 m_OnPosition, m_OffPosition;
  Engine::TaskHandle m_Slide;
};

}  // namespace KippoBiz

template <>
struct Engine::EnumNames<KippoBiz::ContentAnimationDirection> {
  using enum KippoBiz::ContentAnimationDirection;
  static constexpr std::pair<std::string_view, KippoBiz::ContentAnimationDirection> Values[] = {
      {"None", None}, {"Right", Right}, {"Down", Down}, {"Left", Left}, {"Up", Up}};
};
