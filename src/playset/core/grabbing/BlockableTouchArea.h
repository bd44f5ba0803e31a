#pragma once

#include "touch/TouchArea.h"

namespace KippoPlayset::Core {

// A touch area that cannot be touched through the colliders of the object layers in BlockerLayer, such as a
// door. If its object has a depth Layer, only colliders on a layer of the same rank or a nearer one block it.
class BlockableTouchArea final : public KippoTouch::TouchArea {
 public:
  static void Declare(Engine::ClassBuilder& c);

  using TouchArea::HitTest;
  bool HitTest(Engine::Vector3 screenPoint) override;

 private:
  Engine::LayerMask m_BlockerLayer;
};

}  // namespace KippoPlayset::Core
