/*
 * Compares a texture with the stored size; a difference in either side gives a warning, and the
 * caller goes on to draw.
 */
#include "photo/PhotoPreset.h"

#include "engine/core/Log.h"
#include "engine/drawing/textures/RenderTexture.h"

using namespace Engine;

namespace KippoPhoto {

void PhotoPreset::CheckSize(const RenderTexture& renderTexture) const {
  if (renderTexture.GetWidth() != m_PhotoWidth || renderTexture.GetHeight() != m_PhotoHeight)
    Log::Warning(nullptr, "Render textures width or height does not match the preset.");
}

}  // namespace KippoPhoto
