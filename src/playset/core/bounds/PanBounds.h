#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace KippoPlayset::Panning {

// How far the scene can be panned. A file gives the leftmost and the rightmost x of the view's centre. All
// that is asked here is about the pan moveable, which goes the opposite way. "Bleed" is the overshoot past an
// end.
class PanBounds final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The ends of the pan moveable's range.
  Engine::Vector2 GetMarginLeft() const { return {-m_MarginRight, 0}; }
  Engine::Vector2 GetMarginRight() const { return {-m_MarginLeft, 0}; }

  // From the end that the point has passed to the point; zero within the range.
  Engine::Vector2 GetBleed(Engine::Vector2 point) const;
  // The room that is left up to the bleed limit, and the part of the bleed that is beyond it.
  Engine::Vector2 GetBleedRemaining(Engine::Vector2 point) const;
  Engine::Vector2 GetOverbleed(Engine::Vector2 point) const;

 private:
  float m_MarginLeft = 0;
  float m_MarginRight = 0;
  float m_BleedLimit = 1;
};

}  // namespace KippoPlayset::Panning
