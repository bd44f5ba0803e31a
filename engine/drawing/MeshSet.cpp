#include "engine/drawing/MeshSet.h"

#include <cstring>

#include "engine/assets/AssetStore.h"

namespace Engine {

void MeshSet::AddMesh(std::vector<uint8_t>& data, std::span<const uint8_t> mesh) {
  uint32_t size = static_cast<uint32_t>(mesh.size());
  const uint8_t* bytes = reinterpret_cast<const uint8_t*>(&size);
  data.insert(data.end(), bytes, bytes + sizeof size);
  data.insert(data.end(), mesh.begin(), mesh.end());
}

bool MeshSet::ReadData(std::span<const uint8_t> data) {
  m_Meshes.clear();
  while (!data.empty()) {
    uint32_t size;
    if (data.size() < sizeof size) return false;
    std::memcpy(&size, data.data(), sizeof size);
    data = data.subspan(sizeof size);
    if (size > data.size()) return false;
    Mesh& mesh = AssetStore::Get().Create<Mesh>(GetName());
    m_Meshes.emplace_back(&mesh);
    if (!mesh.ReadData(data.first(size))) return false;
    data = data.subspan(size);
  }
  return true;
}

}  // namespace Engine

ENGINE_CLASS(Engine::MeshSet)
