#include "playset/scene/clock/ClockHandsBase.h"

#include <cmath>

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Spots {

using KippoUtils::DateTime;
using KippoUtils::DateTimeUtil;

void ClockHandsBase::Declare(ClassBuilder& c) {
  c.Field("HourHandObject", &ClockHandsBase::m_HourHandObject);
  c.Field("MinuteHandObject", &ClockHandsBase::m_MinuteHandObject);
  c.Field("SecondHandObject", &ClockHandsBase::m_SecondHandObject);
  c.Field("SpecificTime", &ClockHandsBase::m_SpecificTime);
  c.Field("TimeOffset", &ClockHandsBase::m_TimeOffset);
}

void ClockHandsBase::OnFrame() {
  if (m_SpecificTime.empty()) return UpdateHands(DateTimeUtil::Now());
  // For a time of day alone, any date will do.
  if (DateTime time; DateTimeUtil::TryParse(m_SpecificTime, time) ||
                     DateTimeUtil::TryParse("2000-01-01 " + m_SpecificTime, time))
    UpdateHands(time);
}

void ClockHandsBase::UpdateHands(DateTime time) const {
  using namespace std::chrono;
  const auto sinceMidnight = floor<seconds>(time - floor<days>(time));
  const float hour = static_cast<float>(sinceMidnight.count()) / 3600 + static_cast<float>(m_TimeOffset);
  auto turn = [](const Ref<SceneObject>& hand, float rounds) {
    if (hand) hand->GetTransform().SetLocalAngle(-360 * (rounds - std::floor(rounds)));
  };
  turn(m_HourHandObject, hour / 12);
  turn(m_MinuteHandObject, hour);
  turn(m_SecondHandObject, static_cast<float>(sinceMidnight.count() % 60) / 60);
}

}  // namespace KippoPlayset::Spots
