/*
 * Shows one mesh and lets a caller change it without touching others that share it: m_Mesh is what
 * is drawn, and m_OwnMesh marks the copy that is this renderer's own.
 */
#include "engine/drawing/MeshRenderer.h"

#include "engine/assets/AssetStore.h"
#include "engine/drawing/Paint.h"
#include "engine/drawing/batch/Bending.h"
#include "engine/scene/Transform.h"

namespace Engine {

void MeshRenderer::Declare(ClassBuilder& c) {
  Renderer::Declare(c);
  c.Field("Mesh", &MeshRenderer::m_Mesh);
}

void MeshRenderer::SetMesh(AssetHandle<Mesh> mesh) {
  m_Mesh = mesh;
  m_OwnMesh.Reset();
}

Mesh& MeshRenderer::GetOwnMesh() {
  Mesh* shared = m_Mesh.Get();
  if (!m_OwnMesh.Is(shared)) {
    // Without a mesh to copy, the own one starts empty under the renderer's name.
    Mesh& own = AssetStore::Get().Create<Mesh>(shared ? shared->GetName() : GetName());
    if (shared) own.CopyFrom(*shared);
    m_Mesh = &own;
    m_OwnMesh.Reset(&own);
  }
  return *m_Mesh;
}

Bounds MeshRenderer::GetBounds() const {
  const Mesh* mesh = m_Mesh.Get();
  Bounds bounds = mesh ? mesh->GetBounds() : Bounds();
  // The bend works in the mesh's own space, so it has to come before the transform.
  if (mesh && IsBent()) bounds = Bending(*this, bounds).GetBounds();
  return bounds.Transformed(GetTransform().GetMatrix());
}

uint64_t MeshRenderer::GetShapeVersion() const {
  const Mesh* mesh = m_Mesh.Get();
  if (!mesh) return NoShape;
  // Bent bounds depend on this renderer too, so the mesh's version alone would not tell of every
  // change.
  return IsBent() ? EverChangingShape : mesh->GetVersion();
}

bool MeshRenderer::IsBent() const {
  const Material* material = GetMaterial();
  return material && material->GetBend() != BendKind::None;
}

}  // namespace Engine

ENGINE_CLASS(Engine::MeshRenderer)
