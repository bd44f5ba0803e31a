#include "playset/scene/common/Slider.h"

#include "engine/core/Fields.h"

using namespace Engine;

template <>
struct Engine::EnumNames<KippoPlayset::Spots::Common::Slider::Orientations> {
  using Kind = KippoPlayset::Spots::Common::Slider::Orientations;
  static constexpr std::pair<std::string_view, Kind> Values[] = {{"Horizontal", Kind::Horizontal},
                                                                 {"Vertical", Kind::Vertical}};
};

namespace KippoPlayset::Spots::Common {

void Slider::Declare(ClassBuilder& c) {
  c.Field("Orientation", &Slider::m_Orientation);
  c.Field("Mass", &Slider::m_Mass);
  c.Field("DragStiffness", &Slider::m_DragStiffness);
  c.Field("Friction", &Slider::m_Friction);
  c.Field("StopA", &Slider::m_StopA);
  c.Field("StopB", &Slider::m_StopB);
  c.Field("TapStrength", &Slider::m_TapStrength);
}

void Slider::OnEnable() {
  Subscribe<&Core::Grabbable::OnRelease, &Slider::OnRelease>(m_Grabbable);
  Subscribe<&Sockets::SnappingForce::OnForceAt, &Slider::OnForceAt>(m_SnappingForce);
}

void Slider::ApplyForce(Vector2 force) {
  m_Moveable->SetLocalVelocity(GetAxis() * Along(m_Moveable->GetVelocity() + force / GetMass()));
}

void Slider::ApplyTap() {
  float position = Along(m_Moveable->GetLocalPosition()), toA = m_StopA - position, toB = m_StopB - position;
  float way = std::abs(toA) > std::abs(toB) ? toA : toB;
  m_Moveable->SetLocalVelocity(GetAxis() * (m_Friction * way * (m_TapStrength + 1)));
}

void Slider::OnRelease(Core::Grabbable&, KippoTouch::Touch& touch) {
  if (touch.IsTap()) ApplyTap();
  OnLetGo();
}

void Slider::UpdateSlider() {
  m_Moveable->SetVelocity(m_Moveable->GetVelocity() * (1 - Clamp01(m_Friction)));
  bool isHeld = m_Grabbable && m_Grabbable->IsGrabbed();
  if (isHeld) {
    Vector2 way = m_Grabbable->GetTouchPosition() - m_Grabbable->GetGrabOffset() - m_Moveable->GetPosition();
    m_Moveable->SetVelocity(ClampedDragForce(GetAxis() * (m_DragStiffness * Along(way))));
  }
  OnWillMove(isHeld);
  m_Moveable->ApplyVelocity();
  ApplyStops();
}

Vector2 Slider::ClampedDragForce(Vector2 force) const {
  if (!m_IsStopped) return force;
  float next = Along(m_Moveable->GetLocalPosition() + m_Moveable->InverseTransformVector(force));
  return force + GetAxis() * (std::max(0.0f, m_StopA - next) - std::max(0.0f, next - m_StopB));
}

void Slider::ApplyStops() {
  // Hysteresis: it has to get clear of a stop before it can knock again.
  constexpr float Clearance = 0.01f;
  Vector2 position = m_Moveable->GetLocalPosition();
  float x = Along(position), allowed = std::min(std::max(x, m_StopA), m_StopB);
  if (m_StopA + Clearance < x && x < m_StopB - Clearance) m_IsStopped = false;
  if (allowed == x) return;
  if (!std::exchange(m_IsStopped, true)) {
    OnHitStop();
    m_Moveable->SetVelocity({});
  }
  m_Moveable->SetLocalPosition(position - GetAxis() * x + GetAxis() * allowed);
}

}  // namespace KippoPlayset::Spots::Common
