/*
 * Computes points, normals and bounds of a curve from two anchors and a height profile. PointAt
 * starts from BaselineAt and corrects its rise to that of the master, if there is one; normals and
 * bounds are sampled from such points.
 */
#include "playsets/kestrow/road/tiles/TileCurve.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow::Terrain {

void TileCurve::Declare(ClassBuilder& c) {
  c.Field("AnchorA", &TileCurve::m_AnchorA);
  c.Field("AnchorB", &TileCurve::m_AnchorB);
  c.Field("Curve", &TileCurve::m_Curve);
  c.Field("MasterTileCurve", &TileCurve::m_MasterTileCurve);
}

Vector2 TileCurve::BaselineAt(float t) const {
  const std::vector<CurveKey>& keys = m_Curve.GetKeys();
  // The keys need not run from 0 to 1: with times from 2 to 6, a t of 0.25 reads the profile at 3.
  // Without keys the height stays at anchor A's.
  float share = keys.empty() ? 0 : m_Curve.Evaluate(Lerp(keys.front().Time, keys.back().Time, t));
  // The height is not clamped, so a profile may overshoot either anchor.
  return {Lerp(m_AnchorA.X, m_AnchorB.X, t), LerpUnclamped(m_AnchorA.Y, m_AnchorB.Y, share)};
}

Vector2 TileCurve::PointAt(float t) const {
  Vector2 point = BaselineAt(t);
  // If the master goes from 2 to 6 and this baseline rises by 1, the middle is lifted by 4 - 0.5 =
  // 3.5. A curve that names itself counts as having no master, or it would recurse without end.
  if (const TileCurve* master = m_MasterTileCurve.Get(); master && master != this)
    point.Y += Lerp(master->PointAt(0).Y, master->PointAt(1).Y, t) - (BaselineAt(1).Y - BaselineAt(0).Y) * t;
  return point;
}

Vector2 TileCurve::NormalOf(Vector2 (TileCurve::*pointAt)(float) const, float t) const {
  constexpr float Step = 0.01f;
  // At the ends the clamp leaves a step to one side only, which still gives a direction.
  Vector2 along = ((this->*pointAt)(Clamp01(t + Step)) - (this->*pointAt)(Clamp01(t - Step))).Normalized();
  return {-along.Y, along.X};
}

Bounds TileCurve::CalculateBounds(float resolution) const {
  const Transform& transform = GetTransform();
  Vector3 origin = transform.GetPosition();
  Bounds box{origin, {}};
  for (auto points = GetPointsEnumerator(resolution); points.MoveNext();) {
    Vector3 point(transform.PointToScene(points.GetCurrent()).XY(), origin.Z);
    // The box moves to the first point before it grows; otherwise it would also enclose the
    // object's origin.
    if (points.GetIndex() == 0) box.Center = point;
    box.Encapsulate(point);
  }
  return box;
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::TileCurve)
