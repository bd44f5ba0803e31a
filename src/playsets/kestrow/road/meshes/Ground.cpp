/*
 * Builds the ground as one strip, with its upper edge on the curve and its lower edge far beneath.
 */
#include "playsets/kestrow/road/meshes/Ground.h"

#include "playsets/kestrow/road/meshes/StripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {

void Ground::Declare(ClassBuilder& c) {
  c.Field("Resolution", &Ground::m_Resolution);
  c.Field("Range", &Ground::m_Range);
}

std::vector<GeneratedMesh> Ground::GenerateMeshes(int maxVerts) const {
  constexpr float BelowEnds = 40, BelowCurve = 20;
  const TileCurve* curve = GetComponentInParents<TileCurve>();
  if (!curve) return {};
  float first = curve->PointAt(0).Y, last = curve->PointAt(1).Y;
  StripBuilder strip(GetName(), maxVerts);
  for (auto points = curve->GetPointsEnumerator(m_Resolution, m_Range); points.MoveNext();) {
    Vector2 top = points.GetCurrent();
    // The lower of two depths wins. With both ends at 0, a point at 5 reaches min(-40, -15) = -40,
    // and a dip to -30 reaches min(-40, -50) = -50.
    strip.Add(top,
              {top.X, std::min(Lerp(first, last, points.GetProgress()) - BelowEnds, top.Y - BelowCurve)});
  }
  return strip.Finish();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Ground)
