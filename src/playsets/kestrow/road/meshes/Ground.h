#pragma once

#include "playsets/kestrow/road/meshes/GeneratedMeshBuilder.h"

namespace Kestrow::Terrain {

// Fills all below the curve, further down than a camera sees.
class Ground final : public GeneratedMeshBuilder {
 public:
  static void Declare(Engine::ClassBuilder& c);
  std::vector<GeneratedMesh> GenerateMeshes(int maxVerts) const override;

 private:
  // Samples for each unit.
  float m_Resolution = 3;
  // Of the curve's parameter.
  Engine::Vector2 m_Range{0, 1};
};

}  // namespace Kestrow::Terrain
