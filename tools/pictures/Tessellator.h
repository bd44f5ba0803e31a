#pragma once

#include <memory>

#include "tools/pictures/Geometry.h"
#include "tools/pictures/Picture.h"

namespace Pictures {

enum class FillRule { NonZero, EvenOdd };

// Fills outlines with triangles that neither overlap nor repeat a vertex.
class Tessellator {
 public:
  Tessellator();
  ~Tessellator();

  // Adds the inside of `outline`, placed by `toMesh`, on top of what `mesh` holds.
  // Throws `std::invalid_argument` when the outline cannot be filled.
  void Fill(const Outline& outline, const Transform& toMesh, FillRule rule, Color color, Mesh& mesh);

 private:
  struct Implementation;
  std::unique_ptr<Implementation> m_Implementation;
};

}  // namespace Pictures
