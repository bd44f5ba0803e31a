/*
 * Stamps the logo onto a rendered photo. Mesh, material, scale and position are worked out anew on
 * each call, so a changed setting shows in the next photo.
 */
#include "photo/CameraRollPhotoPreset.h"

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"

using namespace Engine;

namespace KippoPhoto {

Mesh* CameraRollPhotoPreset::GetLogoMesh() const { return Resources::Load<Mesh>("LogoMesh"); }

Material* CameraRollPhotoPreset::GetLogoMaterial() const { return Resources::Load<Material>("LogoMaterial"); }

float CameraRollPhotoPreset::GetLogoSizeToPhotoRatio() const {
  return Stamp::GetRatio(GetLogoMesh(), m_PhotoWidth);
}

Vector3 CameraRollPhotoPreset::GetLogoPosition(float scale) const {
  Vector2 photo(static_cast<float>(m_PhotoWidth), static_cast<float>(m_PhotoHeight));
  return Stamp::GetPosition(m_LogoAlignment,
                            Stamp::GetSize(GetLogoMesh()) * GetLogoSizeToPhotoRatio() * scale,
                            m_LogoPadding * photo, photo);
}

void CameraRollPhotoPreset::OnPostRender(RenderTexture& renderTexture, Transform&) {
  CheckSize(renderTexture);
  const Mesh* mesh = GetLogoMesh();
  const Material* material = GetLogoMaterial();
  // This comes before GetLogoPosition, which has the mesh measured.
  if (!mesh || !material) return Log::Error(nullptr, "Mesh or material couldn't be found.");
  Stamp::Draw(renderTexture, *mesh, *material, GetLogoPosition(m_LogoScale),
              m_LogoScale * GetLogoSizeToPhotoRatio());
}

}  // namespace KippoPhoto
