#pragma once

#include <array>
#include <span>

#include "engine/core/Math.h"

namespace Kestrow::PitStop::Wash {

// A Bezier curve in the plane. It is a value: the two kinds below only differ in how they are made.
class BezierCurve {
 public:
  // The control points; writing to them changes the curve.
  std::span<Engine::Vector2> GetPoints() { return {m_Points.data(), m_PointCount}; }
  std::span<const Engine::Vector2> GetPoints() const { return {m_Points.data(), m_PointCount}; }
  // t is clamped to 0..1.
  Engine::Vector2 PointAt(float t) const;
  // The length of the control polygon, which the curve never exceeds.
  float GetDistance() const;

 protected:
  BezierCurve(std::array<Engine::Vector2, 4> points, size_t count) : m_Points(points), m_PointCount(count) {}

 private:
  std::array<Engine::Vector2, 4> m_Points;
  size_t m_PointCount;
};

class QuadraticBezierCurve final : public BezierCurve {
 public:
  QuadraticBezierCurve() : QuadraticBezierCurve({0, 0}, {0.5f, 0.5f}, {1, 1}) {}
  QuadraticBezierCurve(Engine::Vector2 start, Engine::Vector2 handle, Engine::Vector2 end)
      : BezierCurve({start, handle, end}, 3) {}
};

class CubicBezierCurve final : public BezierCurve {
 public:
  CubicBezierCurve() : CubicBezierCurve({0, 0}, {0.25f, 0.25f}, {0.75f, 0.75f}, {1, 1}) {}
  CubicBezierCurve(Engine::Vector2 start, Engine::Vector2 startHandle, Engine::Vector2 endHandle,
                   Engine::Vector2 end)
      : BezierCurve({start, startHandle, endHandle, end}, 4) {}
};

}  // namespace Kestrow::PitStop::Wash
