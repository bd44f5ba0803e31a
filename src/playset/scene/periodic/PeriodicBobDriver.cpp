/*
 * Moves a moveable up and down about a base height that is read on enabling, while the
 * PeriodicDriver supplies the wave value for each step.
 */
#include "playset/scene/periodic/PeriodicBobDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Spots::PeriodicMotion {

void BobMotion::Declare(ClassBuilder& c) {
  PeriodicDriver::Declare(c);
  c.Field("BobWave", &BobMotion::m_Wave);
  c.Field("Moveable", &BobMotion::m_Moveable);
  c.Method("EnableBob", &BobMotion::EnableBob);
  c.Method("DisableBob", &BobMotion::DisableBob);
  c.Method("Reset", &BobMotion::Reset);
}

void BobMotion::OnEnable() {
  m_BasePosition = m_Moveable->GetLocalPosition();
  PeriodicDriver::OnEnable();
  if (m_StartEnabled) EnableBob(false);
}

void BobMotion::EnableBob(bool flipDirection) {
  // The base stays as it was, so a bob that stopped off centre does not shift when it starts
  // again.
  Reset();
  Run(flipDirection);
}

void BobMotion::Reset(bool resetBasePosition) {
  SetFrameCount(0);
  if (resetBasePosition) m_BasePosition = m_Moveable->GetLocalPosition();
}

// The velocity is the gap that is left to the wanted height: with base 2, wave 0.5 and a height of
// 2.3 it is 0.2.
void BobMotion::Apply(float wave) {
  // By its velocity, which what hangs on it feels.
  m_Moveable->SetLocalVelocity({0, m_BasePosition.Y + wave - m_Moveable->GetLocalPosition().Y});
  m_Moveable->ApplyVelocity();
}

}  // namespace KippoPlayset::Spots::PeriodicMotion

ENGINE_CLASS(KippoPlayset::Spots::PeriodicMotion::PeriodicBobDriver)
