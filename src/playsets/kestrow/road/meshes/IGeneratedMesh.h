#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"

namespace Kestrow::Terrain {

// Triangles without colours: the renderer's "Color" paints them.
struct GeneratedMesh {
  std::string Name;
  std::vector<Engine::Vector3> Vertices;
  std::vector<uint32_t> Triangles;
};

// A component whose meshes are procedural. GeneratedMeshBuilder is the usual base.
class IGeneratedMesh {
 public:
  virtual ~IGeneratedMesh() = default;
  // New ones, none with more vertices than that. Nothing shows them yet.
  virtual std::vector<GeneratedMesh> GenerateMeshes(int maxVerts) const = 0;
  // Shows new ones in place of the old.
  virtual void RegenerateMeshes(int maxVerts) = 0;
};

}  // namespace Kestrow::Terrain
