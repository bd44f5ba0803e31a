/*
 * Puts the shapes that a picture shares between its pieces together for drawing. MergeLayers lists
 * the pieces of one frame, and Assemble bakes such a list into a single mesh.
 */
#include "tools/pictures/Picture.h"

#include <cmath>

namespace Pictures {

Mesh Picture::Assemble(const Pieces& pieces) const {
  Mesh whole;
  for (const Piece& piece : pieces) {
    const Mesh& shape = Shapes[piece.Shape];
    const auto [a, b, c, d, e, f] = piece.Placement;
    // Indices count from the first vertex of their own shape. After a shape with 4 vertices, index
    // 0 of the next becomes 4.
    const auto firstVertex = static_cast<std::uint32_t>(whole.Positions.size());
    for (Vec2 p : shape.Positions) whole.Positions.push_back({a * p.X + c * p.Y + e, b * p.X + d * p.Y + f});
    for (Color color : shape.Colors) {
      color.A = static_cast<std::uint8_t>(std::lround(color.A * piece.Opacity));
      whole.Colors.push_back(color);
    }
    for (std::uint32_t index : shape.Indices) whole.Indices.push_back(firstVertex + index);
  }
  return whole;
}

Pieces MergeLayers(const Picture& picture, std::size_t frame) {
  Pieces merged;
  // Layers keep their order; a frame that does not exist throws std::out_of_range.
  for (std::size_t mesh : picture.Frames.at(frame))
    merged.insert(merged.end(), picture.Meshes[mesh].begin(), picture.Meshes[mesh].end());
  return merged;
}

}  // namespace Pictures
