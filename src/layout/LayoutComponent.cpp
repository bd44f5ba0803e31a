#include "layout/LayoutComponent.h"

#include "engine/core/Fields.h"

namespace KippoLayout {

void LayoutComponent::Declare(Engine::ClassBuilder& c) {
  c.Field("ApplyOnAwake", &LayoutComponent::m_ApplyOnAwake);
  c.Field("ApplyOnStart", &LayoutComponent::m_ApplyOnStart);
  c.Field("ApplyOnUpdate", &LayoutComponent::m_ApplyOnUpdate);
}

void LayoutComponent::OnCreate() {
  if (IsEnabled() && m_ApplyOnAwake) Apply();
}
void LayoutComponent::OnStart() {
  if (m_ApplyOnStart) Apply();
}
void LayoutComponent::OnFrame() {
  if (m_ApplyOnUpdate) Apply();
}

}  // namespace KippoLayout
