#pragma once

#include <vector>

#include "engine/core/Gradient.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/textures/Texture.h"
#include "engine/scene/Lookup.h"

namespace Branding::Fennow {

// A sky that changes. It makes a colour ramp, a texture with one column for each gradient, for the renderer
// on its object, which has materials/ramp.yaml. A gradient runs from the bottom to the top, and the progress
// leads from the first to the last.
class Gradient final : public Engine::Component {
 public:
  static constexpr int GRADIENT_MAX_COLORS = 128;

  static void Declare(Engine::ClassBuilder& c);

  float GetProgress() const { return m_Interval; }
  void SetProgress(float progress);
  // Null before the first frame, and without a renderer.
  Engine::Texture* GetColorRamp() const { return m_ColorRamp.Get(); }

  void OnStart() override;
  void OnDestroy() override { Engine::Destroy(m_ColorRamp.Get()); }

 private:
  void CreateColorRamp();
  void UpdateProgress();

  float m_Interval = 0;
  // From black to white when there is none.
  std::vector<Engine::Gradient> m_GradientColors;
  Engine::AssetHandle<Engine::Texture> m_ColorRamp;
  Engine::OnSelf<Engine::Renderer> m_Renderer{this};
};

}  // namespace Branding::Fennow
