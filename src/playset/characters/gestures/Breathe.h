#pragma once

#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Rigs::Behaviours {

// Shakes a moveable by a sine on each axis without moving it: the motion reactors below make that a breath.
class Breathe final : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateBehaviour() override;
  void OnEnable() override { m_Phase = {m_StartPhase + m_PhaseSeparation, m_StartPhase}; }

 private:
  Engine::Ref<Core::Moveable> m_MotionTarget;
  Engine::Vector2 m_Amp;
  float m_AmpScale = 1;
  // Cycles a second.
  Engine::Vector2 m_Freq;
  float m_FreqScale = 1;
  // In cycles; the separation is what x is ahead of y.
  float m_StartPhase = 0;
  float m_PhaseSeparation = 0;
  Engine::Vector2 m_Phase;
};

}  // namespace KippoPlayset::Rigs::Behaviours
