/*
 * Plays a passenger's scale effects one at a time. Each trigger goes through Reset, which adds the
 * three components on its first run and then switches off whatever was playing. A set m_Squish
 * therefore means that the other two exist as well.
 */
#include "playsets/kestrow/driving/passengers/ScaleEffects.h"

#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/Springs.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"

namespace Kestrow::Driving {

void ScaleEffects::Reset() {
  Engine::SceneObject& object = m_Pictures->GetSceneObject();
  if (!m_Squish) {
    m_Squish = &AddSquish(object);
    m_Bounce = &AddBounce(object, m_BouncePercent);
    m_Pulse = &object.AddComponent<KippoUtils::PulseScaleBehaviour>();
    m_Pulse->SetAmplitudeInPercent(15);
    m_Pulse->SetPeriodInFrames(45);
    m_Pulse->Init();
  }
  m_Bounce->SetEnabled(false);
  m_Pulse->SetEnabled(false);
  m_Squish->Stop();
  // Only the squash moves the pictures, to keep their bottom in place.
  object.GetTransform().SetLocalPosition({});
}

void ScaleEffects::TriggerBounce() {
  Reset();
  m_Bounce->Trigger();
}

void ScaleEffects::TriggerSquish() {
  Reset();
  if (const KippoMesh::MeshAnimator* shown = m_Pictures->GetAnimator())
    m_Squish->LocalBottom = m_Squish->GetTransform().PointFromScene(GetBottomCenter(shown->GetBounds()));
  m_Squish->Trigger();
}

void ScaleEffects::TriggerPulse() {
  Reset();
  m_Pulse->Trigger();
}

void ScaleEffects::StopPulse() {
  // Reset stops all three effects, so without this test a running bounce or squash would be cut
  // off too.
  if (IsPulsing()) Reset();
}

}  // namespace Kestrow::Driving
