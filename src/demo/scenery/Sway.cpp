/*
 * Swings position and angle together on one sine wave. OnFrame starts from the values that
 * OnCreate noted, not from those of the last frame, so no error adds up.
 */
#include "demo/scenery/Sway.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Demo {

void Sway::Declare(ClassBuilder& c) {
  c.Field("Move", &Sway::m_Move);
  c.Field("Turn", &Sway::m_Turn);
  c.Field("Period", &Sway::m_Period);
  c.Field("Start", &Sway::m_Start);
}

void Sway::OnCreate() {
  m_Position = GetTransform().GetLocalPosition();
  m_Angle = GetTransform().GetLocalAngle();
}

void Sway::OnFrame() {
  // With a period of 4 and a start of 0, the way is 1 at second 1 and -1 at second 3.
  float way = std::sin((Time::GetTime() / m_Period + m_Start) * 360 * DegreesToRadians);
  GetTransform().SetLocalPosition(m_Position + Vector3(m_Move * way));
  GetTransform().SetLocalAngle(m_Angle + m_Turn * way);
}

}  // namespace Demo

ENGINE_CLASS(Demo::Sway)
