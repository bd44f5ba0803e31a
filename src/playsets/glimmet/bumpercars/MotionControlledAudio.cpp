/*
 * Holds back the frame updates of a sound while it is muted; unmuting only lets them go on.
 */
#include "playsets/glimmet/bumpercars/MotionControlledAudio.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Glimmet::Spots::BumperCars {

void MotionControlledAudio::Declare(ClassBuilder& c) {
  ControlledAudio::Declare(c);
  c.Field("Moveable", &MotionControlledAudio::m_Moveable);
}

// Holding back updates would not end a sound that is already playing.
void MotionControlledAudio::Mute() {
  m_IsMuted = true;
  StopAudio();
}

void MotionControlledAudio::OnFrame() {
  if (!m_IsMuted) UpdateAudio();
}

}  // namespace Glimmet::Spots::BumperCars

ENGINE_CLASS(Glimmet::Spots::BumperCars::MotionControlledAudio)
