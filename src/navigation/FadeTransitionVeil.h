#pragma once

#include "engine/core/PerWorld.h"
#include "engine/drawing/MeshRenderer.h"

namespace KippoNavigation {

// The sheet that a FadeTransition draws over the screen. It fades from one opacity to another.
class FadeTransitionVeil final : public Engine::Component {
 public:
  // Seconds.
  float GetDuration() const { return m_Duration; }
  void SetDuration(float seconds) { m_Duration = seconds; }
  // The veil takes the first opacity as soon as it is set.
  float GetFrom() const { return m_From; }
  void SetFrom(float alpha);
  float GetTo() const { return m_To; }
  void SetTo(float alpha) { m_To = alpha; }
  float GetAlpha() { return GetRenderer().GetOwnMaterial().GetColor().A; }
  // Made on first use. Fading changes a copy of its material.
  Engine::MeshRenderer& GetRenderer();

  Engine::FrameTask Run();
  // From a to b while t goes from 0 to 1, gently at both ends.
  static float SinEaseInOut(float t, float a, float b);

 private:
  static Engine::Mesh& GetMesh();
  void SetAlpha(float alpha);

  // Two units wide and high. All veils share it.
  inline static Engine::PerWorld<Engine::AssetHandle<Engine::Mesh>> s_Mesh{nullptr};

  float m_Duration = 0, m_From = 0, m_To = 0;
  Engine::Ref<Engine::MeshRenderer> m_Renderer;
};

}  // namespace KippoNavigation
