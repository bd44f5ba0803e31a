/*
 * Copies a mesh into vectors that can be edited, and builds a new mesh from them.
 */
#include "playset/utils/MeshData.h"

#include "engine/assets/AssetStore.h"

namespace KippoPlayset::Utils::Mesh {

MeshData::MeshData(size_t capacity, const MeshData& source) {
  Vertices.reserve(capacity);
  Triangles.reserve(3 * capacity);
  // The channel exists from now on but is empty, so whoever adds a vertex has to add its colour
  // too.
  if (source.Colors) Colors.emplace().reserve(capacity);
  if (source.UV0) UV0.emplace().reserve(capacity);
}

MeshData::MeshData(const Engine::Mesh& mesh) : Vertices(mesh.GetPositions()), Triangles(mesh.GetIndices()) {
  // Four vertices without colours leave the channel out; a mesh without vertices gets an empty
  // one.
  if (mesh.GetColors().size() == Vertices.size()) Colors = mesh.GetColors();
  if (mesh.GetTextureCoordinates().size() == Vertices.size()) UV0 = mesh.GetTextureCoordinates();
}

Engine::Mesh& MeshData::CreateMesh(std::string name) const {
  Engine::Mesh& mesh = Engine::AssetStore::Get().Create<Engine::Mesh>(std::move(name));
  mesh.SetPositions(Vertices);
  mesh.SetIndices(Triangles);
  if (Colors) mesh.SetColors(*Colors);
  if (UV0) mesh.SetTextureCoordinates(*UV0);
  return mesh;
}

}  // namespace KippoPlayset::Utils::Mesh
