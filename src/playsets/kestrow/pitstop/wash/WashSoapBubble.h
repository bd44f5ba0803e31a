#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/pool/SceneObjectPool.h"

namespace Kestrow::PitStop::Wash {

class WashSceneController;

// A pooled blob of foam. It sticks to the vehicle and helps to clean the dirt under it; water pushes it down.
// Off the body, or over a wheel, it falls. It pops on the floor, out of view, or when its time is over.
class WashSoapBubble final : public Engine::Component, public virtual IPooledObject {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Half the width of its first renderer; cached.
  float GetRadius();
  bool Contains(Engine::Vector2 point);
  // What is above 1 is its bonus to the cleaning.
  float GetCleaningScale() const { return m_CurrentCleaningScale; }
  // Wears a fifth of the bonus away.
  void UsedSoapBubble();
  void OnWaterDropHit();
  void RandomInitialSpeed();

  bool IsStuckToCar() const { return m_IsStuckToCar; }
  void ComeLoose();

  // It goes back through the sponge, which knows the pool.
  void SetSceneObjectPool(SceneObjectPool*) override {}
  void Destroy() override;

  void OnCreate() override;
  void OnStart() override;
  void OnEnable() override;
  void OnFixedStep() override;
  void OnFrame() override;

 private:
  bool HasHold() const;

  float m_CleaningScale = 2;
  // The downward speed that each drop adds.
  float m_WaterSpeed = 0;
  // The share of its speed that it loses in a second while it sticks.
  float m_Damping = 0;
  Engine::Vector2 m_MaxDurationRange{10, 10};
  Engine::AssetHandle<Engine::Material> m_SlowPlatformMaterial;

  Engine::InParents<WashSceneController> m_Scene{this};
  Engine::InChildren<Engine::Renderer> m_Renderer{this};
  // After the last physics step, and after the one before.
  Engine::Vector2 m_Velocity, m_LastVelocity;
  float m_CurrentCleaningScale = 1, m_LifeEndTime = 0, m_Radius = 0;
  unsigned m_UpdateCounter = 0;
  bool m_IsStuckToCar = true;
};

}  // namespace Kestrow::PitStop::Wash
