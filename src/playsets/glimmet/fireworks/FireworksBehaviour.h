#pragma once

#include <vector>

#include "playset/scene/effects/ParticlesOnEnable.h"

namespace Glimmet::Spots::Fireworks {

// One step of a show: after so many seconds, the component's object is switched off and on, which plays its
// effect. That must not be the show's own object or one above it, where it would end the show.
struct FireworksTrigger {
  static void Declare(Engine::ClassBuilder& c);
  float Delay = 0;
  Engine::Ref<KippoPlayset::Effects::ParticlesOnEnable> ParticlesOnEnable;
};

// A show of fireworks.
class FireworksBehaviour final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Its share in the driver's draw.
  float GetWeight() const { return m_Weight; }
  bool IsBusy() const { return m_IsBusy; }
  // From the beginning, also while it runs.
  void Fire();

  void OnDisable() override;

 private:
  Engine::FrameTask Run();

  std::vector<FireworksTrigger> m_FireworksTriggers;
  float m_Weight = 1;
  bool m_IsBusy = false;
};

}  // namespace Glimmet::Spots::Fireworks
