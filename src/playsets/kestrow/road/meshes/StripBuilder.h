#pragma once

#include "playsets/kestrow/road/meshes/IGeneratedMesh.h"
#include "playsets/kestrow/road/tiles/TileCurve.h"

namespace Kestrow::Terrain {

// Makes a strip of quads from pairs of vertices. It is split into meshes that join without a gap, named by
// their first and last pair: "Road-0000-0048".
class StripBuilder {
 public:
  StripBuilder(std::string name, int maxVerts) : m_Name(std::move(name)), m_MaxVerts(std::max(maxVerts, 4)) {}

  // With a quad back to the pair before, unless it is told to leave a gap.
  void Add(Engine::Vector2 upper, Engine::Vector2 lower, bool isJoined = true);
  // A pair across the curve at the present point. Those at the ends are upright, so that tiles meet.
  void AddAcross(const TileCurve& curve, const TileCurvePointsEnumerator& points, float size,
                 bool isJoined = true);
  std::vector<GeneratedMesh> Finish();

 private:
  void EndMesh();

  std::string m_Name;
  int m_MaxVerts;
  int m_FirstIndex = 0, m_Index = -1;
  GeneratedMesh m_Mesh;
  std::vector<GeneratedMesh> m_Meshes;
};

}  // namespace Kestrow::Terrain
