/*
 * Moves a clock round a fixed cycle in each update and turns its place there into the height of
 * the eyes object. Only the end of the cycle holds a blink; Deactivate opens the eyes but leaves
 * the clock where it was.
 */
#include "playset/characters/gestures/Blink.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void Blink::Declare(ClassBuilder& c) {
  c.Field("Eyes", &Blink::m_Eyes);
  c.Field("Speed", &Blink::m_Speed);
}

void Blink::UpdateBehaviour() {
  constexpr float Period = 3.8f, HalfBlink = 0.11f, Slit = 0.12f;
  m_Time = std::fmod(m_Time + m_Speed * Time::GetFixedStep(), Period);
  // Full height until 3.58, down to the slit at 3.69, full again at 3.8. At 3.64 it is 0.05 /
  // 0.11, about 0.45. Speed scales the clock, so at 2 the blinks come twice as often and last half
  // as long.
  SetOpenness(std::clamp(std::abs(Period - HalfBlink - m_Time) / HalfBlink, Slit, 1.0f));
}

void Blink::SetOpenness(float openness) {
  if (!m_Eyes) return;
  Transform& eyes = m_Eyes->GetTransform();
  // Writes the scale only when it changes, as for most of the cycle it stays 1.
  if (eyes.GetLocalScale().Y != openness) eyes.SetLocalScale({1, openness, 1});
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::Blink)
