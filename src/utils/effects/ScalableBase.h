#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace KippoUtils {

// Base of the springs on their object's scale in x and y. One does not step by itself: its owner calls
// UpdateScalable once a frame.
class ScalableBase : public Engine::Component {
 public:
  struct ScaleFeel {
    float Response, Damping;
  };

  static void Declare(Engine::ClassBuilder& c);

  // After every step that ends on the target.
  Engine::Event<ScalableBase&, Engine::Vector2> OnTargetScaleReached;

  Engine::Vector2 GetCurrent() const { return GetTransform().GetLocalScale().XY(); }
  void SetCurrent(Engine::Vector2 scale) { GetTransform().SetLocalScale(Engine::Vector3(scale, 1)); }
  void SetScale(float scale) { SetCurrent({scale, scale}); }
  void SetTarget(Engine::Vector2 scale) { m_Target = scale; }
  void SetVelocity(Engine::Vector2 velocity) { m_Velocity = velocity; }
  void AddImpulse(Engine::Vector2 impulse) { m_Velocity += impulse; }
  ScaleFeel GetDefaultFeel() const { return {m_Response, m_Damping}; }

  void UpdateScalable() { UpdateScalable(GetDefaultFeel()); }
  void UpdateScalable(ScaleFeel feel);

 private:
  void CheckTarget();

  float m_Response = 0.2f, m_Damping = 0.2f;
  Engine::Vector2 m_Target{1, 1}, m_Velocity;
};

}  // namespace KippoUtils
