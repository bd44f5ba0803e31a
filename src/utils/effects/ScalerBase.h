#pragma once

#include "engine/scene/Lookup.h"
#include "utils/effects/PingPongEffect.h"
#include "utils/effects/ScalableBase.h"

namespace KippoUtils {

// Base of the effects that let a scalable swell and shrink.
class ScalerBase : public PingPongEffect {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  Engine::InChildren<ScalableBase> m_Scalable{this};
  float m_MaxScale = 1;
};

}  // namespace KippoUtils
