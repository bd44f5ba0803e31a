/*
 * Keeps the rules of flat physics in a record and copies them to or from the running engine. Push
 * and Pull both go through ExchangeAll, which pairs members with engine values, while the lambda
 * that they pass decides the direction. One default record, held in this file, is reached through
 * three static methods. Push overwrites rules that the whole engine shares, so the earlier ones
 * survive only where a record has pulled them before.
 */
#include "project/settings/Physics2DSettings.h"

#include "project/settings/DefaultRecord.h"

using namespace Engine;

namespace KippoApp::Content {
namespace {
DefaultRecord<Physics2DSettings> s_DefaultPhysics2DSettings;
}

// A new value needs a member and a line here, and a line in ExchangeAll as well if the engine has
// it too.
void Physics2DSettings::Declare(ClassBuilder& c) {
  c.Field("Gravity", &Physics2DSettings::m_Gravity);
  c.Field("DefaultMaterial", &Physics2DSettings::m_DefaultMaterial);
  c.Field("VelocityIterations", &Physics2DSettings::m_VelocityIterations);
  c.Field("PositionIterations", &Physics2DSettings::m_PositionIterations);
  c.Field("VelocityThreshold", &Physics2DSettings::m_VelocityThreshold);
  c.Field("MaxLinearCorrection", &Physics2DSettings::m_MaxLinearCorrection);
  c.Field("MaxAngularCorrection", &Physics2DSettings::m_MaxAngularCorrection);
  c.Field("MaxTranslationSpeed", &Physics2DSettings::m_MaxTranslationSpeed);
  c.Field("MaxRotationSpeed", &Physics2DSettings::m_MaxRotationSpeed);
  c.Field("MinPenetrationForPenalty", &Physics2DSettings::m_MinPenetrationForPenalty);
  c.Field("BaumgarteScale", &Physics2DSettings::m_BaumgarteScale);
  c.Field("BaumgarteTimeOfImpactScale", &Physics2DSettings::m_BaumgarteTimeOfImpactScale);
  c.Field("TimeToSleep", &Physics2DSettings::m_TimeToSleep);
  c.Field("LinearSleepTolerance", &Physics2DSettings::m_LinearSleepTolerance);
  c.Field("AngularSleepTolerance", &Physics2DSettings::m_AngularSleepTolerance);
  c.Field("QueriesHitTriggers", &Physics2DSettings::m_QueriesHitTriggers);
  c.Field("QueriesStartInColliders", &Physics2DSettings::m_QueriesStartInColliders);
  c.Field("ChangeStopsCallbacks", &Physics2DSettings::m_ChangeStopsCallbacks);
  c.Field("LayerCollisionMatrix", &Physics2DSettings::m_LayerCollisionMatrix);
}

Physics2DSettings* Physics2DSettings::GetDefaultPhysics2DSettings() {
  return s_DefaultPhysics2DSettings.Get();
}
void Physics2DSettings::SetDefaultPhysics2DSettings(Physics2DSettings* record) {
  s_DefaultPhysics2DSettings.Set(record);
}
void Physics2DSettings::CreateDefaultPhysics2DSettings() {
  s_DefaultPhysics2DSettings.Create("DefaultPhysics2DSettings");
}

// DefaultMaterial and ChangeStopsCallbacks have no pair here: Push does not pass them on, and Pull
// leaves them as they were in the record. The template can be defined in this file because both of
// its callers are here.
template <class Exchange>
void Physics2DSettings::ExchangeAll(const Exchange& exchange) {
  // It has to be a reference: with a copy, Push would leave the engine unchanged.
  PhysicsRules2D& rules = Physics::GetRules2D();
  exchange(m_Gravity, rules.Gravity);
  exchange(m_VelocityIterations, rules.VelocityIterations);
  exchange(m_PositionIterations, rules.PositionIterations);
  exchange(m_VelocityThreshold, rules.VelocityThreshold);
  exchange(m_MaxLinearCorrection, rules.MaxLinearCorrection);
  exchange(m_MaxAngularCorrection, rules.MaxAngularCorrection);
  exchange(m_MaxTranslationSpeed, rules.MaxTranslationSpeed);
  exchange(m_MaxRotationSpeed, rules.MaxRotationSpeed);
  // The two sides name this value differently, as they do several below, so matching names are no
  // guide to the pairs.
  exchange(m_MinPenetrationForPenalty, rules.ContactOffset);
  exchange(m_BaumgarteScale, rules.OverlapCorrection);
  exchange(m_BaumgarteTimeOfImpactScale, rules.ImpactOverlapCorrection);
  exchange(m_TimeToSleep, rules.TimeToSleep);
  exchange(m_LinearSleepTolerance, rules.LinearSleepSpeed);
  exchange(m_AngularSleepTolerance, rules.AngularSleepSpeed);
  exchange(m_QueriesHitTriggers, rules.QueriesHitTriggers);
  exchange(m_QueriesStartInColliders, rules.QueriesStartInColliders);
  exchange(m_LayerCollisionMatrix, rules.Layers);
}

// The const on the record's side makes the compiler refuse a copy in the wrong direction.
void Physics2DSettings::Push() {
  ExchangeAll([](const auto& mine, auto& engines) { engines = mine; });
}
void Physics2DSettings::Pull() {
  ExchangeAll([](auto& mine, const auto& engines) { mine = engines; });
}

}  // namespace KippoApp::Content

ENGINE_CLASS(KippoApp::Content::Physics2DSettings)
