/*
 * Pulls a sliding handle back to stop B with a damped spring and reports its downward speed as
 * pumping. Holding or tapping arms it, and it then stays armed; until then, movement raises no
 * event. Hitting a stop plays a sound whose volume follows the speed of the hit.
 */
#include "playsets/glimmet/cowboy/Pump.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Glimmet::Spots::CowboyGrolle {

void Pump::Declare(ClassBuilder& c) {
  Slider::Declare(c);
  c.Field("VisibilityObservers", &Pump::m_VisibilityObservers);
  c.Field("SpringStiffness", &Pump::m_SpringStiffness);
  c.Field("SpringDamping", &Pump::m_SpringDamping);
  c.Field("PumpUpAudio", &Pump::m_PumpUpAudio);
  c.Field("PumpDownAudio", &Pump::m_PumpDownAudio);
  c.Field("SwipeRange", &Pump::m_SwipeRange);
  c.Field("VolumeRange", &Pump::m_VolumeRange);
}

void Pump::OnEnable() {
  using KippoPlayset::Utils::Renderer::VisibilityObserver;
  Slider::OnEnable();
  for (const Ref<VisibilityObserver>& observer : m_VisibilityObservers)
    Subscribe<&VisibilityObserver::OnVisibilityChange, &Pump::OnVisibilityChange>(observer);
}

void Pump::OnVisibilityChange() {
  if (std::ranges::all_of(m_VisibilityObservers, [](const auto& observer) { return observer->IsVisible(); }))
    ApplyTap();
}

void Pump::ApplyTap() {
  // Armed before the base tap, so that any movement this starts already counts as pumping.
  m_IsArmed = true;
  Slider::ApplyTap();
}

void Pump::OnWillMove(bool isHeld) {
  m_IsArmed |= isHeld;
  if (!isHeld) {
    // The pull grows with the distance from stop B and shrinks with the mass. With the stop at 0,
    // the handle at -2, a stiffness of 0.1 and a mass of 1, it adds 0.2 upwards; with a damping of
    // 0.2, a velocity of -1 becomes -0.8 + 0.2 = -0.6.
    Vector2 spring = (Vector2(0, m_StopB) - m_Moveable->GetLocalPosition()) * m_SpringStiffness / GetMass();
    m_Moveable->SetLocalVelocity(m_Moveable->GetLocalVelocity() * (1 - m_SpringDamping) + spring);
  }
  // Read after the spring has acted, with the sign turned so that down is positive.
  if (float speed = -m_Moveable->GetLocalVelocity().Y; m_IsArmed && speed > 0) OnWillPump.Raise(speed);
}

void Pump::OnHitStop() {
  float velocity = m_Moveable->GetVelocity().Y;
  // When one sound is unset, the other is chosen whatever the direction. With both set, a velocity
  // of 0 counts as down.
  bool isUp = m_PumpUpAudio && (velocity > 0 || !m_PumpDownAudio);
  // With a swipe range of 1 to 3 and volumes of 0.2 to 1, a hit at speed 2 gives 0.5 here and a
  // volume of 0.6.
  float force = InverseLerp(m_SwipeRange.X, m_SwipeRange.Y, std::abs(velocity));
  KippoPlayset::Audio::AudioUtil::PlayAudio((isUp ? m_PumpUpAudio : m_PumpDownAudio).Get(),
                                            Lerp(m_VolumeRange.X, m_VolumeRange.Y, force));
}

}  // namespace Glimmet::Spots::CowboyGrolle

ENGINE_CLASS(Glimmet::Spots::CowboyGrolle::Pump)
