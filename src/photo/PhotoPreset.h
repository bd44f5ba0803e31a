#pragma once

#include "photo/IPhotoPreset.h"
#include "photo/PhotoPresetResolution.h"

namespace KippoPhoto {

// Base of the presets: it keeps the size.
class PhotoPreset : public virtual IPhotoPreset {
 public:
  explicit PhotoPreset(PhotoPresetResolution resolution = PhotoPresetResolution::High)
      : m_PhotoWidth(PhotoPresetResolutionExtensions::GetWidth(resolution)),
        m_PhotoHeight(PhotoPresetResolutionExtensions::GetHeight(resolution)) {}

  int GetPhotoHeight() const override { return m_PhotoHeight; }
  void SetPhotoHeight(int height) override { m_PhotoHeight = height; }
  int GetPhotoWidth() const override { return m_PhotoWidth; }
  void SetPhotoWidth(int width) override { m_PhotoWidth = width; }

 protected:
  // Warns of a texture whose size is not the one that was set.
  void CheckSize(const Engine::RenderTexture& renderTexture) const;

  int m_PhotoWidth, m_PhotoHeight;
};

}  // namespace KippoPhoto
