#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/drawing/Mesh.h"

namespace Engine {

// The meshes of a picture in one piece. They are its parts, and are put together from shapes, each of which
// is stored once however often and wherever it is shown.
class MeshSet final : public Asset {
 public:
  // A piece of a mesh, as it is stored; see Mesh::Piece.
  struct StoredPiece {
    uint32_t Shape;
    std::array<float, 6> Placement;
    float Opacity;
  };
  // Its data: the number of shapes, then the shapes as MeshFormat.h describes them, then the pieces of each
  // mesh. Each of these comes after its size in bytes.
  static std::vector<uint8_t> Write(std::span<const std::vector<uint8_t>> shapes,
                                    std::span<const std::vector<StoredPiece>> meshes);

  bool ReadData(std::span<const uint8_t> data) override;
  Asset* GetPart(size_t index) override { return index < m_Meshes.size() ? m_Meshes[index].Get() : nullptr; }

 private:
  std::vector<AssetHandle<Mesh>> m_Meshes;
};

}  // namespace Engine
