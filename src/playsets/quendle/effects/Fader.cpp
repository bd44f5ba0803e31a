#include "playsets/quendle/effects/Fader.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Effects {

void Fader::Declare(ClassBuilder& c) {
  PingPongEffect::Declare(c);
  c.Field("Fadable", &Fader::m_Fadable);
}

void Fader::OnFrame() {
  if (m_Fadable) m_Fadable->SetOpacity(Advance());
}

}  // namespace Quendle::Effects

ENGINE_CLASS(Quendle::Effects::Fader)
