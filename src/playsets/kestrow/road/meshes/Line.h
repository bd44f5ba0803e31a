#pragma once

#include "playsets/kestrow/road/meshes/GeneratedMeshBuilder.h"

namespace Kestrow::Terrain {

// The dashed line along the curve. A whole number of dashes fits on it, so they run on from tile to tile.
class Line final : public GeneratedMeshBuilder {
 public:
  static constexpr float Size = 0.03125f, Spacing = 0.5f;

  static void Declare(Engine::ClassBuilder& c);
  std::vector<GeneratedMesh> GenerateMeshes(int maxVerts) const override;
  // From sample to sample, with so many for each unit. 0 without a curve.
  float GetLength(float resolution) const;
  // The shortest period from the target up that fits a whole number of times. Too short a line is solid.
  static float GetSpacing(float length, float target);

 private:
  // Samples for each unit.
  float m_Resolution = 20;
};

}  // namespace Kestrow::Terrain
