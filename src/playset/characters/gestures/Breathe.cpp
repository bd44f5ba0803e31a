/*
 * Advances a phase for each axis in every update and sends the sines of the two to the target as
 * an acceleration event. OnEnable sets the phases, so a new activation alone goes on from where
 * the last one stopped.
 */
#include "playset/characters/gestures/Breathe.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void Breathe::Declare(ClassBuilder& c) {
  c.Field("MotionTarget", &Breathe::m_MotionTarget);
  c.Field("Amp", &Breathe::m_Amp);
  c.Field("AmpScale", &Breathe::m_AmpScale);
  c.Field("Freq", &Breathe::m_Freq);
  c.Field("FreqScale", &Breathe::m_FreqScale);
  c.Field("StartPhase", &Breathe::m_StartPhase);
  c.Field("PhaseSeparation", &Breathe::m_PhaseSeparation);
}

void Breathe::UpdateBehaviour() {
  if (!m_MotionTarget) return;
  m_Phase += m_Freq * (m_FreqScale * Time::GetFixedStep());
  // Whole cycles are dropped, which leaves the sine as it is and keeps the phase small enough for
  // a float to take fine steps. At a frequency of 0.25 one wave takes 4 seconds.
  m_Phase = {std::fmod(m_Phase.X, 1.0f), std::fmod(m_Phase.Y, 1.0f)};
  Vector2 wave(std::sin(2 * Pi * m_Phase.X), std::sin(2 * Pi * m_Phase.Y));
  Core::Moveable::TriggerAccelerationEvent(m_MotionTarget.Get(), m_Amp * m_AmpScale * wave);
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::Breathe)
