#pragma once

#include "playsets/kestrow/road/meshes/GeneratedMeshBuilder.h"

namespace Kestrow::Terrain {

// The dashed line along the curve. A whole number of dashes fits on it, so they run on from tile to tile.
class Line final : public GeneratedMeshBuilder {
 public:
  static constexpr float Size = 0.03125f, Spacing = 0.5f;

  static void Declare(Engine::ClassBuilder& c);
  std::vector<GeneratedMesh> GenerateMeshes(int maxVerts) const override;

 private:
  // Samples for each unit.
  float m_Resolution = 20;
};

}  // namespace Kestrow::Terrain
