#pragma once

#include "playset/characters/rigs/PartDriverBase.h"
#include "playset/characters/wings/BirdWingFlapper.h"
#include "playset/core/rotation/RotationSpring.h"

namespace KippoPlayset::Rigs::Bird {

// Steps the flapper on its object, and then the spring there. Without either it warns once and does nothing.
class BirdWingDriver final : public PartDriverBase {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;

 private:
  Engine::OnSelf<BirdWingFlapper> m_Flapper{this};
  Engine::OnSelf<Core::RotationSpring> m_Spring{this};
};

}  // namespace KippoPlayset::Rigs::Bird
