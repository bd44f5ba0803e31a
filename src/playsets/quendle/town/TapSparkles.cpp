/*
 * Answers a tap with a burst of particles and a sound pitched by its place. A drag, or a touch
 * that was ever bound, gives nothing.
 */
#include "playsets/quendle/town/TapSparkles.h"

#include "app/toys/Sounds.h"
#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle {

void TapSparkles::Declare(ClassBuilder& c) {
  c.Field("Count", &TapSparkles::m_Count);
  c.Field("Sound", &TapSparkles::m_Sound);
}

void TapSparkles::OnRelease(Grabbable&, Touch& touch) {
  if (!touch.IsEnded() || !touch.IsTap() || touch.HasEverBeenBound()) return;
  const Vector3 place(Camera::GetMain()->ScreenToScene(touch.GetPosition()).XY(),
                      GetTransform().GetPosition().Z);
  // The object itself moves to the tap, keeping its depth, before the sound is played at its
  // transform.
  GetTransform().SetPosition(place);
  m_Emitter->Emit(m_Count);
  KippoApp::Toys::PlaySound(m_Sound.Get(), GetTransform(), KippoApp::Toys::GetPitchAt(place));
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::TapSparkles)
