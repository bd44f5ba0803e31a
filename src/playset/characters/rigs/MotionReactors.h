#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/core/scaling/ScaleSpring.h"
#include "playset/core/scaling/StretchSpring.h"

namespace KippoPlayset::Rigs {

// Inertia: pushes the spring on its object against each acceleration of the moveable there or above, so that
// limbs swing and bodies squash.
template <class Spring>
class MotionReactor : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // May be null.
  Spring* GetSpring() const { return m_Spring.Get(); }
  void SetMotionSource(Core::Moveable* source);

  void OnEnable() override;

 private:
  void OnAccelerate(Core::Moveable&, Engine::Vector2 acceleration) {
    if (m_Spring) m_Spring->ApplyForce(-acceleration);
  }

  Engine::InParents<Core::Moveable> m_MotionSource{this};
  Engine::OnSelf<Spring> m_Spring{this};
};

class RotatingMotionReactor final : public MotionReactor<Core::RotationSpring> {};
class ScalingMotionReactor final : public MotionReactor<Core::ScaleSpring> {};
class StretchingMotionReactor final : public MotionReactor<Core::StretchSpring> {};

}  // namespace KippoPlayset::Rigs
