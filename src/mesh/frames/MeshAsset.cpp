/*
 * Declares the fields of a single picture and derives the box of its sheet.
 */
#include "mesh/frames/MeshAsset.h"

using namespace Engine;

namespace KippoEngine {

void MeshAsset::Declare(ClassBuilder& c) {
  c.Field("AnchorPoint", &MeshAsset::m_AnchorPoint);
  c.Field("ContentSize", &MeshAsset::m_ContentSize);
  c.Field("IsOpaque", &MeshAsset::m_IsOpaque);
  c.Field("Mesh", &MeshAsset::m_Mesh);
}

Bounds MeshAsset::GetCrop() const {
  Vector3 size{m_ContentSize.X, m_ContentSize.Y, 0};
  // A 4 by 2 sheet with its anchor at 0.5, 0 reaches from -2, 0 to 2, 2.
  Vector3 min{-size.X * m_AnchorPoint.X, -size.Y * m_AnchorPoint.Y, 0};
  return Bounds::FromMinMax(min, min + size);
}

}  // namespace KippoEngine

ENGINE_CLASS(KippoEngine::MeshAsset)
