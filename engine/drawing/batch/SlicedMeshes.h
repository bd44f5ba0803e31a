#pragma once

#include <memory>
#include <unordered_map>

#include "engine/drawing/Mesh.h"

namespace Engine {

class Bending;

// A cache of meshes that were cut into slices. Only vertices can be moved, and a long shape has none along
// its sides; with this any picture bends.
class SlicedMeshes {
 public:
  // A mesh that looks the same and has vertices enough for the bending. It holds until the next call.
  const Mesh& Find(const Mesh& mesh, const Bending& bending);
  // Frees those whose original has gone.
  void ReleaseUnused();

 private:
  struct Entry {
    uint64_t Version = 0;
    int Count = 0;
    std::unique_ptr<Mesh> Sliced;
  };
  // Cut along x, and along y.
  std::unordered_map<Ref<const Mesh>, Entry> m_Entries[2];
};

}  // namespace Engine
