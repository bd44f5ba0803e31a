#include "playsets/quendle/effects/ClockHands.h"

#include <cmath>

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle {

using KippoUtils::DateTime;
using KippoUtils::DateTimeUtil;

void ClockHands::Declare(ClassBuilder& c) {
  c.Field("HourHandObject", &ClockHands::m_HourHandObject);
  c.Field("MinuteHandObject", &ClockHands::m_MinuteHandObject);
  c.Field("SpecificTime", &ClockHands::m_SpecificTime);
  c.Field("TimeOffset", &ClockHands::m_TimeOffset);
}

void ClockHands::OnFrame() {
  if (m_SpecificTime.empty()) return UpdateHands(DateTimeUtil::Now());
  // For a time of day alone, any date will do.
  if (DateTime time; DateTimeUtil::TryParse(m_SpecificTime, time) ||
                     DateTimeUtil::TryParse("2000-01-01 " + m_SpecificTime, time))
    UpdateHands(time);
}

void ClockHands::UpdateHands(DateTime time) const {
  using namespace std::chrono;
  const auto sinceMidnight = floor<seconds>(time - floor<days>(time));
  const float hour = static_cast<float>(sinceMidnight.count()) / 3600 + static_cast<float>(m_TimeOffset);
  auto turn = [](const Ref<SceneObject>& hand, float rounds) {
    if (hand) hand->GetTransform().SetLocalAngle(-360 * (rounds - std::floor(rounds)));
  };
  turn(m_HourHandObject, hour / 12);
  turn(m_MinuteHandObject, hour);
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::ClockHands)
