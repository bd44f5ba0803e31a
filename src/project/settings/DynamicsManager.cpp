/*
 * Carries the rules of 3D physics between a record and the engine. Push writes the record's values
 * into the engine and Pull reads the engine's into the record; both go through ExchangeAll, which
 * pairs field and rule. The default record is filled by a Pull when it is created.
 */
#include "project/settings/DynamicsManager.h"

#include "project/settings/DefaultRecord.h"

using namespace Engine;

namespace KippoApp::Content {
namespace {
DefaultRecord<DynamicsManager> s_DefaultDynamicsManager;
}

void DynamicsManager::Declare(ClassBuilder& c) {
  c.Field("Gravity", &DynamicsManager::m_Gravity);
  c.Field("DefaultMaterial", &DynamicsManager::m_DefaultMaterial);
  c.Field("BounceThreshold", &DynamicsManager::m_BounceThreshold);
  c.Field("SleepThreshold", &DynamicsManager::m_SleepThreshold);
  c.Field("DefaultContactOffset", &DynamicsManager::m_DefaultContactOffset);
  c.Field("SolverIterationCount", &DynamicsManager::m_SolverIterationCount);
  c.Field("QueriesHitTriggers", &DynamicsManager::m_QueriesHitTriggers);
  c.Field("EnableAdaptiveForce", &DynamicsManager::m_EnableAdaptiveForce);
  c.Field("LayerCollisionMatrix", &DynamicsManager::m_LayerCollisionMatrix);
}

DynamicsManager* DynamicsManager::GetDefaultDynamicsManager() { return s_DefaultDynamicsManager.Get(); }
// Only swaps the record. The engine's rules stay as they are until somebody calls Push.
void DynamicsManager::SetDefaultDynamicsManager(DynamicsManager* record) {
  s_DefaultDynamicsManager.Set(record);
}
void DynamicsManager::CreateDefaultDynamicsManager() {
  // Has to run before a playset's record is pushed, or the default would take over that playset's
  // rules. A later call keeps the values of the first.
  s_DefaultDynamicsManager.Create("DefaultDynamicsManager");
}

template <class Exchange>
void DynamicsManager::ExchangeAll(const Exchange& exchange) {
  // Taken by reference, so that Push changes the engine's own rules and not a copy.
  PhysicsRules3D& rules = Physics::GetRules3D();
  exchange(m_Gravity, rules.Gravity);
  exchange(m_BounceThreshold, rules.BounceThreshold);
  exchange(m_SleepThreshold, rules.SleepThreshold);
  exchange(m_DefaultContactOffset, rules.ContactOffset);
  exchange(m_SolverIterationCount, rules.SolverIterations);
  exchange(m_QueriesHitTriggers, rules.QueriesHitTriggers);
  exchange(m_LayerCollisionMatrix, rules.Layers);
}

void DynamicsManager::Push() {
  // The source is const in both lambdas, so an assignment the wrong way round does not compile.
  ExchangeAll([](const auto& mine, auto& engines) { engines = mine; });
}
void DynamicsManager::Pull() {
  ExchangeAll([](auto& mine, const auto& engines) { mine = engines; });
}

}  // namespace KippoApp::Content

ENGINE_CLASS(KippoApp::Content::DynamicsManager)
