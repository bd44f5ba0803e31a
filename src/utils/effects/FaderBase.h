#pragma once

#include "engine/scene/Lookup.h"
#include "utils/effects/FadableBase.h"
#include "utils/effects/PingPongEffect.h"

namespace KippoUtils {

// Base of the effects that let a fadable come and go.
class FaderBase : public PingPongEffect {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  Engine::InChildren<FadableBase> m_Fadable{this};
};

}  // namespace KippoUtils
