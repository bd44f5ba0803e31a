/*
 * Works out how large the mesh is on the photo and where its middle goes, then leaves the drawing
 * to Stamp.
 */
#include "photo/MeshOverlayPreset.h"

#include "engine/core/Log.h"

using namespace Engine;

namespace KippoPhoto {
namespace {

// 1023.9999 is what rounding has left of 1024.
int CountWhole(float pixels) { return static_cast<int>(pixels + 0.001f); }

}  // namespace

Vector2 MeshOverlayPreset::GetMeshPixels(float scale) const {
  return Stamp::GetSize(GetMesh()) * GetMeshSizeToPhotoRatio() * scale;
}

int MeshOverlayPreset::GetPhotoHeight() const {
  return m_CropToMesh && m_Mesh ? CountWhole(GetMeshPixels(m_MeshScale).Y) : m_PhotoHeight;
}

int MeshOverlayPreset::GetPhotoWidth() const {
  return m_CropToMesh && m_Mesh ? CountWhole(GetMeshPixels(m_MeshScale).X) : m_PhotoWidth;
}

Vector3 MeshOverlayPreset::GetMeshPosition(float scale) const {
  Vector2 photo(static_cast<float>(GetPhotoWidth()), static_cast<float>(GetPhotoHeight()));
  // One value serves both axes: 0.05 of a width of 1024 is 51.2 pixels, above and below too.
  float padding = m_Padding * photo.X;
  return Stamp::GetPosition(m_MeshAlignment, GetMeshPixels(scale), {padding, padding}, photo);
}

void MeshOverlayPreset::OnPostRender(RenderTexture& renderTexture, Transform&) {
  CheckSize(renderTexture);
  if (!m_Mesh || !m_Material) return Log::Error(nullptr, "Mesh or material hasn't been set.");
  Stamp::Draw(renderTexture, *m_Mesh, *m_Material, GetMeshPosition(m_MeshScale),
              m_MeshScale * GetMeshSizeToPhotoRatio());
}

}  // namespace KippoPhoto
