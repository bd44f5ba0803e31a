#pragma once

#include "photo/PhotoPreset.h"
#include "photo/Stamp.h"

namespace KippoPhoto {

// A photo for the gallery: the app's logo stands in a corner.
class CameraRollPhotoPreset final : public PhotoPreset {
 public:
  using PhotoPreset::PhotoPreset;

  PhotoAnchor GetLogoAlignment() const { return m_LogoAlignment; }
  void SetLogoAlignment(PhotoAnchor alignment) { m_LogoAlignment = alignment; }
  // The logo's share of the photo's width.
  float GetLogoScale() const { return m_LogoScale; }
  void SetLogoScale(float scale) { m_LogoScale = scale; }
  // The room around it, as shares of the photo's width and height.
  Engine::Vector2 GetLogoPadding() const { return m_LogoPadding; }
  void SetLogoPadding(Engine::Vector2 padding) { m_LogoPadding = padding; }

  // The resources "LogoMesh" and "LogoMaterial". Without them an error is logged and no logo drawn.
  Engine::Mesh* GetLogoMesh() const;
  Engine::Material* GetLogoMaterial() const;
  // The scale at which the logo is as wide as the photo.
  float GetLogoSizeToPhotoRatio() const;
  // The middle of a logo with that share of the width, in pixels from the bottom left.
  Engine::Vector3 GetLogoPosition(float scale) const;

  void OnPostRender(Engine::RenderTexture& renderTexture, Engine::Transform& camera) override;

 private:
  PhotoAnchor m_LogoAlignment = PhotoAnchor::LowerRight;
  float m_LogoScale = 0.29f;
  Engine::Vector2 m_LogoPadding{0.05f, 0.05f};
};

}  // namespace KippoPhoto
