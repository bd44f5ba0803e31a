#include "layout/LayoutComponent.h"

#include <utility>

#include "engine/core/Fields.h"
#include "engine/device/Device.h"

namespace KippoLayout {

void LayoutComponent::Declare(Engine::ClassBuilder& c) {
  c.Field("ApplyOnAwake", &LayoutComponent::m_ApplyOnAwake);
  c.Field("ApplyOnStart", &LayoutComponent::m_ApplyOnStart);
  c.Field("ApplyOnUpdate", &LayoutComponent::m_ApplyOnUpdate);
}

void LayoutComponent::OnCreate() {
  m_ShapeVersion = Engine::Device::GetShapeVersion();
  if (IsEnabled() && m_ApplyOnAwake) Apply();
}
void LayoutComponent::OnStart() {
  if (m_ApplyOnStart) Apply();
}
void LayoutComponent::OnFrame() {
  const int version = Engine::Device::GetShapeVersion();
  const bool isReshaped = std::exchange(m_ShapeVersion, version) != version;
  if (m_ApplyOnUpdate || (isReshaped && (m_ApplyOnAwake || m_ApplyOnStart))) Apply();
}

}  // namespace KippoLayout
