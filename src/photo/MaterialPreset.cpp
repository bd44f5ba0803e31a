/*
 * Sends the photo through the material into a temporary texture of the same size, then copies the
 * result back over the photo.
 */
#include "photo/MaterialPreset.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/Log.h"
#include "engine/drawing/textures/ActiveTarget.h"

using namespace Engine;

namespace KippoPhoto {

void MaterialPreset::OnPostRender(RenderTexture& renderTexture, Transform&) {
  CheckSize(renderTexture);
  if (!m_Material) return Log::Error(nullptr, "Material hasn't been set on the MaterialPreset!");
  // A texture cannot be read while it is drawn into.
  auto& between = AssetStore::Get().Create<RenderTexture>();
  between.SetSize(renderTexture.GetWidth(), renderTexture.GetHeight());
  between.SetSamples(1);
  ActiveTarget there(&between);
  ActiveTarget::Copy(renderTexture, GetMaterial());
  // Copies go into the target made active last, so the photo has to take over here before the way
  // back.
  ActiveTarget back(&renderTexture);
  ActiveTarget::Copy(between);
  Destroy(&between);
}

}  // namespace KippoPhoto
