#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/drawing/Mesh.h"

namespace Engine {

// The meshes of a picture in one piece, each stored once however often it is shown. They are its parts.
class MeshSet final : public Asset {
 public:
  // Its data: for each mesh the size as 4 bytes and then the mesh, as MeshFormat.h describes it.
  static void AddMesh(std::vector<uint8_t>& data, std::span<const uint8_t> mesh);

  bool ReadData(std::span<const uint8_t> data) override;
  Asset* GetPart(size_t index) override { return index < m_Meshes.size() ? m_Meshes[index].Get() : nullptr; }

 private:
  std::vector<AssetHandle<Mesh>> m_Meshes;
};

}  // namespace Engine
