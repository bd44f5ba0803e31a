/*
 * Draws a flat sheet and changes its opacity over time. Run steps through the frames by real time,
 * eases between the two opacities and writes the result into the renderer's own material.
 */
#include "navigation/FadeTransitionVeil.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/frame/Clock.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace KippoNavigation {
namespace {

// A frame that took long, as when a scene is loaded, must not swallow a visible part of the fade.
constexpr float MaxFrameStep = 0.1f;

}  // namespace

Mesh& FadeTransitionVeil::GetMesh() {
  if (!*s_Mesh) {
    Mesh& mesh = AssetStore::Get().Create<Mesh>("Veil");
    mesh.SetPositions({{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}});
    // Two triangles that share the diagonal from corner 0 to corner 2.
    mesh.SetIndices({0, 1, 2, 0, 2, 3});
    s_Mesh = &mesh;
  }
  return **s_Mesh;
}

MeshRenderer& FadeTransitionVeil::GetRenderer() {
  if (!m_Renderer) {
    m_Renderer = &GetSceneObject().AddComponent<MeshRenderer>();
    m_Renderer->SetMesh(&GetMesh());
  }
  return *m_Renderer;
}

void FadeTransitionVeil::SetFrom(float alpha) {
  m_From = alpha;
  SetAlpha(alpha);
}

void FadeTransitionVeil::SetAlpha(float alpha) {
  Material& material = GetRenderer().GetOwnMaterial();
  // Only the opacity changes; the material's colour is kept.
  Color color = material.GetColor();
  color.A = alpha;
  material.SetColor(color);
}

FrameTask FadeTransitionVeil::Run() {
  SetAlpha(m_From);
  float elapsed = 0;
  do {
    // A frame of 0.5 seconds counts as 0.1.
    elapsed += std::min(Time::GetRealFrameStep(), MaxFrameStep);
    // A duration of 0 goes straight to the final opacity.
    SetAlpha(SinEaseInOut(m_Duration > 0 ? elapsed / m_Duration : 1, m_From, m_To));
    co_await NextFrame();
  } while (elapsed < m_Duration);
}

float FadeTransitionVeil::SinEaseInOut(float t, float a, float b) {
  // Clamping catches the overshoot of the last step, such as 1.05.
  return KippoEasing::Sine::EaseInOut(a, b, Clamp01(t));
}

}  // namespace KippoNavigation

ENGINE_CLASS(KippoNavigation::FadeTransitionVeil)
