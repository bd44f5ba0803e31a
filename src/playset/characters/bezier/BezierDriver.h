#pragma once

#include "playset/characters/bezier/BezierDock.h"
#include "playset/characters/rigs/PartDriverBase.h"

namespace KippoPlayset::Rigs {

// Moves a tube to its control points in each step of the rig, and then the anchors that ride it.
class BezierDriver final : public PartDriverBase {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;

 private:
  Engine::Ref<BezierDock> m_BezierDock;
  Engine::Ref<Bezier::BezierRenderer> m_BezierRenderer;
};

}  // namespace KippoPlayset::Rigs
