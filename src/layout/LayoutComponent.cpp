/*
 * Decides when the Apply of a derived class runs: at creation, at start, in each frame or after a
 * reshape, as the flags say.
 */
#include "layout/LayoutComponent.h"

#include "engine/core/Fields.h"
#include "engine/device/Device.h"

using namespace Engine;

namespace KippoLayout {

void LayoutComponent::Declare(ClassBuilder& c) {
  c.Field("ApplyOnAwake", &LayoutComponent::m_ApplyOnAwake);
  c.Field("ApplyOnStart", &LayoutComponent::m_ApplyOnStart);
  c.Field("ApplyOnUpdate", &LayoutComponent::m_ApplyOnUpdate);
}

void LayoutComponent::OnCreate() {
  if (IsEnabled() && m_ApplyOnAwake) Apply();
}
void LayoutComponent::OnEnable() {
  Subscribe<&Device::OnReshape, &LayoutComponent::OnReshape>();
  // Catches up on a change of width that came while the component was off, using the width that
  // OnDisable noted.
  if (m_LastWidth && m_LastWidth != Device::GetProfile().Width) OnReshape();
}
void LayoutComponent::OnDisable() { m_LastWidth = Device::GetProfile().Width; }
void LayoutComponent::OnStart() {
  if (m_ApplyOnStart) Apply();
}
void LayoutComponent::OnFrame() {
  if (m_ApplyOnUpdate) Apply();
}
void LayoutComponent::OnReshape() {
  // A component that applies only per frame is left out, as its next OnFrame lays it out anyway.
  if (m_ApplyOnAwake || m_ApplyOnStart) Apply();
}

}  // namespace KippoLayout
