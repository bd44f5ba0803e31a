/*
 * Declares the fields of a flip book, checks its duration after loading and fills in its two boxes
 * from its meshes.
 */
#include "mesh/frames/MeshAnimationAsset.h"

#include <stdexcept>

#include "mesh/frames/BoundsField.h"

using namespace Engine;

namespace KippoEngine {

void MeshAnimationAsset::Declare(ClassBuilder& c) {
  c.Field("AnchorPoint", &MeshAnimationAsset::m_AnchorPoint);
  c.Field("Audio", &MeshAnimationAsset::m_Audio);
  c.Field("Bounds", &MeshAnimationAsset::m_Bounds);
  c.Field("ContentSize", &MeshAnimationAsset::m_ContentSize);
  c.Field("Crop", &MeshAnimationAsset::m_Crop);
  c.Field("Duration", &MeshAnimationAsset::m_Duration);
  c.Field("Meshes", &MeshAnimationAsset::m_Meshes);
}

void MeshAnimationAsset::OnLoaded() {
  // Written as a negation so that NaN is refused too. One mesh or none needs no duration.
  if (m_Meshes.size() > 1 && !(m_Duration > 0))
    throw std::invalid_argument("Duration: seconds above 0 expected");
  // A box equal to the default one counts as left out.
  if (m_Bounds == Bounds()) RecalculateBounds();
  if (m_Crop == Bounds()) RecalculateCrop();
}

Bounds MeshAnimationAsset::Enclose(Bounds (MeshAsset::*getBox)() const) const {
  // The default box at the origin is the start, so a single mesh box from 2 to 3 gives 0 to 3.
  // Empty handles are skipped.
  Bounds all;
  for (const AssetHandle<MeshAsset>& mesh : m_Meshes)
    if (mesh) all.Encapsulate((*mesh.*getBox)());
  return all;
}

}  // namespace KippoEngine

ENGINE_CLASS(KippoEngine::MeshAnimationAsset)
