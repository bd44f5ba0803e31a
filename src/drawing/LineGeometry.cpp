/*
 * Collects the triangles of many caps and segments in lists that share one vertex numbering, so
 * that a single mesh can show them all.
 */
#include "drawing/LineGeometry.h"

#include "engine/drawing/Mesh.h"

using namespace Engine;

namespace KippoDrawing {

void LineGeometry::Add(std::initializer_list<Vertex> vertices, std::initializer_list<uint32_t> triangles) {
  auto first = static_cast<uint32_t>(Vertices.size());
  for (const Vertex& vertex : vertices) {
    Vertices.push_back(vertex.Position);
    Colors.push_back(vertex.Color);
  }
  // The caller counts from 0: with 8 vertices stored before, its index 2 becomes 10.
  for (uint32_t index : triangles) Triangles.push_back(first + index);
}

void LineGeometry::Reset() {
  Colors.clear();
  Triangles.clear();
  Vertices.clear();
}

void LineGeometry::CopyToMesh(Mesh& mesh) const {
  mesh.Clear();
  mesh.SetPositions(Vertices);
  mesh.SetIndices(Triangles);
  mesh.SetColors({Colors.begin(), Colors.end()});
}

}  // namespace KippoDrawing
