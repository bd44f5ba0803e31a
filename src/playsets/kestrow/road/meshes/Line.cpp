/*
 * Builds a dashed strip along the curve. The curve is walked twice at the same resolution:
 * GetLength measures it, GetSpacing fits the period to that length, and GenerateMeshes then walks
 * it again and leaves out the quads that fall in gaps.
 */
#include "playsets/kestrow/road/meshes/Line.h"

#include <limits>

#include "playsets/kestrow/road/meshes/StripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {

void Line::Declare(ClassBuilder& c) { c.Field("Resolution", &Line::m_Resolution); }

float Line::GetLength(float resolution) const {
  const TileCurve* curve = GetComponentInParents<TileCurve>();
  if (!curve) return 0;
  Vector2 last = curve->PointAt(0);
  float length = 0;
  for (auto points = curve->GetPointsEnumerator(resolution); points.MoveNext();) {
    Vector2 point = points.GetCurrent();
    length += Vector2::Distance(std::exchange(last, point), point);
  }
  return length;
}

// A length of 2.3 with a target of 0.5 holds 4 periods of 0.575. The infinite period of a short
// line keeps every sample in its first half, hence solid.
float Line::GetSpacing(float length, float target) {
  return length < target ? std::numeric_limits<float>::infinity() : length / std::floor(length / target);
}

std::vector<GeneratedMesh> Line::GenerateMeshes(int maxVerts) const {
  const TileCurve* curve = GetComponentInParents<TileCurve>();
  if (!curve) return {};
  float period = GetSpacing(GetLength(m_Resolution), Spacing);
  StripBuilder strip(GetName(), maxVerts);
  Vector2 last = curve->PointAt(0);
  float way = 0;
  bool wasOn = true;
  for (auto points = curve->GetPointsEnumerator(m_Resolution); points.MoveNext();) {
    Vector2 point = points.GetCurrent();
    way += Vector2::Distance(std::exchange(last, point), point);
    bool isOn = std::fmod(way, period) < period / 2;
    // A quad needs both of its ends within a dash.
    strip.AddAcross(*curve, points, Size, isOn && wasOn);
    wasOn = isOn;
  }
  return strip.Finish();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Line)
