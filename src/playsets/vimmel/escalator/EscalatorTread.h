#pragma once

#include "playset/characters/rigs/PartDriver.h"
#include "playset/core/motion/Moveable.h"

namespace Vimmel::Spots {

class EscalatorBelt;

// One step of an escalator: the Moveable of its object, somewhere on the path of the belt above it. It steps
// the PartDrivers below it.
class EscalatorTread final : public Engine::Component {
 public:
  // It is about to jump to the other end of the path, and still has its place and velocity.
  Engine::Event<EscalatorTread&> OnWillWrap;

  Engine::Vector2 GetVelocity() const { return m_Moveable->GetVelocity(); }
  // From 0 at the first point of the path to below 1 at the last. Other values wrap round.
  float GetProgress() const { return m_Progress; }
  void SetProgress(float progress);

 private:
  Engine::InParents<EscalatorBelt> m_Belt{this};
  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
  Engine::AllInChildren<KippoPlayset::Rigs::PartDriver> m_PartDrivers{this};
  float m_Progress = 0;
};

}  // namespace Vimmel::Spots
