#include "drawing/LineGeometry.h"

#include "engine/drawing/Mesh.h"

using namespace Engine;

namespace KippoDrawing {

void LineGeometry::Add(std::initializer_list<Corner> corners, std::initializer_list<uint32_t> triangles) {
  auto first = static_cast<uint32_t>(Vertices.size());
  for (const Corner& corner : corners) {
    Vertices.push_back(corner.Position);
    Colors.push_back(corner.Color);
  }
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
