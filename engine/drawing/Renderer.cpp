/*
 * The part that all renderers share: it tells the drawing system when they come and go, passes
 * their mesh to a batch, and looks after their material slots. m_Materials holds what is drawn
 * with, and m_OwnMaterials marks, slot by slot, the copies made for this renderer.
 */
#include "engine/drawing/Renderer.h"

#include "engine/assets/AssetStore.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Paint.h"
#include "engine/drawing/batch/MeshBatch.h"
#include "engine/scene/Transform.h"

namespace Engine {

void Renderer::Declare(ClassBuilder& c) {
  c.Field("Materials", &Renderer::m_Materials);
  c.Field("Overrides", &Renderer::m_Overrides);
  c.Field("SortingLayer", &Renderer::m_SortingLayer);
  c.Field("SortingOrder", &Renderer::m_SortingOrder);
  c.Field("Mask", &Renderer::m_Mask);
}

void Renderer::OnPresenceChanged(bool isPresent) { DrawingSystem::Get().SetPresent(*this, isPresent); }

bool Renderer::IsVisible() const { return DrawingSystem::Get().WasSeen(*this); }

void Renderer::AddTo(MeshBatch& batch) const {
  // The renderer turns into a Paint here, which takes along its material, overrides, mask and
  // opacity.
  if (const Mesh* mesh = GetDrawnMesh()) batch.Add(*mesh, GetTransform().GetMatrix(), *this);
}

uint64_t Renderer::GetShapeVersion() const {
  const Mesh* mesh = GetDrawnMesh();
  return mesh ? mesh->GetVersion() : NoShape;
}

bool Renderer::HasProperty(std::string_view name) const {
  const Material* material = GetMaterial();
  return material ? material->HasProperty(name) : name == "Color" || name == "_Color";
}

Material* Renderer::GetMaterial(size_t index) const {
  return index < m_Materials.size() ? m_Materials[index].Get() : nullptr;
}

void Renderer::SetMaterial(AssetHandle<Material> material, size_t index) {
  // Slots that are skipped stay null.
  if (index >= m_Materials.size()) m_Materials.resize(index + 1);
  m_Materials[index] = material;
  if (index < m_OwnMaterials.size()) m_OwnMaterials[index].Reset();
}

Material& Renderer::GetOwnMaterial(size_t index) {
  if (index >= m_OwnMaterials.size()) m_OwnMaterials.resize(index + 1);
  Material* material = GetMaterial(index);
  // True again after SetMaterial has put another material in the slot, so the next call makes a
  // new copy.
  if (!m_OwnMaterials[index].Is(material)) {
    material = material ? &material->MakeCopy() : &AssetStore::Get().Create<Material>();
    // Must come before the Reset below: SetMaterial clears the own slot, and would let go of the
    // new copy.
    SetMaterial(material, index);
    m_OwnMaterials[index].Reset(material);
  }
  return *material;
}

}  // namespace Engine
