#pragma once

#include "playset/core/motion/Moveable.h"
#include "playsets/glimmet/effects/ForceUtil.h"

namespace Glimmet::Effects {

// A source that sends one force when a moveable enters a stretch of x, and another when it leaves. Each
// enabling begins with that of leaving.
class ForceOnCollision1D final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // The moveable is inside.
  bool IsArmed() const { return m_IsArmed; }
  void OnEnable() override;

 private:
  void CollisionDetection();
  void SetArmed(bool isArmed);

  Engine::Ref<KippoPlayset::Core::Moveable> m_Moveable;
  // Left and right, in this object's space.
  Engine::Vector2 m_Bounds;
  // Of a sideways force, and of one up or down.
  Engine::Vector2 m_ForceMagnitude{0.25f, 2};
  ForceUtil::Targets m_Targets;
  ForceUtil::ForceDirection m_ForceDirectionOnEnter = ForceUtil::ForceDirection::Up;
  ForceUtil::ForceDirection m_ForceDirectionOnExit = ForceUtil::ForceDirection::Down;
  bool m_IsArmed = false;
};

}  // namespace Glimmet::Effects
