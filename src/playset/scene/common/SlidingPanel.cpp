#include "playset/scene/common/SlidingPanel.h"

#include "engine/core/Fields.h"
#include "playset/scene/audio/AudioUtil.h"
#include "playset/scene/common/SinglePartDriver.h"

using namespace Engine;

template <>
struct Engine::EnumNames<KippoPlayset::Spots::Common::SlidingPanel::Orientations> {
  using Kind = KippoPlayset::Spots::Common::SlidingPanel::Orientations;
  static constexpr std::pair<std::string_view, Kind> Values[] = {{"Horizontal", Kind::Horizontal},
                                                                 {"Vertical", Kind::Vertical}};
};

namespace KippoPlayset::Spots::Common {

void SlidingPanel::Declare(ClassBuilder& c) {
  c.Field("Orientation", &SlidingPanel::m_Orientation);
  c.Field("Mass", &SlidingPanel::m_Mass);
  c.Field("DragStiffness", &SlidingPanel::m_DragStiffness);
  c.Field("Friction", &SlidingPanel::m_Friction);
  c.Field("StopA", &SlidingPanel::m_StopA);
  c.Field("StopB", &SlidingPanel::m_StopB);
  c.Field("TapStrength", &SlidingPanel::m_TapStrength);
  c.Field("ImpactAudio", &SlidingPanel::m_ImpactAudio);
  c.Field("ImpactVolumeRange", &SlidingPanel::m_ImpactVolumeRange);
  c.Field("SwipeAudio", &SlidingPanel::m_SwipeAudio);
  c.Field("SwipeVolumeRange", &SlidingPanel::m_SwipeVolumeRange);
}

void SlidingPanel::OnEnable() {
  Subscribe<&Core::Grabbable::OnRelease, &SlidingPanel::OnRelease>(m_Grabbable);
  Subscribe<&Sockets::SnappingForce::OnForceAt, &SlidingPanel::OnForceAt>(m_SnappingForce);
}

void SlidingPanel::ApplyForce(Vector2 force) {
  m_Moveable->SetLocalVelocity(GetAxis() *
                               Along(m_Moveable->GetVelocity() + force / std::max(MIN_MASS, m_Mass)));
}

void SlidingPanel::ApplyTap() {
  float place = Along(m_Moveable->GetLocalPosition()), toA = m_StopA - place, toB = m_StopB - place;
  float way = std::abs(toA) > std::abs(toB) ? toA : toB;
  m_Moveable->SetLocalVelocity(GetAxis() * (m_Friction * way * (m_TapStrength + 1)));
}

void SlidingPanel::OnRelease(Core::Grabbable&, KippoTouch::Touch& touch) {
  if (touch.IsTap()) ApplyTap();
  Audio::AudioUtil::PlayAudio(m_SwipeAudio.Get(), GetVolumeFactor(m_SwipeVolumeRange));
}

float SlidingPanel::GetVolumeFactor(float range) const {
  return InverseLerp(0, range, std::abs(Along(m_Moveable->GetVelocity())));
}

void SlidingPanel::UpdateSlider() {
  m_Moveable->SetVelocity(m_Moveable->GetVelocity() * (1 - Clamp01(m_Friction)));
  if (m_Grabbable && m_Grabbable->IsGrabbed()) {
    Vector2 way = m_Grabbable->GetTouchPosition() - m_Grabbable->GetGrabOffset() - m_Moveable->GetPosition();
    m_Moveable->SetVelocity(ClampedDragForce(GetAxis() * (m_DragStiffness * Along(way))));
  }
  m_Moveable->ApplyVelocity();
  ApplyStops();
}

Vector2 SlidingPanel::ClampedDragForce(Vector2 force) const {
  if (!m_IsStopped) return force;
  float next = Along(m_Moveable->GetLocalPosition() + m_Moveable->InverseTransformVector(force));
  return force + GetAxis() * (std::max(0.0f, m_StopA - next) - std::max(0.0f, next - m_StopB));
}

void SlidingPanel::ApplyStops() {
  // Hysteresis: it has to get clear of a stop before it can knock again.
  constexpr float Clearance = 0.01f;
  Vector2 position = m_Moveable->GetLocalPosition();
  float place = Along(position), allowed = std::min(std::max(place, m_StopA), m_StopB);
  if (m_StopA + Clearance < place && place < m_StopB - Clearance) m_IsStopped = false;
  if (allowed == place) return;
  if (!std::exchange(m_IsStopped, true)) {
    if (float factor = GetVolumeFactor(m_ImpactVolumeRange); factor > 0.1f)
      Audio::AudioUtil::PlayAudio(m_ImpactAudio.Get(), factor);
    m_Moveable->SetVelocity({});
  }
  m_Moveable->SetLocalPosition(position - GetAxis() * place + GetAxis() * allowed);
}

// Steps the first SlidingPanel on its object or below.
class SlidingPanelDriver final : public SinglePartDriver<SlidingPanel> {
  void Step(SlidingPanel& panel) override { panel.UpdateSlider(); }
};

}  // namespace KippoPlayset::Spots::Common

ENGINE_CLASS(KippoPlayset::Spots::Common::SlidingPanel)
ENGINE_CLASS(KippoPlayset::Spots::Common::SlidingPanelDriver)
