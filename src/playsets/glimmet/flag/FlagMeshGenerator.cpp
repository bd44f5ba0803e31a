/*
 * Builds a strip of quads as a mesh and shows it through the MeshRenderer on its object, adding
 * one if need be. UpdateVertices works out the corners, and UpdateMesh then copies them to the
 * mesh, so they must run in this order.
 */
#include "playsets/glimmet/flag/FlagMeshGenerator.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/Fields.h"
#include "engine/drawing/MeshRenderer.h"

using namespace Engine;

namespace Glimmet::Spots::Flag {

void FlagMeshGenerator::Declare(ClassBuilder& c) {
  c.Field("Color", &FlagMeshGenerator::m_Color);
  c.Field("StartHeight", &FlagMeshGenerator::m_StartHeight);
  c.Field("EndHeight", &FlagMeshGenerator::m_EndHeight);
  c.Field("Width", &FlagMeshGenerator::m_Width);
  c.Field("SamplingRate", &FlagMeshGenerator::m_SamplingRate);
}

void FlagMeshGenerator::OnEnable() {
  // The mesh outlasts switching off; enabling again does not rebuild it.
  if (m_Mesh) return;
  m_Mesh = &AssetStore::Get().Create<Mesh>("FlagMesh");
  UpdateVertices();
  UpdateMesh();
  GetSceneObject().GetOrAddComponent<MeshRenderer>().SetMesh(m_Mesh);
}

void FlagMeshGenerator::UpdateVertices() {
  m_Vertices.clear();
  const float count = static_cast<float>(m_SamplingRate);
  for (float quad = 0; quad < count; ++quad) {
    // With width 8, four quads and heights from 2 to 1, the third quad runs from 4 to 6 and is 1.5
    // high.
    const float left = m_Width * quad / count, right = m_Width * (quad + 1) / count;
    const float half = Lerp(m_StartHeight, m_EndHeight, quad / count) / 2;
    m_Vertices.insert(m_Vertices.end(),
                      {{left, -half, 0}, {left, half, 0}, {right, half, 0}, {right, -half, 0}});
  }
}

void FlagMeshGenerator::UpdateMesh() {
  if (!m_Mesh) return;
  std::vector<uint32_t> indices;
  // Two triangles a quad, both clockwise, sharing the diagonal from v to v + 2.
  for (uint32_t v = 0; v < m_Vertices.size(); v += 4)
    indices.insert(indices.end(), {v, v + 1, v + 2, v + 3, v, v + 2});
  m_Mesh->Assign(m_Vertices, std::vector<Color32>(m_Vertices.size(), m_Color), {}, indices);
}

void FlagMeshGenerator::OnDestroy() { Destroy(m_Mesh.Get()); }

}  // namespace Glimmet::Spots::Flag

ENGINE_CLASS(Glimmet::Spots::Flag::FlagMeshGenerator)
