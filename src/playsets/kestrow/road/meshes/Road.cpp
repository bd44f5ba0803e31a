/*
 * Builds a band of constant width by adding a pair of vertices across the curve at each sample.
 * Without a curve on the object or above there are no meshes, and StripBuilder splits a long band.
 */
#include "playsets/kestrow/road/meshes/Road.h"

#include "playsets/kestrow/road/meshes/StripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {

void Road::Declare(ClassBuilder& c) { c.Field("Resolution", &Road::m_Resolution); }

std::vector<GeneratedMesh> Road::GenerateMeshes(int maxVerts) const {
  const TileCurve* curve = GetComponentInParents<TileCurve>();
  if (!curve) return {};
  StripBuilder strip(GetName(), maxVerts);
  for (auto points = curve->GetPointsEnumerator(m_Resolution); points.MoveNext();)
    strip.AddAcross(*curve, points, Size);
  return strip.Finish();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Road)
