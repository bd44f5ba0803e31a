#pragma once

#include <vector>

#include "engine/drawing/Renderer.h"
#include "engine/scene/Lookup.h"

namespace KippoUtils {

// Base of the components that give the renderers on their object and below, which have
// materials/gradient.yaml, a top and a bottom colour. The progress leads through the pairs, from the first to
// the last.
class TwoColorGradient : public Engine::Component {
 public:
  struct Pair {
    static void Declare(Engine::ClassBuilder& c);
    Engine::Color TopColor, BottomColor;
  };

  static void Declare(Engine::ClassBuilder& c);

  void SetProgress(float progress) { m_Interval = Engine::Clamp01(progress); }

  void OnEnable() override { OnFrame(); }
  void OnFrame() override;

 private:
  Pair GetColors() const;

  Engine::AllInChildren<Engine::Renderer, Engine::WithInactive> m_Renderers{this};
  float m_Interval = 0.5f;
  std::vector<Pair> m_Pairs;
};

}  // namespace KippoUtils
