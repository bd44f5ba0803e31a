#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/PhysicsRules.h"

namespace KippoApp::Content {

// How bodies move in a flat playset. In a new record no layers collide: name those that do.
class Physics2DSettings final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The rules that were in force when the app started; null before CreateDefaultPhysics2DSettings.
  static Physics2DSettings* GetDefaultPhysics2DSettings();
  static void SetDefaultPhysics2DSettings(Physics2DSettings* record);
  // Notes them; only the first call does.
  static void CreateDefaultPhysics2DSettings();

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

  Engine::Vector2 m_Gravity;
  Engine::AssetHandle<Engine::PhysicsMaterial> m_DefaultMaterial;
  int m_VelocityIterations = 0;
  int m_PositionIterations = 0;
  float m_VelocityThreshold = 0;
  float m_MaxLinearCorrection = 0;
  float m_MaxAngularCorrection = 0;
  float m_MaxTranslationSpeed = 0;
  float m_MaxRotationSpeed = 0;
  // The contact offset.
  float m_MinPenetrationForPenalty = 0;
  float m_BaumgarteScale = 0;
  float m_BaumgarteTimeOfImpactScale = 0;
  float m_TimeToSleep = 0;
  float m_LinearSleepTolerance = 0;
  float m_AngularSleepTolerance = 0;
  bool m_QueriesHitTriggers = false;
  bool m_QueriesStartInColliders = false;
  bool m_ChangeStopsCallbacks = false;
  Engine::LayerCollisions m_LayerCollisionMatrix;
};

}  // namespace KippoApp::Content
