/*
 * Turns its object a little further in each frame, by an amount that follows the length of the
 * frame.
 */
#include "playsets/quendle/effects/RotateOverTime.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Quendle {

void RotateOverTime::Declare(ClassBuilder& c) { c.Field("Speed", &RotateOverTime::m_Speed); }

void RotateOverTime::OnFrame() {
  // At a speed of 90, a frame of 0.02 seconds adds 1.8 degrees; a negative speed turns clockwise.
  GetTransform().SetLocalAngle(GetTransform().GetLocalAngle() + Time::GetFrameStep() * m_Speed);
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::RotateOverTime)
