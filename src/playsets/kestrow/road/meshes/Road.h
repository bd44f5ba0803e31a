#pragma once

#include "playsets/kestrow/road/meshes/GeneratedMeshBuilder.h"

namespace Kestrow::Terrain {

// The band of the road, with the curve as its middle.
class Road final : public GeneratedMeshBuilder {
 public:
  static constexpr float Size = 0.3125f;

  static void Declare(Engine::ClassBuilder& c);
  float GetResolution() const { return m_Resolution; }
  std::vector<GeneratedMesh> GenerateMeshes(int maxVerts) const override;

 private:
  // Samples for each unit.
  float m_Resolution = 10;
};

}  // namespace Kestrow::Terrain
