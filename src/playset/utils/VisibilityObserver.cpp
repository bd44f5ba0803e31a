/*
 * Reduces the visibility of many renderers to one answer, and switches a list of components by it.
 * A change in one renderer makes CompoundVisibilityObserver ask them all again, and its event goes
 * out only if the joint answer has flipped. DisableInvisibleBehaviours applies that answer once on
 * enabling, and then at each event.
 */
#include "playset/utils/VisibilityObserver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Utils::Renderer {

bool CompoundVisibilityObserver::IsVisible() const {
  for (const Engine::Renderer& renderer : m_Renderers)
    if (renderer.IsVisible()) return true;
  return false;
}

void CompoundVisibilityObserver::OnEnable() {
  // Read anew at each enabling, so that the next change is not compared with a state from before a
  // disable.
  m_WasVisible = IsVisible();
  for (Engine::Renderer& renderer : m_Renderers)
    Subscribe<&Engine::Renderer::VisibilityChanged, &CompoundVisibilityObserver::OnRendererVisibilityChange>(
        renderer);
}

void CompoundVisibilityObserver::OnRendererVisibilityChange() {
  // The new state is stored before the event is raised. With one renderer in view, a second that
  // enters or leaves keeps the answer true and raises nothing.
  if (bool isVisible = IsVisible(); std::exchange(m_WasVisible, isVisible) != isVisible)
    OnVisibilityChange.Raise(*this);
}

void DisableInvisibleBehaviours::Declare(ClassBuilder& c) {
  c.Field("IsDebugEnabled", &DisableInvisibleBehaviours::m_IsDebugEnabled);
  c.Field("Behaviours", &DisableInvisibleBehaviours::m_Behaviours);
}

void DisableInvisibleBehaviours::OnEnable() {
  // The event reports changes only, so the present state has to be applied here.
  UpdateBehaviours();
  Subscribe<&CompoundVisibilityObserver::OnVisibilityChange, &DisableInvisibleBehaviours::UpdateBehaviours>(
      m_Observer);
}

void DisableInvisibleBehaviours::SetBehavioursEnabled(bool value) {
  for (const Ref<Component>& behaviour : m_Behaviours) {
    if (!behaviour) continue;
    behaviour->SetEnabled(value);
    if (m_IsDebugEnabled) Log::Message(this, "{0} {1}", behaviour->GetName(), value);
  }
}

}  // namespace KippoPlayset::Utils::Renderer

ENGINE_CLASS(KippoPlayset::Utils::Renderer::VisibilityObserver)
ENGINE_CLASS(KippoPlayset::Utils::Renderer::CompoundVisibilityObserver)
ENGINE_CLASS(KippoPlayset::Utils::Renderer::DisableInvisibleBehaviours)
