#pragma once

#include "engine/drawing/Material.h"
#include "photo/PhotoPreset.h"

namespace KippoPhoto {

// Sends the whole photo through a material, whose shader reads it as a texture: a tint, a filter.
class MaterialPreset final : public PhotoPreset {
 public:
  using PhotoPreset::PhotoPreset;

  // Without one, an error is logged and the photo stays as it is.
  Engine::Material* GetMaterial() const { return m_Material.Get(); }
  void SetMaterial(Engine::AssetHandle<Engine::Material> material) { m_Material = material; }

  void OnPostRender(Engine::RenderTexture& renderTexture, Engine::Transform& camera) override;

 private:
  Engine::AssetHandle<Engine::Material> m_Material;
};

}  // namespace KippoPhoto
