#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace KippoUtils {

// Base of the effects that play with the scale of their object: remembers the scale at rest.
class ScaleBehaviour : public Engine::Component {
 public:
  // Takes the present scale as the one at rest, unless it is known already. The first use does it by itself.
  void Init();
  // The next use takes the scale anew.
  void ResetInitialScale() { m_IsInitialized = false; }
  Engine::Vector3 GetInitialScale() const { return m_InitialScale; }

 protected:
  int m_FrameCount = 0;

 private:
  Engine::Vector3 m_InitialScale;
  bool m_IsInitialized = false;
};

}  // namespace KippoUtils
