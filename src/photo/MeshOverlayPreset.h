#pragma once

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "photo/PhotoPreset.h"
#include "photo/Stamp.h"

namespace KippoPhoto {

// Lays a mesh over the photo: a frame, a sticker.
class MeshOverlayPreset final : public PhotoPreset {
 public:
  using PhotoPreset::PhotoPreset;

  // Without either, an error is logged and nothing drawn.
  Engine::Mesh* GetMesh() const { return m_Mesh.Get(); }
  void SetMesh(Engine::AssetHandle<Engine::Mesh> mesh) { m_Mesh = mesh; }
  Engine::Material* GetMaterial() const { return m_Material.Get(); }
  void SetMaterial(Engine::AssetHandle<Engine::Material> material) { m_Material = material; }

  PhotoAnchor GetMeshAlignment() const { return m_MeshAlignment; }
  void SetMeshAlignment(PhotoAnchor alignment) { m_MeshAlignment = alignment; }
  // The mesh's share of the width that was set.
  float GetMeshScale() const { return m_MeshScale; }
  void SetMeshScale(float scale) { m_MeshScale = scale; }
  // The room on all its sides, as a share of the photo's width.
  float GetPadding() const { return m_Padding; }
  void SetPadding(float padding) { m_Padding = padding; }
  // The photo's size then reads as that of the mesh, if there is one, in place of what was set.
  bool GetCropToMesh() const { return m_CropToMesh; }
  void SetCropToMesh(bool cropToMesh) { m_CropToMesh = cropToMesh; }

  // The scale at which the mesh has the width that was set.
  float GetMeshSizeToPhotoRatio() const { return Stamp::GetRatio(GetMesh(), m_PhotoWidth); }
  // The middle of a mesh with that share of the width, in pixels from the bottom left.
  Engine::Vector3 GetMeshPosition(float scale) const;

  int GetPhotoHeight() const override;
  int GetPhotoWidth() const override;
  void OnPostRender(Engine::RenderTexture& renderTexture, Engine::Transform& camera) override;

 private:
  Engine::Vector2 GetMeshPixels(float scale) const;

  Engine::AssetHandle<Engine::Mesh> m_Mesh;
  Engine::AssetHandle<Engine::Material> m_Material;
  PhotoAnchor m_MeshAlignment = PhotoAnchor::MiddleCenter;
  float m_MeshScale = 1;
  float m_Padding = 0.05f;
  bool m_CropToMesh = false;
};

}  // namespace KippoPhoto
