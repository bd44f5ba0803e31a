#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/rain/RaindropEmitter.h"

namespace KippoPlayset::Effects::Rain {

// Steps the RaindropEmitters on its object and below, and then the RainLayers there.
class RainDriver final : public Engine::Component, public virtual Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  // If set, the emitters run only while it is held, as those of a watering can.
  Engine::Ref<Core::Grabbable> m_Grabbable;
  Engine::AllInChildren<RaindropEmitter> m_Emitters{this};
  Engine::AllInChildren<RainLayer> m_Layers{this};
};

}  // namespace KippoPlayset::Effects::Rain
