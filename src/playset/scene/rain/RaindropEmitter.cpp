/*
 * Counts fixed time and turns each interval that passes into one pooled drop, which gets its
 * colour and place here and then goes to the destination layer. The clock starts at a share of the
 * interval, so emitters with different phases drip out of step.
 */
#include "playset/scene/rain/RaindropEmitter.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace KippoPlayset::Effects::Rain {

void RaindropEmitter::Declare(ClassBuilder& c) {
  c.Field("Audio", &RaindropEmitter::m_Audio);
  c.Field("Color", &RaindropEmitter::m_Color);
  c.Field("Source", &RaindropEmitter::m_Source);
  c.Field("Destination", &RaindropEmitter::m_Destination);
  c.Field("Interval", &RaindropEmitter::m_Interval);
  c.Field("InitialPhase", &RaindropEmitter::m_InitialPhase);
}

void RaindropEmitter::UpdateEmitter() {
  if (!m_Source || !m_Destination) return;
  m_AccumulatedTime += Engine::Time::GetFixedStep();
  if (m_AccumulatedTime <= m_Interval) return;
  // The surplus is kept, so the mean rate holds: with 0.25 s and steps of 0.1 s, the third step
  // leaves 0.05.
  m_AccumulatedTime -= m_Interval;
  EmitRaindrop();
}

void RaindropEmitter::EmitRaindrop() {
  if (Raindrop* drop = m_Source->Depool()) {
    drop->GetColorer().SetColor(m_Color);
    drop->GetMoveable()->SetPosition(GetTransform().GetPosition().XY());
    m_Destination->Add(*drop);
  }
  Audio::AudioUtil::PlayAudio(m_Audio.Get());
}

}  // namespace KippoPlayset::Effects::Rain

ENGINE_CLASS(KippoPlayset::Effects::Rain::RaindropEmitter)
