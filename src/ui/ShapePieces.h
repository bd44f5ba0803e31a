#pragma once

#include <array>

#include "engine/core/Math.h"

// The pieces of shapes, which a graphic fills and its outline goes round.
namespace KippoUI {

// A piece of the circle that fills a square, from that angle on.
struct Arc {
  Engine::Rect Square;
  int Offset;
};

// Two half discs with a rectangle between them.
struct CapsulePieces {
  explicit CapsulePieces(const Engine::Rect& rect) : IsUpright(rect.Height > rect.Width) {
    auto [x, y, w, h] = rect;
    if (IsUpright) {
      First = {{x, rect.Top() - w, w, w}, 0};
      Middle = {x, y + w / 2, w, h - w};
      Second = {{x, y, w, w}, 180};
    } else {
      First = {{x, y, h, h}, 90};
      Middle = {x + h / 2, y, w - h, h};
      Second = {{rect.Right() - h, y, h, h}, 270};
    }
  }

  bool IsUpright;
  Arc First, Second;
  Engine::Rect Middle;
};

// A rectangle with four quarter discs for corners.
struct RectanglePieces {
  RectanglePieces(const Engine::Rect& rect, float radius)
      : Radius(std::max(0.0f, std::min({radius, rect.Width / 2, rect.Height / 2}))) {
    auto [x, y, w, h] = rect;
    float d = 2 * Radius, right = rect.Right() - d, top = rect.Top() - d;
    Corners = {{{{x, y, d, d}, 180}, {{x, top, d, d}, 90}, {{right, top, d, d}, 0}, {{right, y, d, d}, 270}}};
    Wide = {x, y + Radius, w, h - d};
    Tall = {x + Radius, y, w - d, h};
  }

  // As much of it as there is room for.
  float Radius;
  std::array<Arc, 4> Corners;
  // The cross between the corners.
  Engine::Rect Wide, Tall;
};

}  // namespace KippoUI
