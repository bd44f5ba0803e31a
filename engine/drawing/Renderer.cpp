#include "engine/drawing/Renderer.h"

#include "engine/assets/AssetStore.h"
#include "engine/drawing/DrawingSystem.h"

namespace Engine {

void Renderer::Declare(ClassBuilder& c) {
  c.Field("Materials", &Renderer::m_Materials);
  c.Field("Overrides", &Renderer::m_Overrides);
}

void Renderer::OnPresenceChanged(bool isPresent) { DrawingSystem::Get().SetPresent(*this, isPresent); }

bool Renderer::IsVisible() const { return DrawingSystem::Get().WasSeen(*this); }

Material* Renderer::GetMaterial(size_t index) const {
  return index < m_Materials.size() ? m_Materials[index].Get() : nullptr;
}

void Renderer::SetMaterial(AssetHandle<Material> material, size_t index) {
  if (index >= m_Materials.size()) m_Materials.resize(index + 1);
  m_Materials[index] = material;
  if (index < m_OwnMaterials.size()) m_OwnMaterials[index].Reset();
}

Material& Renderer::GetOwnMaterial(size_t index) {
  if (index >= m_OwnMaterials.size()) m_OwnMaterials.resize(index + 1);
  Material* material = GetMaterial(index);
  if (!m_OwnMaterials[index].Is(material)) {
    material = material ? &material->MakeCopy() : &AssetStore::Get().Create<Material>();
    SetMaterial(material, index);
    m_OwnMaterials[index].Reset(material);
  }
  return *material;
}

}  // namespace Engine
