/*
 * Reads the scale only once, so that a scale changed by an effect is not taken for the one at
 * rest.
 */
#include "utils/motion/ScaleBehaviour.h"

#include "engine/scene/Transform.h"

namespace KippoUtils {

void ScaleBehaviour::Init() {
  if (m_IsInitialized) return;
  m_InitialScale = GetTransform().GetLocalScale();
  m_IsInitialized = true;
}

}  // namespace KippoUtils
