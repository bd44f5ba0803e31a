#pragma once

#include <string>

#include "engine/scene/Transform.h"
#include "utils/dates/DateTimeUtil.h"

namespace KippoPlayset::Spots {

// Base of the clocks. It turns hands, drawn pointing at twelve, to the device's local time; the second hand
// jumps, the others creep. Any may be left out.
class ClockHandsBase : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void UpdateHands(KippoUtils::DateTime time) const;
  void OnFrame() override;

 private:
  Engine::Ref<Engine::SceneObject> m_HourHandObject, m_MinuteHandObject, m_SecondHandObject;
  // Shown instead: "15:30", or a date and time. With any other text the hands stand still.
  std::string m_SpecificTime;
  // In hours.
  int m_TimeOffset = 0;
};

}  // namespace KippoPlayset::Spots
