#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/PhysicsRules.h"

namespace KippoApp::Content {

// How bodies move in a playset with depth. In a new record no layers collide: name those that do.
class DynamicsManager final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The rules that were in force when the app started; null before CreateDefaultDynamicsManager.
  static DynamicsManager* GetDefaultDynamicsManager();
  static void SetDefaultDynamicsManager(DynamicsManager* record);
  // Notes them; only the first call does.
  static void CreateDefaultDynamicsManager();

  // Makes the record the rules of the running engine, or the other way round.
  void Push();
  void Pull();

  bool GetIgnoreLayerCollision(int layer1, int layer2) const {
    return !m_LayerCollisionMatrix.Contains(layer1, layer2);
  }
  void IgnoreLayerCollision(int layer1, int layer2, bool ignore) {
    m_LayerCollisionMatrix.Set(layer1, layer2, !ignore);
  }

 private:
  // Calls exchange(value of the record, value of the engine) for each value that both have.
  template <class Exchange>
  void ExchangeAll(const Exchange& exchange);

  Engine::Vector3 m_Gravity;
  Engine::AssetHandle<Engine::PhysicsMaterial> m_DefaultMaterial;
  float m_BounceThreshold = 0;
  float m_SleepThreshold = 0;
  float m_DefaultContactOffset = 0;
  int m_SolverIterationCount = 0;
  bool m_QueriesHitTriggers = false;
  bool m_EnableAdaptiveForce = false;
  Engine::LayerCollisions m_LayerCollisionMatrix;
};

}  // namespace KippoApp::Content
