/*
 * Replaces the smooth strip with a separate bar between neighbouring samples and a fan of
 * triangles around each sample. AddVertices runs at every update but AddTriangles only at a
 * rebuild, so both must walk the samples in the same order: bar first, then disc.
 */
#include "playset/characters/bezier/KnobAndTubeBezierRenderer.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Bezier {

void KnobAndTubeBezierRenderer::Declare(ClassBuilder& c) {
  BezierRenderer::Declare(c);
  c.Field("KnobVertCount", &KnobAndTubeBezierRenderer::m_KnobVertCount);
}

void KnobAndTubeBezierRenderer::AddVertices(std::vector<Vector3>& vertices) const {
  // Kept outside the loop because the last sample has no bar of its own and takes the direction of
  // the one before.
  Vector3 normal(0, 1);
  for (size_t i = 0; i < GetBuiltSampleCount(); ++i) {
    Vector3 point = GetSamplePoint(i);
    float halfWidth = GetHalfWidth(i);
    if (i + 1 < GetBuiltSampleCount()) {
      Vector3 next = GetSamplePoint(i + 1);
      normal = GetNormal(next - point);
      Vector3 side = normal * halfWidth, nextSide = normal * GetHalfWidth(i + 1);
      vertices.insert(vertices.end(), {point + side, point - side, next + nextSide, next - nextSide});
    }
    vertices.push_back(point);
    // Starting at the normal puts the first rim corner exactly on the bar's edge.
    float start = std::atan2(normal.Y, normal.X);
    for (uint32_t k = 0; k < m_KnobVertCount; ++k) {
      float angle = start + 2 * Pi * float(k) / float(m_KnobVertCount);
      vertices.push_back(point + Vector3(std::cos(angle), std::sin(angle)) * halfWidth);
    }
  }
}

void KnobAndTubeBezierRenderer::AddTriangles(std::vector<uint32_t>& indices) const {
  uint32_t first = 0;
  for (size_t i = 0; i < GetBuiltSampleCount(); ++i) {
    if (i + 1 < GetBuiltSampleCount()) {
      AddQuad(indices, first);
      first += 4;
    }
    // The modulo closes the fan: with 12 corners, the last triangle joins corner 12 to corner 1.
    for (uint32_t k = 1; k <= m_KnobVertCount; ++k)
      indices.insert(indices.end(), {first + k, first, first + k % m_KnobVertCount + 1});
    // Skips the centre and the rim. With 12 corners a sample takes 17 vertices, the last one 13.
    first += m_KnobVertCount + 1;
  }
}

}  // namespace KippoPlayset::Bezier

ENGINE_CLASS(KippoPlayset::Bezier::KnobAndTubeBezierRenderer)
