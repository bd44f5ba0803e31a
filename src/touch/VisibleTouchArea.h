#pragma once

#include "touch/TouchArea.h"

namespace KippoTouch {

// A touch area for something in the background, such as the sun: a finger on what lies over it does not touch
// it.
class VisibleTouchArea final : public TouchArea {
 public:
  using TouchArea::HitTest;
  bool HitTest(Engine::Vector3 screenPoint) override;
};

}  // namespace KippoTouch
