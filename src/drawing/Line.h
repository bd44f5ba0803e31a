#pragma once

#include <vector>

#include "drawing/LineCap.h"
#include "drawing/LineOptions.h"
#include "drawing/LineSegment.h"
#include "drawing/LineVelocity.h"
#include "touch/Touch.h"

namespace KippoDrawing {

class DrawingSurface;

// The stroke of one finger. It runs in curves from the middle between two of the finger's places to the next
// middle, so it trails the finger by half a step until that is lifted. A curve is made of one straight piece
// for each scene unit of its length, and of 8 at most: the smaller the units, the rounder a quick stroke.
class Line {
 public:
  // The surface must have a camera. Beginning drops what was not rendered of the stroke before.
  void OnTouchBegan(DrawingSurface& surface, Engine::Color color, const KippoTouch::Touch& touch,
                    const LineOptions& options);
  // Both do nothing between two strokes.
  void OnTouchMoved(DrawingSurface& surface, Engine::Color color, const KippoTouch::Touch& touch,
                    const LineOptions& options);
  void OnTouchEnded(DrawingSurface& surface, Engine::Color color, const KippoTouch::Touch& touch,
                    const LineOptions& options);
  // Adds what is new since the last call, however much that is.
  void OnRender(LineGeometry& geometry, const LineOptions& options);

  // One that is no farther than 0.01 from the last is left out.
  void AddPoint(const LinePoint& point);
  // The curves through the points that wait to be rendered; none for fewer than three.
  const std::vector<LinePoint>& GenerateSmoothPoints();

  // How far the stroke is drawn.
  Engine::Vector2 GetLastRenderedPoint() const { return m_LastRenderedPoint; }
  void SetLastRenderedPoint(Engine::Vector2 point) { m_LastRenderedPoint = point; }

  // From a (t = 0) to c (t = 1), bent towards b.
  static Engine::Vector2 GetBezierPosition(Engine::Vector2 a, Engine::Vector2 b, Engine::Vector2 c, float t);
  static float GetBezierWeight(float a, float b, float c, float t);

 private:
  // Where the finger is now, as wide as its speed says.
  LinePoint MakePoint(Engine::Color color, const LineOptions& options) const;
  void DrawTo(const LinePoint& point, LineGeometry& geometry);
  void DrawCap(LineGeometry& geometry);

  LineCap m_Cap;
  LineSegment m_Segment;
  LineVelocity m_Velocity;
  // The finger's places: the last two that were rendered, and all since.
  std::vector<LinePoint> m_Points;
  std::vector<LinePoint> m_SmoothPoints;
  // Where the next piece starts.
  LinePoint m_Tip;
  Engine::Vector2 m_LastRenderedPoint;
  bool m_IsTouching = false;
  // The stroke's round start is still to be drawn.
  bool m_CapRequired = false;
  bool m_IsDirty = false;
};

}  // namespace KippoDrawing
