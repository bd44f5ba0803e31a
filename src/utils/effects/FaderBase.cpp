/*
 * Each frame passes the next ping-pong value on as opacity; without a fadable the timer stands
 * still.
 */
#include "utils/effects/FaderBase.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoUtils {

void FaderBase::Declare(ClassBuilder& c) {
  PingPongEffect::Declare(c);
  c.Field("Fadable", &FaderBase::m_Fadable);
}

void FaderBase::OnFrame() {
  if (m_Fadable) m_Fadable->SetOpacity(Advance());
}

}  // namespace KippoUtils
