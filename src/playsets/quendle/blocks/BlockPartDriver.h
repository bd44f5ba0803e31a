#pragma once

#include "playset/characters/bendy/BendyDock.h"
#include "playset/characters/rigs/PartDriverBase.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/core/scaling/StretchSpring.h"

namespace Quendle::Tools {

// Steps all springy parts on its object and below, so that they need no part drivers of their own.
class BlockPartDriver final : public KippoPlayset::Rigs::PartDriverBase {
 public:
  int GetDriverPriority() const override { return 1; }
  void UpdateDriver() override;

 private:
  Engine::AllInChildren<KippoPlayset::Core::RotationSpring, Engine::WithInactive> m_RotationSprings{this};
  Engine::AllInChildren<KippoPlayset::Core::StretchSpring, Engine::WithInactive> m_StretchSprings{this};
  Engine::AllInChildren<KippoPlayset::Effects::Bendy::BendyDock, Engine::WithInactive> m_BendyDocks{this};
};

}  // namespace Quendle::Tools
