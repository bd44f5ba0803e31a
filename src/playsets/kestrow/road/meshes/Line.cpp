#include "playsets/kestrow/road/meshes/Line.h"

#include <limits>

#include "playsets/kestrow/road/meshes/StripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {

namespace {

// How far along the curve each of its points lies.
std::vector<float> MeasureWay(const TileCurve& curve, float resolution) {
  std::vector<float> way;
  Vector2 last = curve.PointAt(0);
  float length = 0;
  for (auto points = curve.GetPointsEnumerator(resolution); points.MoveNext();) {
    Vector2 point = points.GetCurrent();
    way.push_back(length += Vector2::Distance(std::exchange(last, point), point));
  }
  return way;
}

// The shortest period from the target up that fits a whole number of times. Too short a line is solid.
float GetSpacing(float length, float target) {
  return length < target ? std::numeric_limits<float>::infinity() : length / std::floor(length / target);
}

}  // namespace

void Line::Declare(ClassBuilder& c) { c.Field("Resolution", &Line::m_Resolution); }

std::vector<GeneratedMesh> Line::GenerateMeshes(int maxVerts) const {
  const TileCurve* curve = GetComponentInParents<TileCurve>();
  if (!curve) return {};
  std::vector<float> way = MeasureWay(*curve, m_Resolution);
  if (way.empty()) return {};
  float period = GetSpacing(way.back(), Spacing);
  StripBuilder strip(GetName(), maxVerts);
  bool wasOn = true;
  for (auto points = curve->GetPointsEnumerator(m_Resolution); points.MoveNext();) {
    bool isOn = std::fmod(way[static_cast<size_t>(points.GetIndex())], period) < period / 2;
    strip.AddAcross(*curve, points, Size, isOn && wasOn);
    wasOn = isOn;
  }
  return strip.Finish();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Line)
