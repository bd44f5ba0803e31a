#include "playsets/quendle/effects/Scaler.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Effects {

void Scaler::Declare(ClassBuilder& c) {
  PingPongEffect::Declare(c);
  c.Field("Scalable", &Scaler::m_Scalable);
  c.Field("MaxScale", &Scaler::m_MaxScale);
}

void Scaler::OnFrame() {
  if (m_Scalable) m_Scalable->SetScale(Advance(m_MaxScale));
}

}  // namespace Quendle::Effects

ENGINE_CLASS(Quendle::Effects::Scaler)
