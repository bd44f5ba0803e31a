#pragma once

#include "playset/characters/bendy/BendyDock.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Effects::Bendy {

// Keeps the moveable on its object at its place on a bending picture. The trackings are the shares that it
// takes of the turn there, and of the dock's scale.
class BendyAnchor final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<BendyAnchor&> OnDidApplyAnchor;
  void ApplyAnchor();
  // From now on it keeps the place that it has.
  void RefreshAnchorPoint();

  void OnEnable() override;

 private:
  // In degrees; 0 at the dock's origin.
  float CalculateDockRotationAt(Engine::Vector2 local) const;

  Engine::Ref<BendyDock> m_Dock;
  Engine::OnSelf<Core::Moveable> m_Moveable{this};
  float m_RotationTracking = 0;
  float m_ScaleTracking = 0;
  Engine::Vector2 m_AnchorPoint;
  float m_AnchorRotation = 0;
  Engine::Vector3 m_AnchorScale = Engine::Vector3::One();
};

}  // namespace KippoPlayset::Effects::Bendy
