#pragma once

#include <memory>
#include <vector>

#include "photo/PhotoPreset.h"

namespace KippoPhoto {

// Several presets in turn, later ones on top. Each is given this one's size first. It is no IPhotoPreset
// itself, so it cannot come to hold itself.
class MultiPreset final : private PhotoPreset {
 public:
  using PhotoPreset::PhotoPreset;

  using PhotoPreset::GetPhotoHeight;
  using PhotoPreset::GetPhotoWidth;
  using PhotoPreset::SetPhotoHeight;
  using PhotoPreset::SetPhotoWidth;
  std::vector<std::shared_ptr<IPhotoPreset>>& GetPresets() { return m_Presets; }

  void OnPostRender(Engine::RenderTexture& renderTexture, Engine::Transform& camera) override;

 private:
  std::vector<std::shared_ptr<IPhotoPreset>> m_Presets;
};

}  // namespace KippoPhoto
