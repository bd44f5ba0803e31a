#include "tools/pictures/Picture.h"

namespace Pictures {

Mesh MergeLayers(const Picture& picture, std::size_t frame) {
  Mesh merged;
  for (std::size_t meshIndex : picture.frames.at(frame)) {
    const Mesh& mesh = picture.meshes[meshIndex];
    const auto firstVertex = static_cast<std::uint32_t>(merged.positions.size());
    merged.positions.insert(merged.positions.end(), mesh.positions.begin(), mesh.positions.end());
    merged.colors.insert(merged.colors.end(), mesh.colors.begin(), mesh.colors.end());
    for (std::uint32_t index : mesh.indices) merged.indices.push_back(firstVertex + index);
  }
  return merged;
}

}  // namespace Pictures
