#include "tools/pictures/Picture.h"

namespace Pictures {

Mesh MergeLayers(const Picture& picture, std::size_t frame) {
  Mesh merged;
  for (std::size_t meshIndex : picture.Frames.at(frame)) {
    const Mesh& mesh = picture.Meshes[meshIndex];
    const auto firstVertex = static_cast<std::uint32_t>(merged.Positions.size());
    merged.Positions.insert(merged.Positions.end(), mesh.Positions.begin(), mesh.Positions.end());
    merged.Colors.insert(merged.Colors.end(), mesh.Colors.begin(), mesh.Colors.end());
    for (std::uint32_t index : mesh.Indices) merged.Indices.push_back(firstVertex + index);
  }
  return merged;
}

}  // namespace Pictures
