#pragma once

#include "engine/core/Curve.h"
#include "engine/scene/Component.h"
#include "playsets/kestrow/road/tiles/TileCurvePointsEnumerator.h"

namespace Kestrow::Terrain {

// The line of a road or of a row of hills, in the space of its object, which is neither turned nor scaled.
// Its parameter t runs from 0 at anchor A to 1 at anchor B, evenly in x. The profile, stretched from its
// first key to its last, says how much of the anchors' difference in height is reached.
//
// With a master it keeps its own shape, but rises from end to end as the master does, and A's height counts
// from the master's. So the hills of neighbouring tiles meet, wherever the road goes.
class TileCurve final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Vector2 GetAnchorA() const { return m_AnchorA; }
  Engine::Vector2 GetAnchorB() const { return m_AnchorB; }
  // Between the anchors: in a straight line, and along x.
  float GetDistance() const { return Engine::Vector2::Distance(m_AnchorA, m_AnchorB); }
  float GetWidth() const { return std::abs(m_AnchorB.X - m_AnchorA.X); }

  // Without regard to the master.
  Engine::Vector2 BaselineAt(float t) const;
  Engine::Vector2 PointAt(float t) const;
  // Upwards, for a curve that runs to the right.
  Engine::Vector2 NormalAt(float t) const { return NormalOf(&TileCurve::PointAt, t); }
  Engine::Vector2 BaselineNormalAt(float t) const { return NormalOf(&TileCurve::BaselineAt, t); }

  // The resolution is in points for each unit of the distance.
  TileCurvePointsEnumerator GetPointsEnumerator(float resolution, Engine::Vector2 range = {0, 1}) const {
    return {*this, resolution, range};
  }
  // In the scene.
  Engine::Bounds CalculateBounds(float resolution) const;

 private:
  Engine::Vector2 NormalOf(Engine::Vector2 (TileCurve::*pointAt)(float) const, float t) const;

  Engine::Vector2 m_AnchorA{-25, 0}, m_AnchorB{25, 1};
  Engine::Curve m_Curve = Engine::Curve::EaseInOut(0, 0, 1, 1);
  Engine::Ref<TileCurve> m_MasterTileCurve;
};

}  // namespace Kestrow::Terrain
