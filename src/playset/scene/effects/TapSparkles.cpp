/*
 * Moves its object to the place of an unclaimed tap and lets particles and a note start there.
 * OnGrab must come first, as it records whether the touch was already bound; OnRelease then makes
 * the decision.
 */
#include "playset/scene/effects/TapSparkles.h"

#include "app/toys/Sounds.h"
#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/grabbing/PassiveTouchSensor.h"

using namespace Engine;

namespace KippoPlayset::Effects {

void TapSparkles::Declare(ClassBuilder& c) {
  c.Field("Count", &TapSparkles::m_Count);
  c.Field("Sound", &TapSparkles::m_Sound);
}

void TapSparkles::OnEnable() {
  Subscribe<&Core::Grabbable::OnGrab, &TapSparkles::OnGrab>(m_Grabbable);
  Subscribe<&Core::Grabbable::OnRelease, &TapSparkles::OnRelease>(m_Grabbable);
}

void TapSparkles::OnRelease(Core::Grabbable&, KippoTouch::Touch& touch) {
  if (!touch.IsEnded() || !touch.IsTap() || m_IsWanted) return;
  // The search through the sensors comes last, so that only real taps pay for it.
  for (const Core::TouchSensor* sensor : FindComponents<Core::TouchSensor>())
    if (sensor->HasFelt(touch)) return;
  // The tap gives x and y; the depth stays that of this object.
  const Vector3 position(Ref<Camera>(Camera::GetMain())->ScreenToScene(touch.GetPosition()).XY(),
                         GetTransform().GetPosition().Z);
  GetTransform().SetPosition(position);
  m_Emitter->Emit(m_Count);
  KippoApp::Toys::PlaySound(m_Sound.Get(), GetTransform(), KippoApp::Toys::GetPitchAt(position));
}

}  // namespace KippoPlayset::Effects

ENGINE_CLASS(KippoPlayset::Effects::TapSparkles)
