#pragma once

#include "touch/TouchArea.h"

namespace KippoTouch {

// A touch area for something in the background, such as the sun: a finger on what lies over it does not touch
// it. Particles hide nothing; where they should, they need a collider on an object layer in BlockerLayer.
class VisibleTouchArea final : public TouchArea {
 public:
  static void Declare(Engine::ClassBuilder& c);
  using TouchArea::HitTest;
  bool HitTest(Engine::Vector3 screenPoint) override;

 private:
  Engine::LayerMask m_BlockerLayer;
};

}  // namespace KippoTouch
