/*
 * Shows a rectangle with a plain colour or a texture. The setters only mark the mesh as stale;
 * Build, which Graphic calls when the mesh is needed, then chooses the material, hands it the
 * texture and adds the vertices. Textured images without a material of their own share one for
 * each world.
 */
#include "engine/ui/Image.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/Fields.h"
#include "engine/core/PerWorld.h"

namespace Engine {
namespace {

// The pictures themselves are the renderers' own values for it.
Material& GetTexturedMaterial() {
  static PerWorld<AssetHandle<Material>> s_Material;
  if (!*s_Material) {
    *s_Material = &AssetStore::Get().Create<Material>("Image");
    s_Material->Get()->SetShader("Textured");
  }
  return **s_Material;
}

}  // namespace

void Image::Declare(ClassBuilder& c) {
  Graphic::Declare(c);
  c.Field("Texture", &Image::m_Texture);
  c.Field("CornerRadius", &Image::m_CornerRadius);
}

void Image::SetTexture(AssetHandle<Texture> texture) {
  m_Texture = texture;
  // The texture reaches the renderer only in Build, so a rebuild is needed even though the shape
  // stays the same.
  Invalidate();
}
void Image::SetCornerRadius(float radius) {
  if (m_CornerRadius == radius) return;
  m_CornerRadius = radius;
  Invalidate();
}

void Image::Build(const Rect& rect, VertexList& vertices) {
  if (m_Texture && !GetMaterial()) SetMaterial(&GetTexturedMaterial());
  // This tests the material and not the texture: an image whose texture was taken away keeps its
  // material, and the old picture has to be replaced there.
  if (GetMaterial()) GetOverrides().SetTexture("Texture", m_Texture);
  if (rect.Width > 0 && rect.Height > 0) vertices.AddRoundRect(rect, m_CornerRadius, GetColor());
}

}  // namespace Engine

ENGINE_CLASS(Engine::Image)
