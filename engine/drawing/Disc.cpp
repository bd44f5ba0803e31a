#include "engine/drawing/Disc.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/PerWorld.h"

namespace Engine {
namespace {

PerWorld<Ref<Mesh>> s_Disc;

}  // namespace

Mesh& GetDisc() {
  if (!*s_Disc) {
    constexpr uint32_t corners = 28;
    std::vector<Vector3> positions;
    std::vector<uint32_t> indices;
    for (uint32_t i = 0; i < corners; ++i) {
      float angle = 2 * Pi * static_cast<float>(i) / corners;
      positions.push_back({std::cos(angle) / 2, std::sin(angle) / 2});
      if (i >= 2) indices.insert(indices.end(), {0, i - 1, i});
    }
    Mesh& disc = AssetStore::Get().Create<Mesh>("Disc");
    disc.Assign(positions, {}, {}, indices);
    s_Disc = &disc;
  }
  return **s_Disc;
}

}  // namespace Engine
