/*
 * Draws its presets in list order into one texture, so each works on what those before it left
 * there.
 */
#include "photo/MultiPreset.h"

using namespace Engine;

namespace KippoPhoto {

void MultiPreset::OnPostRender(RenderTexture& renderTexture, Transform& camera) {
  CheckSize(renderTexture);
  for (const auto& preset : m_Presets) {
    preset->SetPhotoWidth(m_PhotoWidth);
    preset->SetPhotoHeight(m_PhotoHeight);
    preset->OnPostRender(renderTexture, camera);
  }
}

}  // namespace KippoPhoto
