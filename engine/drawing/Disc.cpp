/*
 * Builds a flat round mesh when it is first asked for and keeps it per world, so later calls
 * return the same one.
 */
#include "engine/drawing/Disc.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/PerWorld.h"

namespace Engine {
namespace {

PerWorld<Ref<Mesh>> s_Disc, s_Dot;

Mesh& FindOrMakeDisc(Ref<Mesh>& cached, uint32_t corners) {
  if (!cached) {
    std::vector<Vector3> positions;
    std::vector<uint32_t> indices;
    for (uint32_t i = 0; i < corners; ++i) {
      float angle = 2 * Pi * static_cast<float>(i) / static_cast<float>(corners);
      positions.push_back({std::cos(angle) / 2, std::sin(angle) / 2});
      // The triangles fan out from corner 0, so the first one needs i = 2 and is 0, 1, 2; 28
      // corners make 26 triangles.
      if (i >= 2) indices.insert(indices.end(), {0, i - 1, i});
    }
    Mesh& disc = AssetStore::Get().Create<Mesh>("Disc");
    disc.Assign(positions, {}, {}, indices);
    cached = &disc;
  }
  return *cached;
}

}  // namespace

Mesh& GetDisc() { return FindOrMakeDisc(*s_Disc, 28); }
Mesh& GetDot() { return FindOrMakeDisc(*s_Dot, 12); }

}  // namespace Engine
