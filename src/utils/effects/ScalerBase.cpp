/*
 * Each frame sets the scalable to the next ping-pong value, the same in x and y; MaxScale
 * multiplies only the second value of the range.
 */
#include "utils/effects/ScalerBase.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoUtils {

void ScalerBase::Declare(ClassBuilder& c) {
  PingPongEffect::Declare(c);
  c.Field("Scalable", &ScalerBase::m_Scalable);
  c.Field("MaxScale", &ScalerBase::m_MaxScale);
}

void ScalerBase::OnFrame() {
  if (m_Scalable) m_Scalable->SetScale(Advance(m_MaxScale));
}

}  // namespace KippoUtils
