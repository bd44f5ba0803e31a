#pragma once

#include <vector>

#include "engine/drawing/Renderer.h"
#include "engine/scene/Lookup.h"

namespace KippoPlayset::Utils::Renderer {

// Tells when the renderer of its object comes into view, and when it leaves it.
class VisibilityObserver final : public Engine::Component {
 public:
  Engine::Event<VisibilityObserver&> OnVisibilityChange;
  bool IsVisible() const { return m_Renderer->IsVisible(); }
  void OnCreate() override { m_Renderer->VisibilityChanged.Add<&VisibilityObserver::Tell>(*this); }

 private:
  void Tell() { OnVisibilityChange.Raise(*this); }

  Engine::OnSelf<Engine::Renderer> m_Renderer{this};
};

// Tells when the first of the renderers on its object and below comes into view, and when the last leaves it.
class CompoundVisibilityObserver final : public Engine::Component {
 public:
  Engine::Event<CompoundVisibilityObserver&> OnVisibilityChange;
  bool IsVisible() const;
  void OnEnable() override;

 private:
  void OnRendererVisibilityChange();

  Engine::AllInChildren<Engine::Renderer> m_Renderers{this};
  bool m_WasVisible = false;
};

// Culling for components: those that the scene names are on only while the CompoundVisibilityObserver of its
// object sees something. Disabling this one leaves them as they are.
class DisableInvisibleBehaviours final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  // Until the next change of visibility.
  void SetBehavioursEnabled(bool value);

 private:
  void UpdateBehaviours() { SetBehavioursEnabled(m_Observer->IsVisible()); }

  bool m_IsDebugEnabled = false;
  std::vector<Engine::Ref<Engine::Component>> m_Behaviours;
  Engine::OnSelf<CompoundVisibilityObserver> m_Observer{this};
};

}  // namespace KippoPlayset::Utils::Renderer
