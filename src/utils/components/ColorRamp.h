#pragma once

#include <vector>

#include "engine/core/Gradient.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/textures/Texture.h"
#include "engine/scene/Lookup.h"

namespace KippoUtils {

// Base of the components that paint the shape on their object, which has materials/ramp.yaml, with one of a
// row of gradients. They are baked into a texture before the first frame; the progress blends from the first
// to the last, and costs nothing. For plain gradients of two colours, a material with IsGradient costs
// nothing to draw either.
class ColorRamp : public Engine::Component {
 public:
  static constexpr int GRADIENT_MAX_COLORS = 128;

  static void Declare(Engine::ClassBuilder& c);

  // From 0 to 1.
  float GetProgress() const { return m_Interval; }
  void SetProgress(float progress);
  // A column for each gradient. Without any it runs from black to white.
  void CreateColorRamp();
  // Null before the first frame, and without a renderer.
  Engine::Texture* GetColorRamp() const { return m_ColorRamp.Get(); }

  void OnStart() override { CreateColorRamp(); }
  void OnDestroy() override;

 private:
  float m_Interval = 0;
  // Each from the bottom of the shape to its top.
  std::vector<Engine::Gradient> m_GradientColors;
  Engine::OnSelf<Engine::Renderer> m_Renderer{this};
  Engine::AssetHandle<Engine::Texture> m_ColorRamp;
};

}  // namespace KippoUtils
