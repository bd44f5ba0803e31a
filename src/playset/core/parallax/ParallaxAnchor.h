#pragma once

#include "playset/core/motion/IMoveable.h"
#include "playset/core/parallax/ParallaxTransform.h"

namespace KippoPlayset::Core::Parallax {

// Keeps the moveable on its object at a point of a parallax transform, its dock, and gives it the velocity of
// each such move, so that what hangs on it swings when the scene pans. The point is taken on enabling.
class ParallaxAnchor final : public Engine::Component, public virtual IMoveable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<ParallaxAnchor&> OnDidApplyAnchor;

  Moveable* GetMoveable() const override { return m_Moveable.Get(); }
  void OnEnable() override;

 private:
  void ApplyAnchor();

  Engine::Ref<KippoPlayset::Parallax::ParallaxTransform> m_Dock;
  // The share of the move that becomes its velocity.
  float m_MotionScale = 1;
  Engine::OnSelf<Moveable> m_Moveable{this};
  // In the dock's own space.
  Engine::Vector2 m_AnchorPoint;
};

}  // namespace KippoPlayset::Core::Parallax
