/*
 * Turns the object along a sine in a task that resumes each frame. The flag is up while the task
 * runs and keeps a second one from starting; both the task's end and Stop put back the rotation
 * saved at the start.
 */
#include "utils/motion/JiggleRotationBehaviour.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace KippoUtils {

void JiggleRotationBehaviour::Declare(ClassBuilder& c) {
  c.Field("Duration", &JiggleRotationBehaviour::m_Duration);
  c.Field("SwingAngle", &JiggleRotationBehaviour::m_SwingAngle);
  c.Field("Oscillations", &JiggleRotationBehaviour::m_Oscillations);
  c.Method("Trigger", &JiggleRotationBehaviour::Trigger);
  c.Method("Stop", &JiggleRotationBehaviour::Stop);
}

float JiggleRotationBehaviour::GetRotation() const { return GetTransform().GetLocalAngle(); }
void JiggleRotationBehaviour::SetRotation(float degrees) { GetTransform().SetLocalAngle(degrees); }

void JiggleRotationBehaviour::Trigger() {
  if (!m_IsJiggling) StartTask(Jiggle());
}

void JiggleRotationBehaviour::Stop() {
  // Without a wiggle the saved rotation is out of date, and disabling the component would turn the
  // object back to it.
  if (!m_IsJiggling) return;
  StopAllTasks();
  SetRotation(m_JiggleStartRotation);
  m_IsJiggling = false;
}

FrameTask JiggleRotationBehaviour::Jiggle() {
  m_IsJiggling = true;
  m_JiggleStartRotation = GetRotation();
  float start = Time::GetTime(), end = start + m_Duration;
  while (Time::GetTime() < end) {
    // Each oscillation is half a sine wave to one side: with the defaults it lasts 0.125 seconds,
    // peaking at 5 degrees after 0.0625 and at -5 after 0.1875.
    float halfSwings = (Time::GetTime() - start) / m_Duration * static_cast<float>(m_Oscillations);
    SetRotation(MathUtil::WrappedAngle(m_JiggleStartRotation + m_SwingAngle * std::sin(halfSwings * Pi)));
    co_await NextFrame();
  }
  // The last frame seldom falls on a zero of the sine, so the exact rotation is set here.
  SetRotation(m_JiggleStartRotation);
  m_IsJiggling = false;
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::JiggleRotationBehaviour)
