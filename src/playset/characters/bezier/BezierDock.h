#pragma once

#include "engine/core/Event.h"
#include "playset/characters/bezier/BezierRenderer.h"

namespace KippoPlayset::Rigs {

// Lets BezierAnchors ride a curve, whose space it takes for its own. It is no IDock.
class BezierDock final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<BezierDock&> OnDidUpdate;
  void UpdateDock() { OnDidUpdate.Raise(*this); }

  // May be null.
  Bezier::BezierRenderer* GetBezierRenderer() const { return m_BezierRenderer.Get(); }

 private:
  Engine::Ref<Bezier::BezierRenderer> m_BezierRenderer;
};

}  // namespace KippoPlayset::Rigs
