#pragma once

#include "playset/characters/bezier/BezierRenderer.h"

namespace KippoPlayset::Bezier {

// Draws its curve as straight bars with a disc at each sample, so that ends and sharp turns are round. It has
// one colour: that of its start.
class KnobAndTubeBezierRenderer final : public BezierRenderer {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  void AddVertices(std::vector<Engine::Vector3>& vertices) const override;
  void AddTriangles(std::vector<uint32_t>& indices) const override;
  float GetColourProgress(size_t) const override { return 0; }

  // Corners of each disc.
  uint32_t m_KnobVertCount = 12;
};

}  // namespace KippoPlayset::Bezier
