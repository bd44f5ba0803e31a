/*
 * Collects vertex pairs into a current mesh, and closes it when it is nearly full or when Finish
 * is called.
 */
#include "playsets/kestrow/road/meshes/StripBuilder.h"

#include "engine/core/Format.h"

using namespace Engine;

namespace Kestrow::Terrain {

void StripBuilder::Add(Vector2 upper, Vector2 lower, bool isJoined) {
  ++m_Index;
  m_Mesh.Vertices.insert(m_Mesh.Vertices.end(), {upper, lower});
  auto c = static_cast<uint32_t>(m_Mesh.Vertices.size());
  if (c < 4) return;
  // For c = 4 these are 0, 2, 3 and 3, 1, 0: the two halves of the quad.
  if (isJoined) m_Mesh.Triangles.insert(m_Mesh.Triangles.end(), {c - 4, c - 2, c - 1, c - 1, c - 3, c - 4});
  if (static_cast<int>(c) < m_MaxVerts - 2) return;
  EndMesh();
  // The last pair is repeated as the first of the next mesh. A limit of 512 closes at 510
  // vertices, so the pairs run 0 to 254, then 254 to 508.
  m_Mesh.Vertices = {upper, lower};
}

void StripBuilder::AddAcross(const TileCurve& curve, const TileCurvePointsEnumerator& points, float size,
                             bool isJoined) {
  Vector2 half = (points.IsAtAnEnd() ? Vector2(0, 1) : curve.NormalAt(points.GetParameter())) * size / 2;
  Vector2 point = points.GetCurrent();
  Add(point + half, point - half, isJoined);
}

void StripBuilder::EndMesh() {
  m_Mesh.Name = Format("{0}-{1:D4}-{2:D4}", m_Name, m_FirstIndex, m_Index);
  m_Meshes.push_back(std::exchange(m_Mesh, {}));
  m_FirstIndex = m_Index;
}

std::vector<GeneratedMesh> StripBuilder::Finish() {
  // A lone pair left after a split draws nothing and is dropped.
  if (!m_Mesh.Triangles.empty()) EndMesh();
  return std::move(m_Meshes);
}

}  // namespace Kestrow::Terrain
