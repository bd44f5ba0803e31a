#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/Mesh.h"

namespace KippoPlayset::Utils::Mesh {

// Mesh builder: the vertices and triangles of a mesh, to be changed one by one before a mesh is made of them.
// Colours and texture coordinates are optional; if there are any, every vertex has one.
struct MeshData {
  MeshData() = default;
  // Empty, with room for that many vertices and with the same channels as the source.
  MeshData(size_t capacity, const MeshData& source);
  // A channel that does not fit the vertices is left out.
  explicit MeshData(const Engine::Mesh& mesh);

  // Belongs to nobody until an AssetHandle holds it.
  Engine::Mesh& CreateMesh(std::string name) const;

  std::vector<Engine::Vector3> Vertices;
  // Three for each triangle.
  std::vector<uint32_t> Triangles;
  std::optional<std::vector<Engine::Color32>> Colors;
  std::optional<std::vector<Engine::Vector2>> UV0;
};

}  // namespace KippoPlayset::Utils::Mesh
