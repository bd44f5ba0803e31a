/*
 * Follows one finger: where it is, was and began, how fast it moves and how far it has strayed.
 * MoveTo updates all of this together, and the tap tests are worked out from it when asked.
 */
#include "touch/Touch.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoTouch {
namespace {

Vector2 ClampToScreen(Vector2 position) {
  return {std::clamp(position.X, 0.0f, static_cast<float>(Screen::GetWidth())),
          std::clamp(position.Y, 0.0f, static_cast<float>(Screen::GetHeight()))};
}

}  // namespace

Touch::Touch(int identifier, Vector2 position)
    : m_Identifier(identifier), m_Position(ClampToScreen(position)), m_Timestamp(Time::GetTime()) {
  m_PreviousPosition = m_InitialPosition = m_Position;
}

void Touch::MoveTo(Vector2 position) {
  m_PreviousPosition = m_Position;
  m_Position = ClampToScreen(position);
  // The maximum never shrinks: a finger that goes 30 pixels away and comes back still counts as
  // 30.
  m_DistanceMovedInPixels =
      std::max(m_DistanceMovedInPixels, Vector2::Distance(m_InitialPosition, m_Position));
  float step = Time::GetFrameStep();
  // A frame step of zero gives no velocity instead of a division by zero.
  m_Velocity = step > 0 ? (m_Position - m_PreviousPosition) / step : Vector2();
}

Vector2 Touch::GetStepPosition() const {
  return Vector2::Lerp(m_PreviousPosition, m_Position, Time::GetStepFactor());
}

float Touch::GetDistanceMovedInInches() const {
  float dotsPerInch = Screen::GetDotsPerInch();
  if (dotsPerInch == 0) {
    Log::Error(nullptr, "Invalid dpi: {0}", dotsPerInch);
    return -1;
  }
  // The density counts as at least 72: at a reported 36, a way of 36 pixels is half an inch, not
  // one.
  return m_DistanceMovedInPixels / std::max(dotsPerInch, 72.0f);
}

float Touch::GetDuration() const { return std::max(Time::GetTime() - m_Timestamp, 0.0f); }

// At 160 dots per inch the limit is 40 pixels. The -1 for an unknown density passes as well.
bool Touch::HasStayedPut() const { return GetDistanceMovedInInches() < 0.25f; }

bool Touch::IsTap() const { return HasStayedPut() && GetDuration() < 0.333f; }

}  // namespace KippoTouch
