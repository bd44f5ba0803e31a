#pragma once

#include "engine/drawing/Mesh.h"
#include "mesh/frames/InlineAssetField.h"

namespace KippoEngine {

// One picture of a MeshAnimationAsset: a mesh, and the sheet that it was drawn on.
class MeshAsset final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Mesh* GetMesh() const { return m_Mesh.Get(); }
  static Engine::Mesh* GetMesh(const MeshAsset* asset) { return asset ? asset->GetMesh() : nullptr; }
  void SetMesh(Engine::AssetHandle<Engine::Mesh> mesh) { m_Mesh = mesh; }
  // The point of the sheet that lies at the origin, from 0, 0 at its bottom left to 1, 1.
  Engine::Vector2 GetAnchorPoint() const { return m_AnchorPoint; }
  void SetAnchorPoint(Engine::Vector2 anchorPoint) { m_AnchorPoint = anchorPoint; }
  // Of the sheet, in the units of the mesh.
  Engine::Vector2 GetContentSize() const { return m_ContentSize; }
  void SetContentSize(Engine::Vector2 contentSize) { m_ContentSize = contentSize; }
  // For those who make it: nothing reads it while the app runs.
  bool IsOpaque() const { return m_IsOpaque; }
  void SetIsOpaque(bool isOpaque) { m_IsOpaque = isOpaque; }

  // The box around the mesh, and the box of the sheet.
  Engine::Bounds GetBounds() const { return m_Mesh ? m_Mesh->GetBounds() : Engine::Bounds(); }
  Engine::Bounds GetCrop() const;

 private:
  Engine::Vector2 m_AnchorPoint, m_ContentSize;
  bool m_IsOpaque = false;
  Engine::AssetHandle<Engine::Mesh> m_Mesh;
};

}  // namespace KippoEngine

template <>
struct Engine::FieldKind<Engine::AssetHandle<KippoEngine::MeshAsset>>
    : KippoEngine::InlineAssetField<KippoEngine::MeshAsset> {};
